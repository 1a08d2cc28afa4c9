using Core.ErrorHandling;
using MasterServer;

namespace Launcher;

/// <summary>
/// The balancer, the master and the game servers of this machine. One launcher runs them for all windows, and when it ends, another takes
/// them over. Disposing them ends them in order.
/// </summary>
sealed class LocalServers(string contentFolder, string varFolder, int balancerPort, CancellationToken stop) : IDisposable
{
    const int GameServerCount = 4;
    static readonly TimeSpan _startPatience = TimeSpan.FromSeconds(90);
    static readonly TimeSpan _patience = TimeSpan.FromSeconds(15);
    static readonly TimeSpan _savePatience = TimeSpan.FromSeconds(120);

    readonly LocalSettings _settings = new(contentFolder, varFolder);
    readonly GameServerSlot[] _gameServers = [.. Enumerable.Range(0, GameServerCount).Select(_ => new GameServerSlot())];
    readonly HashSet<string> _told = [];
    FileStream? _claim;
    RoleProcess? _master;
    RoleProcess? _balancer;

    /// <summary>Fails while another launcher runs the servers of this folder.</summary>
    public bool TryClaim()
    {
        try
        {
            return (_claim ??= FileLock.TryTake(Path.Combine(varFolder, "launcher.lock"))) is not null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The folder often belongs to another user of this machine.
            throw new SetupException(
                $"{exception.Message} The servers need a folder in which you may write. Choose one: CROSSFRAY_VAR=/some/folder ./play",
                exception
            );
        }
    }

    /// <summary>Starts the master and the balancer, and waits until they listen.</summary>
    public void Start()
    {
        var masterPort = _settings.PrepareMasterAndPeers();
        if (Ports.IsOpen(masterPort))
            throw new SetupException(
                $"Port {masterPort} is taken by another program. End it, or set another port in {Path.Combine(varFolder, "master", "config", nameof(ConfigMaster))}."
            );
        _master = new("master");
        _settings.PrepareBalancer(balancerPort, masterPort);
        _balancer = new("balancer");
        WaitForPort(_balancer, balancerPort);
        WaitForPort(_master, masterPort);
        Console.WriteLine(
            $"Started the balancer (port {balancerPort}), the master (port {masterPort}) and {GameServerCount} game servers."
        );
        Console.WriteLine($"Their settings and logs are in {varFolder}; the saved game is in {Path.Combine(varFolder, "master", "data")}.");
        if (_settings.FindLostAddress() is { } hint)
            Console.WriteLine(hint);
    }

    /// <summary>Replaces the game servers that have ended, and says once what went wrong.</summary>
    public void Update()
    {
        if (_master is null && !TryTakeOver())
            return;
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
        _claim?.Dispose();
    }

    /// <summary>Starts the servers anew if the launcher that ran them has ended.</summary>
    bool TryTakeOver()
    {
        // If it was killed, its servers need a moment longer.
        if (!TryClaim() || Ports.IsOpen(balancerPort) || Ports.IsOpen(_settings.PrepareMasterAndPeers()))
            return false;
        Start();
        return true;
    }

    void WaitForPort(RoleProcess server, int port)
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
                    $"The {server.Role} did not listen on port {port} within {_startPatience.TotalSeconds:0} seconds. Its logs are in {Path.Combine(varFolder, server.Role)}. {server.ReadLastError()}"
                );
            }
            Thread.Sleep(20);
        }
    }
}
