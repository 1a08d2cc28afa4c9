namespace Client;

/// <summary>The load test's settings file.</summary>
public class ConfigBot
{
    [MachineAddress]
    public string masterIp = "127.0.0.1";

    [System.ComponentModel.DataAnnotations.Range(1, 65535)]
    public int masterPort = 6565;

    /// <summary>The middle part of every bot's login.</summary>
    public string login = "botLogin";

    public string password = "zimBeq";

    /// <summary>How many bots start with the process. More can be started from its console.</summary>
    public int botsCount = 50;
}
