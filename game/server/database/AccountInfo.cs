namespace MasterServer;

/// <summary>An account as the database has it, or why there is none.</summary>
public sealed class AccountInfo
{
    public int Id { get; set; }
    public string Login { get; init; } = "";
    public string Md5Password { get; set; } = "";
    public AuthResult Result { get; set; }
}
