using System.ComponentModel.DataAnnotations;

namespace MasterServer;

/// <summary>The balancer's own settings file. What it tells clients is in "ConfigHosts".</summary>
public class ConfigBalancer
{
    public string thisMachineIp = "127.0.0.1";

    [Range(1, 65535)]
    public int port = 6562;

    /// <summary>Further connections from one address are closed at once. 0 for no limit.</summary>
    [Range(0, int.MaxValue)]
    public int maxLinksPerAddress = 1000;
}
