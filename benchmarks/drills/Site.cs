using System.Data.Common;
using App;
using App.Network.TCP;
using ApplicationSystems;
using ApplicationSystems.DataModels;
using Benchmarks.Servers;
using Core.ErrorHandling;
using Engine;
using EngineCore.CoroutineSystem;
using Game.Core.Shared;
using Game.Match;
using MasterServer;
using Tests.Servers;
using Tests.Simulation;

namespace Benchmarks.Drills;

/// <summary>The installation of one drill: its folder, ports and processes, and its findings, which are printed when it is disposed.</summary>
sealed class Site : IErrorHandler, IDisposable
{
    public const int PlayersOfMatch = 10;

    const double PatienceSeconds = 120;
    const int MaxClicks = 50;
    const int SpareGameServers = 30;
    const string SlowGameServer = "on initPeerGame";

    readonly string _name;
    readonly List<Participant> _participants = [];
    readonly List<string> _findings = [];
    readonly List<LobbyPlayer> _extras = [];
    readonly CoroutineManager _routines;
    readonly INetClientFactory _links;
    readonly double _start;
    double _lastFrame;
    string? _programs;
    bool _hasMissed;

    public Site(string name)
    {
        _name = name;
        Folder = Directory.CreateTempSubdirectory($"drill-{name}-").FullName;
        Config.portRangeMin = FreePort.Find();
        Config.portRangeMax = Config.portRangeMin + 30;
        _routines = new() { TimeProvider = EngineComponentTimeProvider.Of(World) };
        _links = new(_routines, this, World);
        World.Error += (exception, _) => Process(exception);
        _start = Now;
        _lastFrame = Now;
    }

    /// <summary>Holds the files of all roles, as they see it.</summary>
    public string Files => $"{Folder}/files";
    public ConfigMaster Config { get; } = new() { port = FreePort.Find(), checkPeerPassword = Guid.NewGuid().ToString("N") };
    public int BalancerPort { get; } = FreePort.Find();
    public bool HasBattleConsole { get; set; } = true;

    /// <summary>If set, <see cref="Files"/> lies on it.</summary>
    public SmallDisk? Disk { get; set; }

    /// <summary>Where the scripted players live. It is stepped while the drill waits.</summary>
    public World World { get; } = new(new Host { Library = ServerBattle.Library });
    public double Now => World.Clock.Now;

    /// <summary>Called in each frame while the drill waits.</summary>
    public event Action? Frame;
    public Participant Master { get; private set; } = null!;

    string Folder { get; }

    /// <summary>The path by which the drill reaches a file of the roles.</summary>
    public string PathOf(string file) => $"{Disk?.Root}{Files}/{file}";

    public void WriteSettings()
    {
        ConfigHelper.Save(PathOf($"master/config/{nameof(ConfigMaster)}"), Config);
        ConfigHelper.Save(PathOf($"balancer/config/{nameof(ConfigBalancer)}"), new ConfigBalancer { port = BalancerPort });
        ConfigHelper.Save(
            PathOf($"balancer/config/{nameof(ConfigHosts)}"),
            new ConfigHosts { hosts = [new(ServerRig.ProjectVersion, "127.0.0.1", Config.port)] }
        );
        ConfigHelper.Save(
            PathOf($"peer/config/{nameof(ConfigPeer)}"),
            new ConfigPeer
            {
                masterPort = Config.port,
                password = Config.checkPeerPassword,
                consoleAddresses = HasBattleConsole ? ["127.0.0.1"] : [],
            }
        );
    }

    /// <summary>Changes the definitions in these files, in a copy of the game from which the roles start from now on.</summary>
    public void ChangeDefinitions(string files, string oldText, string newText)
    {
        if (_programs is null)
        {
            _programs = $"{Folder}/programs";
            Copy(AppContext.BaseDirectory, _programs);
            Copy(Library.FindContentFolder()!, $"{_programs}/content");
        }
        foreach (var file in Directory.GetFiles($"{_programs}/content/definitions", files, SearchOption.AllDirectories))
        {
            var definitions = File.ReadAllText(file);
            if (!definitions.Contains(oldText))
                throw new InvalidDataException($"{file} has no {oldText}.");
            File.WriteAllText(file, definitions.Replace(oldText, newText));
        }

        static void Copy(string from, string to)
        {
            using var copy = System.Diagnostics.Process.Start("cp", ["-r", from, to]);
            copy.WaitForExit();
        }
    }

    /// <summary>Writes the settings, starts the master and the balancer, and returns the balancer.</summary>
    public Participant Open()
    {
        WriteSettings();
        var balancer = Start("balancer");
        StartMaster();
        Until(() => IsListening(balancer), "the balancer to listen");
        return balancer;
    }

    public static bool IsListening(Participant server) => server.Count("listening on port") > 0;

    public void StartMaster()
    {
        Master = Start("master");
        Until(() => IsListening(Master), "the master to listen");
    }

    public void Stop(Participant participant, string signal = "TERM")
    {
        participant.Process.Signal(signal);
        Until(() => participant.Process.HasExited, $"the end of {participant.Name}");
    }

    public Participant Start(string role) => Start(role, GameProcess.CommandOf(role, _programs), Files);

    /// <summary>Starts a role whose output goes to a file among <see cref="Files"/>, as that of a service may.</summary>
    public Participant StartWithOutput(string role, string file) =>
        Start(role, ["sh", "-c", "exec \"$@\" >\"$0\" 2>&1", $"{Files}/{file}", .. GameProcess.CommandOf(role, _programs)], Files);

    /// <summary>The same name is the same player. It has only begun to start.</summary>
    public Participant StartClient(string name)
    {
        if (!File.Exists(PathOf($"{name}/{nameof(ConfigClient)}")))
            LocalBalancer.Use(PathOf(name), BalancerPort);
        return Start(name, ["dotnet", typeof(Site).Assembly.Location, DrillClient.Argument], $"{Files}/{name}");
    }

    public Participant EnterLobby(string name)
    {
        var player = StartClient(name);
        WaitForLobby(player);
        return player;
    }

    public double WaitForLobby(Participant player) =>
        Until(() => player.Status is { Place: Place.Lobby, Dialog: null }, $"{player.Name} to reach the lobby");

    /// <summary>Returns when the client has carried out the order and reported its status afterwards.</summary>
    public void Order(Participant player, string order)
    {
        player.Process.Type(order);
        player.OrdersGiven++;
        Until(() => player.Status.OrdersDone == player.OrdersGiven, $"{player.Name} to {order}");
    }

    /// <summary>Sends that many commands, the last of which sets the name, and waits for their confirmations.</summary>
    public void Rename(Participant player, string nick, int commands)
    {
        for (var left = commands - 1; left >= 0; left--)
            Order(player, left == 0 ? $"rename {nick}" : $"rename {nick}{left}");
        Until(() => player.Status is { UnconfirmedCommands: 0, RefusedCommands: 0 }, $"the master to confirm the name {nick}");
    }

    /// <summary>Adds a player who only speaks to the master, and stays until he is told to leave. He has only begun to log in.</summary>
    public LobbyPlayer AddExtra(int masterPort)
    {
        var extra = new LobbyPlayer(_links.GetClient(), masterPort, Guid.NewGuid().ToString("N"), World.Clock);
        _extras.Add(extra);
        _routines.StartCoroutine(extra.Play(_routines));
        return extra;
    }

    /// <summary>The first of these players, who are added as needed.</summary>
    public List<LobbyPlayer> GetExtras(int count)
    {
        while (_extras.Count < count)
            AddExtra(Config.port);
        var extras = _extras[..count];
        Until(() => extras.TrueForAll(extra => extra.IsInLobby), "the scripted players to log in");
        return extras;
    }

    public Participant StartGameServer()
    {
        var gameServer = Start("peer");
        Until(() => gameServer.Count("ReadyToStart:Done") + gameServer.Count("Start init game") > 0, "a free game server");
        return gameServer;
    }

    /// <summary>
    /// Starts a game server and returns it when the players fight in its match. The ladder would take a minute to add its bots, so
    /// scripted players take the other places and stay away, and the battle console adds the bots.
    /// </summary>
    public Participant StartMatch(params Participant[] players)
    {
        var gameServer = StartGameServer();
        var extras = GetExtras(HasBattleConsole ? PlayersOfMatch - players.Length : 0);
        // A popup may cover the button until the client has closed it.
        foreach (var player in players)
            for (var clicks = 0; player.Status.Place == Place.Lobby && clicks < MaxClicks; clicks++)
                Order(player, "click key_lobby_battle");
        extras.ForEach(extra => extra.Client.JoinQueue());
        gameServer = WaitForInvitation(gameServer, () => players.All(player => player.Status.Search is null));
        Until(() => players.All(player => player.Status.Match?.OwnCharacter is not null), "the match to begin");
        if (HasBattleConsole)
            Order(players[0], "bots");
        Until(() => players.All(player => player.Status.Match?.Positions.Count > players.Length), "the first bot");
        // On a busy machine, loading can stall a client for so long that it loses its link to the master.
        foreach (var player in players)
            Rename(player, "Player", commands: 1);
        Wait(1);
        return gameServer;
    }

    /// <summary>
    /// Returns the game server that got the match. The master gives up on one that loads too slowly, as on a busy machine, and then needs
    /// another.
    /// </summary>
    public Participant WaitForInvitation(Participant gameServer, Func<bool> isInvited)
    {
        for (var spares = SpareGameServers; ; spares--)
        {
            var refusals = Master.Count(SlowGameServer);
            Until(() => isInvited() || Master.Count(SlowGameServer) > refusals, "the invitation");
            if (isInvited())
                return gameServer;
            if (spares == 0)
                throw new TimeoutException("no game server loaded its match in time");
            Note("A game server loaded its match too slowly for the master, and was replaced.");
            Stop(gameServer, "KILL");
            gameServer = StartGameServer();
        }
    }

    /// <summary>Starts a game server, sends these players into a match on it, and loads the arena into their world.</summary>
    public (GameInfo Match, Participant GameServer) Invite(List<ScriptedClient> players, World world)
    {
        var gameServer = StartGameServer();
        players.ForEach(player => player.JoinQueue());
        gameServer = WaitForInvitation(gameServer, () => players.TrueForAll(IsInvited));
        var match = ReadInvitation(players[0]);
        var load = world.Load(match.mapName);
        Until(() => load.IsDone, "the arena to load");
        return (match, gameServer);
    }

    public static bool IsInvited(ScriptedClient player) => player.Has(NetMasterNetworkMessageTypes.LadderConnectToGameMessage);

    public static GameInfo ReadInvitation(ScriptedClient player) =>
        new global::Core.Serialization.JsonSerializer(StoredTypes.All).Deserialize<GameInfo>(
            player.Take<MessageBytes>(NetMasterNetworkMessageTypes.LadderConnectToGameMessage).value
        )!;

    /// <summary>Ends the player's match through the battle console, and waits for the result.</summary>
    public void EndMatch(Participant player)
    {
        // A team fight goes on if the other team loses its last life too, or the first regains one; so the order is repeated.
        var nextOrder = 0.0;
        Until(
            () =>
            {
                if (player.Status.Match is not { IsCompleted: false })
                    return true;
                if (Now > nextOrder)
                {
                    nextOrder = Now + 25;
                    Order(player, "end");
                }
                return false;
            },
            "the end of the match"
        );
    }

    /// <summary>Plays a short match, and expects exactly one reward for it.</summary>
    public void ExpectNextMatch(Participant player)
    {
        var before = player.Status.Rewards;
        StartMatch(player);
        EndMatch(player);
        WaitForLobby(player);
        Expect(
            "the next match is played and rewarded once",
            player.Status.Rewards == before + 1,
            $"{player.Status.Rewards - before} reward"
        );
    }

    /// <summary>Expects a dialog that tells the player of the lost match, whose button leads to the lobby without a reward.</summary>
    public void ExpectToBeToldOfLostMatch(Participant player)
    {
        var seconds = Until(() => player.Status.Dialog is not null, $"{player.Name} to be told");
        Expect($"{player.Name} is told that the match is lost", true, $"after {seconds:0} s: \"{player.Status.Dialog}\"");
        Order(player, "click key_to_lobby");
        WaitForLobby(player);
        Expect(
            "the dialog leads to the lobby, without a reward",
            player.Status.Rewards == 0,
            $"in the lobby with {player.Status.Rewards} rewards"
        );
    }

    /// <summary>The first value that a query finds in the master's database, or null.</summary>
    public string? Query(string text)
    {
        using var connector = DatabaseConnector.For(
            new ModelMasterServer(Config).ConfigDatabase,
            new(PathOf("master/data"), Folder),
            World.Clock
        );
        using DbConnection connection = connector.Open(DatabaseConnector.LongTimeoutSeconds);
        using var command = connector.CreateCommand(connection, new(text), DatabaseConnector.LongTimeoutSeconds);
        return command.ExecuteScalar()?.ToString();
    }

    public ModelPlayerState ReadStoredState(Participant player) =>
        SharedJson.Read<ModelPlayerState>(Query($"Select state From playerstate Where id = {player.Status.AccountId}")!);

    public string? ReadStoredNick(Participant player) =>
        Query($"Select state ->> 'nickName' From playerstate Where id = {player.Status.AccountId}");

    public void Wait(double seconds)
    {
        var end = Now + seconds;
        Until(() => Now >= end, "time to pass", seconds + PatienceSeconds);
    }

    /// <summary>Makes a handler of <see cref="Frame"/>.</summary>
    public Action AtRate(double perSecond, Action act)
    {
        var next = Now;
        return () =>
        {
            for (; next < Now; next += 1 / perSecond)
                act();
        };
    }

    /// <summary>Returns the seconds that it took.</summary>
    /// <exception cref="TimeoutException">It did not happen in time, which ends the drill with a miss.</exception>
    public double Until(Func<bool> isSo, string what, double limitSeconds = PatienceSeconds)
    {
        var start = Now;
        while (!isSo())
        {
            if (Now - start > limitSeconds)
                throw new TimeoutException($"waited {limitSeconds:0} s in vain for {what}");
            World.Clock.WaitUntil(_lastFrame + World.FixedStep / 2);
            var now = Now;
            World.Step(now - _lastFrame);
            _lastFrame = now;
            Frame?.Invoke();
        }
        return Now - start;
    }

    public void Expect(string expected, bool holds, string happened)
    {
        Note($"{expected}: {happened}", holds ? "ok" : "MISSED");
        _hasMissed |= !holds;
    }

    public void Note(string text, string verdict = "")
    {
        _findings.Add($"{verdict, -6} {text}");
        File.AppendAllLines($"{Folder}/findings.txt", [_findings[^1]]);
    }

    public void ExpectNoOtherErrors()
    {
        var failing = _participants.Where(one => !one.MayComplain && one.Complaints.Any(BeginsException)).ToList();
        Expect(
            "no process meets an exception that the drill did not provoke",
            failing.Count == 0,
            failing.Count == 0 ? "none did" : string.Join(", ", failing.Select(one => one.Name))
        );

        static bool BeginsException(string line) =>
            line.Contains("---Exception---")
            || line.StartsWith("Unhandled")
            || line.IndexOf("   at ") > 0 && !line.StartsWith("| ") && !line.Contains(SlowGameServer);
    }

    public void Process(Exception exception) => Expect("the scripted players meet no error", false, $"{exception}");

    public void Dispose()
    {
        foreach (var (number, participant) in _participants.Index())
        {
            participant.Process.Dispose();
            if (_hasMissed)
                File.WriteAllLines($"{Folder}/{number}-{participant.Name}.txt", [.. participant.Lines, $"{participant.Status}"]);
        }
        _extras.ForEach(extra => extra.Client.Dispose());
        Disk?.Dispose();
        World.Dispose();
        if (_hasMissed)
        {
            Note($"What the processes printed is kept in {Folder}.");
            Environment.ExitCode = 1;
        }
        else
        {
            Directory.Delete(Folder, recursive: true);
        }
        Console.WriteLine($"{_name} ({Now - _start:0} s)\n{string.Join('\n', _findings)}\n");
    }

    Participant Start(string name, string[] command, string folder)
    {
        _participants.Add(new(name, [.. Disk?.EnterCommand ?? [], .. command], folder));
        return _participants[^1];
    }
}
