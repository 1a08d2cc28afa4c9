using System.ComponentModel.DataAnnotations;

namespace MasterServer;

/// <summary>The master's settings file.</summary>
public class ConfigMaster
{
    /// <summary>What a game server must present when it registers.</summary>
    public string checkPeerLogin = "relayUser";
    public string checkPeerPassword = "relayKeyFive";

    [Range(1, 65535)]
    public int port = 6565;

    /// <summary>The UDP ports that game servers get.</summary>
    [Range(1, 65535)]
    public int portRangeMax = 3000;

    [Range(1, 65535)]
    public int portRangeMin = 2000;

    public string thisMachineIp = "127.0.0.1";
    public string dbIp = "127.0.0.1";

    [Range(1, 65535)]
    public int dbPort = 5432;
    public string dbLogin = "dqyqvv";
    public string dbPassword = "vexa41";
    public string dbName = "shooter_db";
}
