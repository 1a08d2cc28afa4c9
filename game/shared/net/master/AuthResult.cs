namespace ApplicationSystems;

public enum AuthResult
{
    None = 0,
    Fail = 1,
    Success = 2,
    NotExist = 3,
    LoginWrongPwd = 4,
    DbException = 5,
}
