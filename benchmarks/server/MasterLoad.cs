/*
 * Runs the benchmark in one process that plays all the clients, while the master and one game
 * server are real processes. Run calls the measurements in a fixed order, because they build on
 * each other: the first adds a player, the second fills _players up to the full number, and the
 * rush and the restart use those same players. All waiting goes through RunUntil, which steps the
 * world and with it the coroutines of the players, so nothing moves between two calls of it.
 */
using System.Collections;
using App;
using App.Network.TCP;
using ApplicationSystems;
using Core.ErrorHandling;
using Engine;
using EngineCore.CoroutineSystem;
using Game.Definitions;
using Game.Match;
using MasterServer;
using Tests.Servers;
using Tests.Simulation;

namespace Benchmarks.Servers;

/// <summary>
/// Measures a game server that waits and plays, then a master on PostgreSQL with thousands of players, a rush to its matches, and its restart.
/// </summary>
sealed class MasterLoad : IErrorHandler, IDisposable
{
    const int Sessions = 5000;
    const int ArrivalsPerSecond = 200;

    /// <summary>They press BATTLE together, and there is a free game server for every ten of them.</summary>
    const int RushingPlayers = 2000;

    /// <summary>Long enough for every state to be saved once.</summary>
    const int LoadSeconds = 120;

    /// <summary>
    /// Given to both server processes as their folder. It holds their configurations, and the
    /// restarted master gets it again.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("master").FullName;
    readonly ConfigMaster _config = new()
    {
        port = FreePort.Find(),
        checkPeerPassword = Guid.NewGuid().ToString("N"),
        maxLinksPerAddress = 0,
    };
    readonly PostgresCluster _postgres = new(isDurable: true);
    readonly World _world = new(new Host { Library = ServerBattle.Library });
    readonly CoroutineManager _routines;
    readonly INetClientFactory _links;
    readonly List<LobbyPlayer> _players = [];
    GameProcess _master;
    /// <summary>
    /// The longest time between two steps in RunUntil, in seconds. MeasureSessions resets it to
    /// leave the arrivals out.
    /// </summary>
    double _longestFrame;

    MasterLoad()
    {
        _postgres.CreateDatabase(_config);
        // Both configurations are written before a server starts. The game server's repeats the
        // master's port and password, so that the two can find and accept each other.
        ConfigHelper.Save($"{_folder}/master/config", nameof(ConfigMaster), _config);
        ConfigHelper.Save(
            $"{_folder}/peer/config",
            nameof(ConfigPeer),
            new ConfigPeer { masterPort = _config.port, password = _config.checkPeerPassword }
        );
        _routines = new() { TimeProvider = EngineComponentTimeProvider.Of(_world) };
        _links = new(_routines, this, _world);
        _master = GameProcess.StartServer("master", _folder);
    }

    double Now => _world.Clock.Now;

    public static void Run()
    {
        using var benchmark = new MasterLoad();
        benchmark.MeasureGameServer();
        benchmark.MeasureSessions();
        benchmark.MeasureRush();
        benchmark.MeasureRestart();
    }

    /// <summary>
    /// Gets the exceptions of the links and the walking player. They are printed, and the benchmark
    /// goes on.
    /// </summary>
    public void Process(Exception exception) => Console.Error.WriteLine(exception);

    public void Dispose()
    {
        // The master goes before the database that it uses. The folder is deleted last, when no
        // server started here is still running.
        _master.Dispose();
        _postgres.Dispose();
        _world.Dispose();
        if (Environment.ExitCode == 0)
            Directory.Delete(_folder, recursive: true);
        else
            Console.WriteLine($"The servers' logs are kept in {_folder}.");
    }

    void MeasureGameServer()
    {
        var player = AddPlayer();
        RunUntil(() => player.IsInLobby);
        using var gameServer = GameProcess.StartServer("peer", _folder);
        // Leaves the start-up out of the figure. Of the 20 seconds that follow, 0.3 s of processor
        // time would give 0.3 / 20 * 100 = 1.5 %.
        RunFor(10);
        var before = gameServer.ProcessorSeconds;
        RunFor(20);
        Limits.AtMost("a waiting game server", (gameServer.ProcessorSeconds - before) / 20 * 100, 2, "% of a core");

        player.Client.JoinQueue();
        var waited = RunUntil(() => player.Client.Has(NetMasterNetworkMessageTypes.LadderConnectToGameMessage));
        Limits.AtMost("from the queue to a running match, of which the ladder waits 6 s", waited, 11, "s");
        var invitation = player.Client.Take<MessageBytes>(NetMasterNetworkMessageTypes.LadderConnectToGameMessage);
        var match = new global::Core.Serialization.JsonSerializer(StoredTypes.All).Deserialize<GameInfo>(invitation.value)!;
        // LoadDefinitions runs the world until the scene is loaded, so time passes here before the
        // walker takes his first step.
        var walker = new WalkingPlayer(player.Client.AccountId, match, LoadDefinitions(match), _world.Clock, this);
        var steps = EngineComponentFixedUpdateTimeProvider.Of(_world);
        steps.OnUpdate += walker.Step;
        // Ten characters are the player and the nine bots; the 30 seconds start only when all are
        // there.
        RunUntil(() => walker.CharacterCount == 10);
        RunFor(30);
        Limits.AtMost("a game server in a match with nine bots, at its peak", gameServer.PeakMegabytes, 190, "MB");
        // The world outlives this match, and would go on stepping the walker in the later
        // measurements.
        steps.OnUpdate -= walker.Step;
    }

    void MeasureSessions()
    {
        var megabytesBefore = _master.Megabytes;
        var start = Now;
        RunUntil(() =>
        {
            // The condition also adds the players who are due, once before each step. After 3 s
            // there should be 600 and after 25 s all 5000, including the one from
            // MeasureGameServer. A late frame adds several at once to catch up.
            while (_players.Count < Math.Min(Sessions, (Now - start) * ArrivalsPerSecond))
                AddPlayer();
            return _players.Count(player => player.IsInLobby) == Sessions;
        });
        Console.WriteLine($"       {Sessions} new players registered and entered in {Now - start:0.0} s");

        // Drops the round trips of registering and logging in, so that the figures below describe
        // the load in the lobby.
        _players.ForEach(player => player.RoundTrips.Clear());
        var lostBefore = _players.Sum(player => player.LostLinks);
        _longestFrame = 0;
        var processorBefore = _master.ProcessorSeconds;
        RunFor(LoadSeconds);
        var share = (_master.ProcessorSeconds - processorBefore) / LoadSeconds;
        var trips = _players.SelectMany(player => player.RoundTrips).Order().ToList();
        // In 120 s each player has 12 commands due. One may be missing, as it can still be under
        // way at the end: 5000 * 11 = 55000.
        Limits.AtLeast("confirmed commands", trips.Count, Sessions * (LoadSeconds / 10 - 1), "");
        Console.WriteLine($"       round trip: {trips[trips.Count / 2] * 1000:0} ms in the median, {trips[^1] * 1000:0} ms at most");
        // The list is sorted, so of 55000 trips the one at index 54450 is taken.
        Limits.AtMost("round trip at the 99th percentile", trips[trips.Count * 99 / 100] * 1000, 250, "ms");
        Limits.AtMost("links dropped while the players arrived", lostBefore, 0, "");
        Limits.AtMost("links dropped afterwards", _players.Sum(player => player.LostLinks) - lostBefore, 0, "");
        // The round trips include the players' side, which a busy machine holds up too.
        Console.WriteLine($"       the longest frame of the players' own loop: {_longestFrame * 1000:0} ms");
        Console.WriteLine($"       processor time of the master: {share:P0} of a core");
        // Megabytes times 1000 are kilobytes: 100 MB more would be 20 KB for each of the 5000
        // sessions.
        Console.WriteLine(
            $"       memory: {_master.Megabytes:0} MB, {(_master.Megabytes - megabytesBefore) * 1000 / Sessions:0} KB more for each session"
        );
    }

    void MeasureRush()
    {
        var gameServers = Enumerable.Range(1, RushingPlayers / 10).Select(AddScriptedGameServer).ToList();
        // AddScriptedGameServer returns before its server is registered. Waiting for the last
        // answer of each keeps their registration out of the measured time.
        RunUntil(() => gameServers.TrueForAll(server => server.Has(NetMasterNetworkMessageTypes.GameVersionGet)));
        // The first player has been in a match already.
        var players = _players.GetRange(1, RushingPlayers);
        // All requests are made before the world steps again, so the time until the last
        // invitation is the longest wait.
        players.ForEach(player => player.Client.JoinQueue());
        Limits.AtMost(
            $"the longest wait for a match when {RushingPlayers} players press BATTLE together",
            RunUntil(() => players.TrueForAll(player => player.Client.Has(NetMasterNetworkMessageTypes.LadderConnectToGameMessage))),
            20,
            "s"
        );
        gameServers.ForEach(server => server.Dispose());
    }

    void MeasureRestart()
    {
        _master.Type("ShootdownMaster");
        Console.WriteLine($"       the master saved and stopped in {RunUntil(() => _master.HasExited):0.0} s");
        // Without this wait, players who haven't noticed the lost link would still count as being
        // in the lobby, and the measurement below could end at once.
        RunUntil(() => !_players.Exists(player => player.IsInLobby));
        _master.Dispose();
        // Same folder and port, so the players find it with their own retries. The measured time
        // includes the start of the program and their pauses of 2 s between visits.
        _master = GameProcess.StartServer("master", _folder);
        Limits.AtMost(
            "all are back after the new master's start in",
            RunUntil(() => _players.TrueForAll(player => player.IsInLobby)),
            30,
            "s"
        );
    }

    LobbyPlayer AddPlayer()
    {
        var player = new LobbyPlayer(_links.GetClient(), _config.port, Guid.NewGuid().ToString("N"), _world.Clock);
        _players.Add(player);
        _routines.StartCoroutine(player.Play(_routines));
        return player;
    }

    /// <summary>A game server without a battle: two hundred real ones don't fit into one machine.</summary>
    ScriptedClient AddScriptedGameServer(int pid)
    {
        var server = new ScriptedClient(_links.GetClient());
        _routines.StartCoroutine(Register());
        return server;

        IEnumerator Register()
        {
            // Runs as a coroutine, and each step needs the one before: the state is reported only
            // after the master has answered the registration.
            yield return server.Link.StartConnection("127.0.0.1", _config.port);
            server.RegisterAsGameServer(_config, pid);
            while (!server.Has(NetMasterNetworkMessageTypes.PeerRegisterToMaster))
                yield return null;
            server.ReportState(TypePeerState.ReadyToStart);
            // The answer shows that the master has handled the report.
            server.Send(NetMasterNetworkMessageTypes.GameVersionGet, new GetVersionMessage());
        }
    }

    DefinitionAggregator LoadDefinitions(GameInfo match)
    {
        var load = _world.Load(match.mapName);
        RunUntil(() => load.IsDone);
        var definitions = new DefinitionAggregator(
            _world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!,
            new DefinitionHolderManual([])
        );
        // The scene's holder can be found only once the scene has been loaded.
        definitions.SetSceneDefinitionHolder(_world.Find<DefinitionHolderScene>());
        return definitions;
    }

    void RunFor(double seconds)
    {
        var end = Now + seconds;
        RunUntil(() => Now >= end);
    }

    /// <summary>Returns the seconds that it took.</summary>
    double RunUntil(Func<bool> isSo)
    {
        // Steps the world about twice per fixed step. The condition is checked first, so one that
        // already holds returns 0 without a step.
        const double Frame = World.FixedStep / 2;
        var start = Now;
        for (var last = start; !isSo(); )
        {
            if (Now - start > 300)
                throw new TimeoutException("The benchmark has made no progress for five minutes.");
            _world.Clock.WaitUntil(last + Frame);
            var now = Now;
            _longestFrame = Math.Max(_longestFrame, now - last);
            // Passes on the time that has really gone by, so the world keeps up with the clock
            // after a slow frame. Using one reading for both the step and last loses no time
            // between frames.
            _world.Step(now - last);
            last = now;
        }
        return Now - start;
    }
}
