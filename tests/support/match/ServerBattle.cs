using System.Diagnostics.CodeAnalysis;
using App.Network;
using Core.ErrorHandling;
using Core.EventSystem;
using MasterServer;
using NotEngineApplication.Network.UDP;
using Tests.Net;

namespace Tests.Simulation;

/// <summary>
/// A game server with a battle on the first arena, and its clients behind a lossy network, stepped by hand. If no match is given, none
/// begins, and everybody who joins gets a character.
/// </summary>
public sealed class ServerBattle : IManagerPeerToMasterLinker, IErrorHandler, IUdpLogger, IDisposable
{
    const int Port = 7777;

    /// <summary>What every player carries: a rifle, a sniper's rifle and three grenades.</summary>
    public static readonly string[] Weapons = ["Def_Weapon_Separator", "Def_Weapon_Hawk", "Def_Weapon_Grenade_Common"];

    public static readonly Library Library = Role.OpenLibrary(Library.FindContentFolder()!);

    readonly UDPNetworkConnectionConfig _networkConfig = new();
    readonly TestApplication _application;
    readonly List<Fighter> _fighters = [];
    readonly Dictionary<int, PlayerMatchMemberArgs> _matchMembers = [];
    bool _isOver;

    public ServerBattle(
        int seed = 1,
        GameInfo? match = null,
        Action<DefinitionHolderScene>? changeRules = null,
        string? dataFolder = null,
        ConsoleAccess? consoleAccess = null
    )
    {
        Network = new(Clock, seed);
        Server = new(_networkConfig, this, this, Clock, Network.CreateSocket);
        Server.StartServer(Port);
        var shared = new Host().Folders;
        World = new(
            new Host
            {
                Clock = Clock,
                Library = Library,
                // All battles share the cache of navigation meshes in the user's folder.
                Folders = dataFolder is null ? shared : new(dataFolder, shared.User),
                Random = new((ulong)seed),
            }
        );
        _application = new(World, Server);
        _application.Initialize();
        if (consoleAccess is not null)
            _application.Container.Given(consoleAccess);
        _application.Container.Resolve<ErrorHandler>().OnErrorProcessStarted += (_, args) => Errors.Add(args.Exception);
        Definitions = _application.Container.Resolve<DefinitionHolderManual>();
        Match = match ?? new() { matchType = Constants.Matches.TEAM_FIGHT };
        Match.port = Port;
        BeginBattle(changeRules);
        if (match is null)
            Get<ManagerPlayersBattle>().OnCreatePlayer.AddSubscription((_, args) => CreateCharacter(args.value.MatchMember.ID));
        else
            Battle.Start();
    }

    public ManualClock Clock { get; } = new();

    public LossyNetwork Network { get; }

    public UDPNetworkServer Server { get; }

    /// <summary>The errors of the server and of the transports.</summary>
    public List<Exception> Errors { get; } = [];

    public World World { get; }

    public IBattleManager Battle { get; private set; }

    /// <summary>Takes definitions of a test's own.</summary>
    public DefinitionHolderManual Definitions { get; }

    public PlayerCommands Commands { get; } = new();

    public GameInfo Match { get; }

    public bool IsMasterGone { get; set; }

    /// <summary>What the master was told.</summary>
    public List<SMessageBase> Reports { get; } = [];

    /// <summary>Characters that count as bots.</summary>
    public Dictionary<int, ID> Bots => Get<ManagerAI>().BotIdCharacterMap;

    public IReadOnlyDictionary<int, PlayerMatchMemberArgs> MatchMembers => _matchMembers;

    public IGameEvent<GameEventSimpleArg<GameInfo>> IntentInitGame => throw new NotSupportedException();

    public IGameEvent<GameEventSimpleArg<MessagePeerRegister>> IntentPeerRegister => throw new NotSupportedException();

    public IGameEvent<PlayerMatchMemberArgs> OnReceivePlayerMatchMember => throw new NotSupportedException();

    public IGameEvent<BotMatchMemberArgs> OnReceiveBotMatchMember { get; } = new GameEvent<BotMatchMemberArgs>();

    public IReadOnlyDictionary<int, BotMatchMemberArgs> BotsMatchMembers { get; } = new Dictionary<int, BotMatchMemberArgs>();

    public IGameEvent<GameEventArgs> OnStartMatch { get; } = new GameEvent<GameEventArgs>();

    public IGameEvent<GameEventSimpleArg<byte>> OnMatchMakingLeftSeconds { get; } = new GameEvent<GameEventSimpleArg<byte>>();

    public T Get<T>()
        where T : class => Battle.Container.Resolve<T>();

    /// <summary>The master says that the player takes part, or sends him back with a new state.</summary>
    public ModelPlayerState Announce(int playerID, TeamNumber team)
    {
        ModelPlayerState state = new() { playerId = playerID };
        state.nickName.Value = $"Player {playerID}";
        var preset = new ModelPreset { id = "presset_0" };
        foreach (var weapon in Weapons)
        {
            state.inventory.Add(new(weapon, 3, 1));
            preset.slots.Add(new() { type = TypeItem.Main, content = { Value = weapon } });
        }
        state.presets.Add(preset);
        _matchMembers[playerID] = new()
        {
            ID = playerID,
            Team = team,
            PlayerState = state,
        };
        return state;
    }

    /// <summary>A player with a character and without a client: he counts as connected and hears nothing.</summary>
    public ControllerCharacter AddPlayer(int playerID, TeamNumber team)
    {
        Announce(playerID, team);
        var players = Get<ManagerPlayersBattle>();
        var player = new ModelServerPlayerBattle(_matchMembers[playerID]) { ConnectionID = (ushort)(60000 + playerID) };
        players.IdPlayersMap.Add(playerID, player);
        players.ConnectionsIdPlayerMap.Add(player.ConnectionID, player);
        players.OnCreatePlayer.Dispatch(this, new(player));
        players.OnPlayerConnected.Dispatch(this, new(player));
        Get<ManagerControllersPlayerInputs>().Inputs[playerID].OnReceiveRequestStartBattle.Dispatch(this, new(new()));
        return Get<ManagerControllerRoles>().GetRoleByPlayerID(playerID)!.Character.Value!;
    }

    /// <summary>Adds a character to each team and returns the one of the first team first.</summary>
    public ControllerCharacter[] AddPair() =>
        [CreateCharacter(TeamNumber.First, new(0, 0, -27)), CreateCharacter(TeamNumber.Second, new(0, 0, 27))];

    public void Kill(ControllerCharacter victim, ControllerCharacter killer) =>
        Get<ManagerDamages>().TakeDamageOutWeapon(killer.ID, victim.ID, 1000);

    /// <summary>The mesh is baked on another thread, which a manual clock does not wait for.</summary>
    public void WaitForNavigation() => Get<ManagerNavigation>().Baking.Wait();

    /// <summary>The master sends a bot. Returns once bots can find paths.</summary>
    public void AddBot(DefinitionParamsAi record, TeamNumber team)
    {
        WaitForNavigation();
        OnReceiveBotMatchMember.Dispatch(
            this,
            new()
            {
                ID = record.id,
                Team = team,
                BotState = record,
            }
        );
    }

    /// <summary>A client whose player stands on the arena, knows it and can act.</summary>
    public Fighter Join(int playerID, TeamNumber team)
    {
        Announce(playerID, team);
        var fighter = new Fighter(CreateClient(), playerID, Get<IDefinitionHolder>());
        _fighters.Add(fighter);
        for (var steps = 0; fighter.Character is null; steps++)
        {
            if (steps == 300)
                throw new TimeoutException($"Player {playerID} did not get a character. {string.Join("; ", Errors)}");
            Step();
        }
        return fighter;
    }

    /// <summary>A client for this server that has not connected yet. Its owner ticks it.</summary>
    public UDPNetworkClient CreateClient()
    {
        var client = new UDPNetworkClient(_networkConfig, this, this, Clock, Network.CreateSocket);
        client.CreateClient("127.0.0.1", Port);
        return client;
    }

    public ControllerCharacter Find(Fighter fighter) => Get<ManagerControllerRoles>().GetRoleByPlayerID(fighter.PlayerID)!.Character.Value!;

    public ControllerCharacter CreateCharacter(TeamNumber team, Vector3 position) =>
        Get<ManagerControllerCharacters>()
            .CreateCharacter(
                new()
                {
                    DefinitionID = "def_character",
                    SpawnPosition = position,
                    Rotation = Vector3.UnitZ,
                    Team = team,
                    Inventory = [.. Weapons.Select(Give)],
                    SkinDefinitionID = "defSkin1",
                    Name = "Somebody",
                }
            );

    /// <summary>One weapon as its owner brings it along: at the first level, three if they are grenades.</summary>
    public static IInventoryDescription Give(string weapon)
    {
        var description = new InventoryDescription(weapon);
        description.Add(Constants.Components.LEVEL, 1);
        description.Add(Constants.Components.COUNT, 3);
        return description;
    }

    /// <summary>One step of the server, then one of each client.</summary>
    public void Step()
    {
        World.Step(World.FixedStep);
        StepClients();
    }

    /// <summary>Time goes on, and each client takes a step.</summary>
    public void StepClients()
    {
        Clock.Advance(World.FixedStep);
        foreach (var fighter in _fighters)
            fighter.Step();
    }

    public void Run(double seconds)
    {
        for (var steps = (int)Math.Round(seconds / World.FixedStep); steps > 0; steps--)
            Step();
    }

    /// <summary>Can be called again after <see cref="EndBattle"/>.</summary>
    [MemberNotNull(nameof(Battle))]
    public void BeginBattle(Action<DefinitionHolderScene>? changeRules)
    {
        for (var load = World.Load(Match.mapName); !load.IsDone; )
            World.Step(0);
        changeRules?.Invoke(World.Find<DefinitionHolderScene>()!);
        _matchMembers.Clear();
        _isOver = false;
        Battle = MatchBuilder.CreateServerBattleManager(_application.Container, Match);
        Battle.Container.Given<IManagerPeerToMasterLinker>(this);
        Battle.Container.Given<ISharedLogicsHolder>(Commands);
        Battle.Initialize();
    }

    /// <summary>Ends the battle but not the application.</summary>
    public void EndBattle()
    {
        if (!_isOver)
            Battle.Dispose();
        _isOver = true;
    }

    public void Dispose()
    {
        EndBattle();
        _application.Dispose();
        World.Dispose();
        if (Errors.Count > 0)
            throw new AggregateException(Errors);
    }

    /// <summary>Acts as if the player had asked for a character, and places it apart from the others.</summary>
    void CreateCharacter(int playerID)
    {
        Get<ManagerControllersPlayerInputs>().Inputs[playerID].OnReceiveRequestStartBattle.Dispatch(this, new(new()));
        var character = Get<ManagerControllerRoles>().GetRoleByPlayerID(playerID)!.Character.Value!;
        character.Move(new(playerID * 2 - 10, 0, character.Model.Team.Value == TeamNumber.First ? -27 : 27));
    }

    void IErrorHandler.Process(Exception exception) => Errors.Add(exception);

    void IUdpLogger.Info(string message) { }

    void IUdpLogger.Warning(string message) { }

    void IUdpLogger.Error(string message) => Errors.Add(new InvalidOperationException(message));

    void IUdpLogger.Exception(Exception error) => Errors.Add(error);

    void IManagerPeerToMasterLinker.SendToMaster(short id, SMessageBase message)
    {
        if (IsMasterGone)
            throw new IOException("The master is gone.");
        Reports.Add(message);
    }

    void IInitializable.Initialize() { }

    sealed class TestApplication(World world, UDPNetworkServer server) : ManagerApplicationBase(world)
    {
        protected override void AddBindingsInContext() => Container.Given<IUDPServer>(server).AsSelf();
    }
}
