namespace ApplicationSystems.DataModels;

public enum TypeBindingStatus
{
    None = 0,
    LoginFree = 1,

    /// <summary>The login belongs to another account.</summary>
    LoginNotFree = 2,

    LoginAlreadyBinding = 3,
    LoginBadPassword = 4,

    /// <summary>The player's account has another login of this kind.</summary>
    AccountLoginTypeExist = 5,
}

/// <summary>The master's answer to <see cref="CmdClientCheckPrimaryId"/>. The figures are those of the account that owns the login.</summary>
public class CheckResult
{
    public TypeBindingStatus status;
    public string? accountName;
    public string? matchCount;
    public int softCount;
    public int hardCount;
}
