using App;
using ApplicationSystems;
using Engine;
using Game.Definitions;
using MasterServer;

namespace Launcher;

/// <summary>Makes the settings files of this machine's servers agree with each other. Whatever else people set in them stays.</summary>
sealed class LocalSettings(string contentFolder, string varFolder)
{
    /// <summary>Gives master and game servers one password that nobody else knows, and returns the master's port.</summary>
    public int PrepareMasterAndPeers()
    {
        var master = Load<ConfigMaster>("master");
        if (master.checkPeerPassword == ConfigMaster.DefaultPeerPassword)
        {
            master.checkPeerPassword = System.Security.Cryptography.RandomNumberGenerator.GetHexString(32);
            Save("master", master);
        }
        var peer = Load<ConfigPeer>("peer");
        if (peer.password != master.checkPeerPassword || peer.login != master.checkPeerLogin || peer.masterPort != master.port)
        {
            peer.login = master.checkPeerLogin;
            peer.password = master.checkPeerPassword;
            peer.masterPort = master.port;
            Save("peer", peer);
        }
        return master.port;
    }

    public void PrepareBalancer(int port, int masterPort)
    {
        var balancer = Load<ConfigBalancer>("balancer");
        if (balancer.port != port)
        {
            balancer.port = port;
            Save("balancer", balancer);
        }
        var hosts = Load<ConfigHosts>("balancer");
        if (hosts.hosts.Count == 0)
            hosts.hosts.Add(new() { ip = $"{System.Net.IPAddress.Loopback}" });
        if (hosts.hosts is not [var only])
            return;
        // An address that isn't this machine's may be that of its router, and then the router's port counts.
        var publicPort = Ports.IsThisMachine(only.ip) ? masterPort : only.port;
        var version = ReadProjectVersion();
        if (only.version == version && only.port == publicPort)
            return;
        only.version = version;
        only.port = publicPort;
        Save("balancer", hosts);
    }

    /// <summary>What to do if the running master can't be reached where players are sent, this machine's own player among them.</summary>
    public string? FindLostAddress()
    {
        if (Load<ConfigHosts>("balancer").hosts is not [var only] || Ports.IsOpen(only.port, only.ip))
            return null;
        return $"Players are sent to {only.ip}, port {only.port}, which can't be reached from here. If this machine has a new address, write it into "
            + $"{FileOf<ConfigHosts>("balancer")} (ip) and {FileOf<ConfigPeer>("peer")} (thisMachineIp), and start the game again. "
            + $"To play alone, write {System.Net.IPAddress.Loopback} into both.";
    }

    int ReadProjectVersion()
    {
        using var world = new World(new Host { Library = Role.OpenLibrary(contentFolder) });
        return world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!.GetProject().projectVersion;
    }

    T Load<T>(string role)
        where T : class, new() => ConfigHelper.Load<T>(FileOf<T>(role));

    void Save<T>(string role, T settings)
        where T : class => ConfigHelper.Save(FileOf<T>(role), settings);

    string FileOf<T>(string role) => Path.Combine(varFolder, role, "config", typeof(T).Name);
}
