using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using App.Network;
using App.Network.TCP;
using Core.ErrorHandling;
using EngineCore.CoroutineSystem;
using MasterServer;
using Tests.Simulation;

namespace Tests.Servers;

public enum DatabaseKind
{
    Sqlite,
    Postgres,
}

/// <summary>
/// Master, balancer, game servers and scripted clients in one process, over real sockets and a real database, on a manual clock.
/// Time stands still while a query runs or a map loads, so a slow machine causes no time-out. Every error that the test does not
/// take out of <see cref="Errors"/> fails it.
/// </summary>
public sealed class ServerRig : IErrorHandler, IDisposable
{
    public const int FramesPerNetworkUpdate = 5;

    static readonly TimeSpan _patience = TimeSpan.FromSeconds(120);

    readonly string _folder = Directory.CreateTempSubdirectory("servers").FullName;
    readonly List<RunningRole> _roles = [];
    readonly List<RunningRole> _gameServers = [];
    readonly List<ScriptedClient> _clients = [];
    readonly TimeProviderManual _clientFrames = new(0);
    readonly CoroutineManager _clientRoutines;
    readonly World _clientWorld;
    readonly INetClientFactory _clientFactory;
    readonly Socket _echo = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ReceiveTimeout = 60_000 };
    QueryHold? _queryHold;
    int _lastNumber;

    public ServerRig(DatabaseKind database = DatabaseKind.Sqlite)
    {
        Config.portRangeMin = FreePort.Find();
        Config.portRangeMax = Config.portRangeMin + 20;
        if (database == DatabaseKind.Postgres)
            PostgresCluster.Shared.CreateDatabase(Config);
        _clientWorld = new(new Host { Clock = Clock });
        _clientRoutines = new() { TimeProvider = _clientFrames };
        _clientRoutines.OnError += (_, exception) => Errors.Add(exception);
        _clientFactory = new(_clientRoutines, this, _clientWorld);
        _echo.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        _echo.Connect(_echo.LocalEndPoint!);
    }

    public ManualClock Clock { get; } = new();
    public List<Exception> Errors { get; } = [];

    /// <summary>What the roles wrote to their consoles.</summary>
    public StringWriter Console { get; } = new();

    /// <summary>Written to the master's settings file at each of its starts.</summary>
    public ConfigMaster Config { get; } = new() { port = FreePort.Find(), checkPeerPassword = Guid.NewGuid().ToString("N") };

    /// <summary>Whether the master sends daily items and offers. They are requests, which would mix with those of most tests.</summary>
    public bool HasTimedShopItems { get; init; }

    public RunningRole Master { get; private set; } = null!;

    /// <summary>The end of every frame in which time passed.</summary>
    public event Action? Stepped;

    public Folders FoldersOf(string role) => new($"{_folder}/{role}/data", $"{_folder}/{role}/user");

    /// <summary>All log files of a role. They hold the records of the whole process.</summary>
    public string ReadLog(string role = "master") =>
        string.Concat(Directory.GetFiles(FoldersOf(role).Beside("logs")).Order().Select(File.ReadAllText));

    public T Get<T>()
        where T : class => Master.Get<T>();

    public void Configure(string role, string file, object settings) => ConfigHelper.Save(FoldersOf(role).Beside("config"), file, settings);

    /// <summary>Starts a master. One that is running is shut down first.</summary>
    public RunningRole StartMaster(Func<World, ManagerApplicationMaster>? makeMaster = null, Clock? clock = null)
    {
        Master?.End();
        Configure("master", nameof(ConfigMaster), Config);
        Master = Start(
            "master",
            makeMaster ?? (world => HasTimedShopItems ? new ManagerApplicationMaster(world) : new MasterWithoutTimedShopItems(world)),
            clock: clock
        );
        // The start takes several frames.
        for (var frame = 0; frame < 20 && !Master.World.IsQuitting; frame++)
            Master.World.Step(0);
        return Master;
    }

    /// <summary>The version in the game's definitions.</summary>
    public static int ProjectVersion
    {
        get
        {
            using var world = new World(new Host { Library = ServerBattle.Library });
            return world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!.GetProject().projectVersion;
        }
    }

    /// <summary>Starts a balancer that names this master unless a list is given, and returns its port.</summary>
    public int StartBalancer(ConfigHosts? hosts = null)
    {
        var config = new ConfigBalancer { port = FreePort.Find() };
        Configure("balancer", nameof(ConfigBalancer), config);
        Configure("balancer", nameof(ConfigHosts), hosts ?? new ConfigHosts { hosts = [new(ProjectVersion, "127.0.0.1", Config.port)] });
        Start("balancer", world => new ManagerApplicationBalancer(world));
        return config.port;
    }

    /// <summary>Starts a real game server and doesn't wait until it has registered. Its battle console admits this machine.</summary>
    public RunningRole StartGameServer(string? password = null)
    {
        Configure(
            "peer",
            nameof(ConfigPeer),
            new ConfigPeer
            {
                masterPort = Config.port,
                password = password ?? Config.checkPeerPassword,
                consoleAddresses = ["127.0.0.1"],
            }
        );
        var gameServer = Start("peer", world => new ManagerApplicationPeer(world));
        _gameServers.Add(gameServer);
        return gameServer;
    }

    /// <param name="clock">The machine's clock, if it is wrong.</param>
    public RunningRole Start(string role, Func<World, ManagerApplicationBase> makeApplication, Library? library = null, Clock? clock = null)
    {
        var host = new Host
        {
            Clock = clock ?? Clock,
            Library = library ?? ServerBattle.Library,
            // The navigation mesh of a battle that has ended may still be baked and cached, so this folder must outlive the rig.
            Folders = role == "peer" ? new(FoldersOf(role).Data, new Host().Folders.User) : FoldersOf(role),
            Console = new(Console, Console),
            Random = new((ulong)++_lastNumber),
        };
        var running = new RunningRole(host, makeApplication, Errors.Add);
        _roles.Add(running);
        return running;
    }

    /// <summary>Connects a client, to the master unless a port is given, and waits until both ends know of the connection.</summary>
    public ScriptedClient Connect(int? port = null)
    {
        if (port is null)
            Assert.Null(Master.Failure);
        var client = new ScriptedClient(_clientFactory.GetClient());
        _clients.Add(client);
        _clientRoutines.StartCoroutine(client.Link.StartConnection("127.0.0.1", port ?? Config.port));
        Until(() => client.Link.IsConnected);
        if (port is null)
            Flush(client);
        return client;
    }

    /// <summary>Registers the login if it is new, and logs in on a new connection.</summary>
    public ScriptedClient LogIn(string? login = null, string sessionKey = "")
    {
        var client = Connect();
        login ??= Guid.NewGuid().ToString("N");
        client.Register(login);
        Assert.Equal(AuthResult.Success, Await<MessageRegisterAccount>(client, NetMasterNetworkMessageTypes.AuthRegisterMsg).result);
        client.LogIn(login, sessionKey);
        Assert.Equal(AuthResult.Success, Await<MessageAuthentication>(client, NetMasterNetworkMessageTypes.AuthLoginMsg).result);
        return client;
    }

    /// <summary>A free game server that is only a script: it reports that each match runs, and keeps what it is sent.</summary>
    public ScriptedClient AddScriptedGameServer(Regions region = Regions.WesternEurope, int? pid = null, string ip = "127.0.0.1")
    {
        var client = Connect();
        client.RegisterAsGameServer(Config, pid ?? 1_000_000 + ++_lastNumber, region, ip);
        Assert.Equal(
            PeerMessageResult.Success,
            Await<MessagePeerRegister>(client, NetMasterNetworkMessageTypes.PeerRegisterToMaster).result
        );
        client.ReportState(TypePeerState.ReadyToStart);
        Flush(client);
        return client;
    }

    /// <summary>Executes a command as a player and returns the master's result.</summary>
    public ExecutionResult Execute(ScriptedClient player, string command, SharedArgsMessage args)
    {
        var number = player.SendCommand(command, args);
        BatchConfirmArgs confirm;
        do confirm = Await<BatchConfirmArgs>(player, NetMasterNetworkMessageTypes.ExecuteCommandConfirm);
        while (confirm.Number != number);
        return confirm.Result;
    }

    public T Ask<T>(ScriptedClient client, short code, SMessageBase request)
        where T : SMessageBase
    {
        client.Send(code, request);
        return Await<T>(client, code);
    }

    /// <summary>Takes the next message of a code; no time passes.</summary>
    public T Await<T>(ScriptedClient client, short code)
        where T : SMessageBase
    {
        Until(() => client.Has(code), $"message {code}");
        return client.Take<T>(code);
    }

    /// <summary>Returns when the master has handled all that the client sent, and the client has all that the master sent before.</summary>
    public void Flush(ScriptedClient client) =>
        Ask<GetVersionMessage>(client, NetMasterNetworkMessageTypes.GameVersionGet, new GetVersionMessage());

    /// <summary>Runs a database task of the master to its end.</summary>
    public T Query<T>(DoAsyncDBTask<T> task)
    {
        var routine = task.Run();
        Until(() => !routine.MoveNext());
        return task.EventArgsComplete?.Exception is { } failure ? throw failure : task.Result;
    }

    /// <summary>Keeps the master's background queries waiting until it is disposed, while time passes. Not with PostgreSQL.</summary>
    public QueryHold HoldQueries() => _queryHold = new(Get<BackgroundQueries>());

    /// <summary>Steps everything with the clock standing still.</summary>
    public void Until(Func<bool> isSo, string what = "the condition")
    {
        var watch = Stopwatch.StartNew();
        for (var frame = 1; !isSo(); frame++)
        {
            Assert.True(watch.Elapsed < _patience, $"Waited in vain for {what}. Errors: {string.Join(" ", Errors)}");
            StepAll(0);
            if (frame % (4 * FramesPerNetworkUpdate) == 0)
                Thread.Sleep(1);
        }
    }

    public void Run(double seconds)
    {
        var end = Clock.Now + seconds;
        RunUntil(() => Clock.Now >= end, seconds + 1);
    }

    /// <summary>Lets time pass until it is so, and returns the seconds that this took.</summary>
    public double RunUntil(Func<bool> isSo, double limitSeconds = 120)
    {
        var start = Clock.Now;
        while (true)
        {
            // Frames also pass while the clock waits for a query, and it may be so after any of them.
            var isReached = false;
            Until(() => (isReached = isSo()) || !IsBusy());
            if (isReached)
                return Clock.Now - start;
            Assert.True(Clock.Now - start < limitSeconds, $"It was not so after {limitSeconds} s. Errors: {string.Join(" ", Errors)}");
            // Loopback delivers in order: once this byte is back, so is everything that was sent before it.
            _echo.Send([0]);
            _echo.Receive(new byte[1]);
            // Connecting and accepting happen on other threads.
            if (_gameServers.Exists(server => !server.HasEnded && !IsKnownToMaster(server)))
                Thread.Sleep(1);
            Clock.Advance(World.FixedStep);
            StepAll(World.FixedStep);
            Stepped?.Invoke();
        }
    }

    public void Process(Exception exception) => Errors.Add(exception);

    public void Dispose()
    {
        _clients.ForEach(client => client.Dispose());
        foreach (var role in _roles.AsEnumerable().Reverse())
            role.End();
        for (var frame = 0; frame < FramesPerNetworkUpdate; frame++)
            _clientFrames.Update();
        _clientWorld.Dispose();
        _echo.Dispose();
        Directory.Delete(_folder, recursive: true);
        if (Errors.Count > 0)
            throw new AggregateException(Errors);
    }

    bool IsKnownToMaster(RunningRole gameServer) =>
        Master is { HasEnded: false }
        && gameServer.Get<INetClient>().IsConnected
        && Get<ManagerMasterSessions>().TryGetSession(gameServer.Get<ISession>().SessionKey, out var session)
        && session.IsConnected();

    bool IsBusy() =>
        Master is { HasEnded: false } && _queryHold is not { IsActive: true } && Get<BackgroundQueries>().PendingCount > 0
        || _gameServers.Exists(server =>
            !server.HasEnded && server.Get<LogicControllerApplicationPeer>() is { State: TypePeerState.RunGame, Battle: null }
        );

    void StepAll(double seconds)
    {
        _roles.ForEach(role => role.Step(seconds));
        _clientFrames.Update();
    }
}
