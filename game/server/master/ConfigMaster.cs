using System.ComponentModel.DataAnnotations;

namespace MasterServer;

/// <summary>The master's settings file.</summary>
public class ConfigMaster
{
    public const string DefaultPeerLogin = "relayUser";
    public const string DefaultPeerPassword = "relayKeyFive";

    /// <summary>What a game server must present when it registers.</summary>
    public string checkPeerLogin = DefaultPeerLogin;
    public string checkPeerPassword = DefaultPeerPassword;

    [Range(1, 65535)]
    public int port = 6565;

    /// <summary>
    /// Further connections from one address are closed at once. It also limits the accounts that one address may create within ten minutes.
    /// 0 for no limit.
    /// </summary>
    [Range(0, int.MaxValue)]
    public int maxLinksPerAddress = 1000;

    /// <summary>Matches get the UDP ports from the minimum up to but not including the maximum.</summary>
    [Range(1, 65535)]
    public int portRangeMax = 3000;

    [Range(1, 65535)]
    public int portRangeMin = 2000;

    /// <summary>Names this master in reports to the operators.</summary>
    public string thisMachineIp = "127.0.0.1";

    /// <summary>The PostgreSQL server. If empty, the master keeps an SQLite file in its data folder.</summary>
    public string dbIp = "";

    [Range(1, 65535)]
    public int dbPort = 5432;
    public string dbLogin = "dqyqvv";
    public string dbPassword = "vexa41";
    public string dbName = "shooter_db";

    /// <summary>The service that takes reports to the operators' chat. While one of the three is empty, reports are only logged.</summary>
    public string chatBotAddress = "";
    public string chatBotToken = "";
    public string chatBotChatId = "";
}
