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
        if (!Ports.IsThisMachine(only.ip))
        {
            // It may also be the address of a router that forwards to this machine.
            Console.WriteLine(
                $"Players are sent to {only.ip}, which is not an address of this machine. If it has a new one, write that into "
                    + $"{FileOf<ConfigHosts>("balancer")} (ip) and {FileOf<ConfigPeer>("peer")} (thisMachineIp). To play alone, delete both files."
            );
            if (only.port != masterPort)
                return;
        }
        var version = ReadProjectVersion();
        if (only.version == version && only.port == masterPort)
            return;
        only.version = version;
        only.port = masterPort;
        Save("balancer", hosts);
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
