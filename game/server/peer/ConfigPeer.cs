using System.ComponentModel.DataAnnotations;

namespace MasterServer;

/// <summary>The game server's settings file.</summary>
public class ConfigPeer
{
    [MachineAddress]
    public string masterIp = "127.0.0.1";

    [Range(1, 65535)]
    public int masterPort = 6565;

    /// <summary>The credentials presented to the master.</summary>
    public string login = ConfigMaster.DefaultPeerLogin;
    public string password = ConfigMaster.DefaultPeerPassword;

    /// <summary>Where players reach this game server.</summary>
    [MachineAddress]
    public string thisMachineIp = "127.0.0.1";
    public Regions region;

    /// <summary>The IP addresses that may send commands to the battle console.</summary>
    public List<string> consoleAddresses = [];
}
