using Core.ErrorHandling;
using MasterServer;

namespace Launcher;

/// <summary>The balancer, the master and the game servers of this machine. Disposing it ends them in order.</summary>
sealed class LocalServers : IDisposable
{
    const int GameServerCount = 4;
    static readonly TimeSpan _startPatience = TimeSpan.FromSeconds(90);
    static readonly TimeSpan _patience = TimeSpan.FromSeconds(15);
    static readonly TimeSpan _savePatience = TimeSpan.FromSeconds(120);

    readonly string _varFolder;
    readonly FileStream _claim;
    readonly GameServerSlot[] _gameServers = [.. Enumerable.Range(0, GameServerCount).Select(_ => new GameServerSlot())];
    readonly HashSet<string> _told = [];
    RoleProcess? _master;
    RoleProcess? _balancer;
    int _masterPort;
    int _balancerPort;

    LocalServers(string varFolder, FileStream claim)
    {
        _varFolder = varFolder;
        _claim = claim;
    }

    /// <summary>Null if another launcher runs the servers of this folder.</summary>
    public static LocalServers? TryClaim(string varFolder)
    {
        Directory.CreateDirectory(varFolder);
        var path = Path.Combine(varFolder, "launcher.lock");
        try
        {
            return new(varFolder, new(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None));
        }
        catch (IOException) when (File.Exists(path))
        {
            return null;
        }
    }

    /// <summary>Starts the master and the balancer without waiting for them.</summary>
    public void Start(string contentFolder, int balancerPort)
    {
        var settings = new LocalSettings(contentFolder, _varFolder);
        var masterPort = settings.PrepareMasterAndPeers();
        if (Ports.IsOpen(masterPort))
            throw new SetupException(
                $"Port {masterPort} is taken by another program. End it, or set another port in {Path.Combine(_varFolder, "master", "config", nameof(ConfigMaster))}."
            );
        _master = new("master");
        settings.PrepareBalancer(balancerPort, masterPort);
        _balancer = new("balancer");
        _balancerPort = balancerPort;
        _masterPort = masterPort;
    }

    public void WaitUntilListening(CancellationToken stop)
    {
        WaitForPort(_balancer!, _balancerPort, stop);
        WaitForPort(_master!, _masterPort, stop);
        Console.WriteLine(
            $"Started the balancer (port {_balancerPort}), the master (port {_masterPort}) and {GameServerCount} game servers."
        );
        Console.WriteLine(
            $"Their settings and logs are in {_varFolder}; the saved game is in {Path.Combine(_varFolder, "master", "data")}."
        );
    }

    /// <summary>Replaces the game servers that have ended, and says once what went wrong.</summary>
    public void Update()
    {
        foreach (var server in new[] { _master!, _balancer! })
            if (server.HasExited && _told.Add(server.Role))
                Console.Error.WriteLine(
                    $"The {server.Role} has ended. Close the window and start the game again. {server.ReadLastError()}"
                );
        foreach (var slot in _gameServers)
            if (slot.Update() is { } error && _told.Add("peer"))
                Console.Error.WriteLine($"A game server ended right after its start and will be tried again. {error}");
    }

    public void Dispose()
    {
        var gameServers = _gameServers.Select(slot => slot.Current).OfType<RoleProcess>().ToList();
        gameServers.ForEach(server => server.AskToEnd());
        gameServers.ForEach(server => server.End(_patience));
        _balancer?.AskToEnd();
        if (_master is { HasExited: false })
            Console.WriteLine(
                _master.End(_savePatience) && _master.ExitCode == 0
                    ? "The game is saved."
                    : "The master did not shut down cleanly; see its log."
            );
        _balancer?.End(_patience);
        _claim.Dispose();
    }

    void WaitForPort(RoleProcess server, int port, CancellationToken stop)
    {
        while (!Ports.IsOpen(port))
        {
            stop.ThrowIfCancellationRequested();
            if (server.HasExited)
                throw new SetupException($"The {server.Role} could not start. {server.ReadLastError()}");
            if (server.Age > _startPatience)
            {
                server.End(_patience);
                throw new SetupException(
                    $"The {server.Role} did not listen on port {port} within {_startPatience.TotalSeconds:0} seconds. Its logs are in {Path.Combine(_varFolder, server.Role)}. {server.ReadLastError()}"
                );
            }
            Thread.Sleep(20);
        }
    }
}
