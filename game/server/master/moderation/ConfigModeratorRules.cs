namespace MasterServer;

/// <summary>The settings file that lists the moderators. It is read again for every command.</summary>
public class ConfigModeratorRules
{
    public const string FileName = "ConfigMasterModerators";

    public List<ModeratorUnit> moderators = [];
}

public class ModeratorUnit
{
    public int accId;

    /// <summary>The names of the commands that this account may use.</summary>
    public List<string> commands = [];
}
