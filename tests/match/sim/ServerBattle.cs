/*
 * Runs a complete battle in one process, with server, clients and network on one manual clock, so
 * that tests decide when time passes. The constructor starts the server, loads the arena, and
 * gives the battle the services it expects from outside, several of which this class implements
 * itself. Join announces a player, connects a client and steps until the server has created a role
 * and a character for it. After that, Step and Run drive everything. Errors are collected on the
 * way and thrown by Dispose, so a test fails on them even if its own checks pass.
 */
using System.Numerics;
using App;
using App.Network;
using ApplicationSystems;
using ApplicationSystems.DataModels;
using Core.ErrorHandling;
using Core.EventSystem;
using Engine;
using Game.Core;
using Game.Core.Shared;
using Game.Definitions;
using Game.Match;
using MasterServer;
using NotEngineApplication.Network.UDP;
using Tests.Net;

namespace Tests.Simulation;

/// <summary>
/// A game server with a battle on the first arena, and its clients behind a lossy network, stepped by hand. Whoever joins gets a
/// character.
/// </summary>
sealed class ServerBattle : IManagerPeerToMasterLinker, IServerSenderGlobalData, IErrorHandler, IUdpLogger, IDisposable
{
    public const int Port = 7777;

    /// <summary>What every player carries: a rifle, a sniper's rifle and three grenades.</summary>
    public static readonly string[] Weapons = ["Def_Weapon_Separator", "Def_Weapon_Hawk", "Def_Weapon_Grenade_Common"];

    /// <summary>
    /// Static, so that the content is opened once and shared by the battles of a test run.
    /// </summary>
    static readonly Library _library = Role.OpenLibrary(Library.FindContentFolder()!);

    readonly UDPNetworkConnectionConfig _networkConfig = new();
    readonly TestApplication _application;
    readonly List<Fighter> _fighters = [];
    bool _isOver;
    readonly Dictionary<int, PlayerMatchMemberArgs> _matchMembers = [];

    public ServerBattle(int seed = 1)
    {
        // Comes before the server, which gets its sockets from this network. The seed makes the
        // network's behaviour repeatable.
        Network = new(Clock, seed);
        Server = new(_networkConfig, this, this, Clock, Network.CreateSocket);
        Server.StartServer(Port);
        World = new(new Host { Clock = Clock, Library = _library });
        _application = new(World, Server);
        _application.Initialize();
        _application.Container.Resolve<ErrorHandler>().OnErrorProcessStarted += (_, args) => Errors.Add(args.Exception);
        Definitions = _application.Container.Resolve<DefinitionHolderManual>();
        // Steps of zero length let the loading proceed without any game time passing.
        for (var load = World.Load("SceneGame_level_1"); !load.IsDone;)
            World.Step(0);

        Battle = MatchBuilder.CreateServerBattleManager(_application.Container, new GameInfo { matchType = "TeamFight" });
        // These services have to be in the container before Initialize, when the battle starts to
        // resolve what it needs.
        Battle.Container.Given<IManagerPeerToMasterLinker>(this);
        Battle.Container.Given<IServerSenderGlobalData>(this);
        Battle.Container.Given<ISharedLogicsHolder>(Commands);
        Battle.Initialize();
        // The rules of a mode would give its model a definition of their own.
        Get<ManagerNetworkModelsMatchTeamFight>().Model.DefinitionID = "defRole";
        // Subscribed before anyone can join, since a player created earlier would never get a
        // character.
        Get<ManagerPlayersBattle>().OnCreatePlayer.AddSubscription((_, args) => CreateCharacter(args.value.MatchMember));
    }

    public ManualClock Clock { get; } = new();

    public LossyNetwork Network { get; }

    public UDPNetworkServer Server { get; }

    /// <summary>What went wrong on the server or on the way.</summary>
    public List<Exception> Errors { get; } = [];

    public World World { get; }

    public IBattleManager Battle { get; }

    /// <summary>Takes definitions of a test's own.</summary>
    public DefinitionHolderManual Definitions { get; }

    public PlayerCommands Commands { get; } = new();

    public IReadOnlyDictionary<int, PlayerMatchMemberArgs> MatchMembers => _matchMembers;

    /// <summary>
    /// Reading one of these events throws, so a battle that comes to depend on one fails visibly
    /// and does not wait for an event that never comes.
    /// </summary>
    public IGameEvent<GameEventSimpleArg<GameInfo>> IntentInitGame => throw new NotSupportedException();

    public IGameEvent<GameEventSimpleArg<MessagePeerRegister>> IntentPeerRegister => throw new NotSupportedException();

    public IGameEvent<PlayerMatchMemberArgs> OnReceivePlayerMatchMember => throw new NotSupportedException();

    public IGameEvent<GameEventArgs> OnStartMatch => throw new NotSupportedException();

    public IGameEvent<GameEventSimpleArg<byte>> OnMatchMakingLeftSeconds => throw new NotSupportedException();

    public T Get<T>() where T : class => Battle.Container.Resolve<T>();

    /// <summary>The master says that the player takes part.</summary>
    public ModelPlayerState Announce(int playerID, TeamNumber team)
    {
        ModelPlayerState state = new() { playerId = playerID };
        state.nickName.Value = $"Player {playerID}";
        // Add throws if the ID is already taken, so a player can be announced just once per
        // battle. The server finds the member, with team and state, through MatchMembers.
        _matchMembers.Add(playerID, new() { ID = playerID, Team = team, PlayerState = state });
        return state;
    }

    /// <summary>A client whose player stands on the arena, knows it and can act.</summary>
    public Fighter Join(int playerID, TeamNumber team)
    {
        // The player has to be known before the client connects, because the server looks for it
        // among the members.
        Announce(playerID, team);
        var client = new UDPNetworkClient(_networkConfig, this, this, Clock, Network.CreateSocket);
        client.CreateClient("127.0.0.1", Port);
        var fighter = new Fighter(client, playerID, Get<IDefinitionHolder>());
        // Has to happen before the loop, since Step only moves the clients in this list.
        _fighters.Add(fighter);
        for (var steps = 0; fighter.Character is null; steps++)
        {
            // Gives up after 300 steps and shows the collected errors, which usually tell more
            // than the missing character.
            if (steps == 300)
                throw new TimeoutException($"Player {playerID} did not get a character. {string.Join("; ", Errors)}");
            Step();
        }
        return fighter;
    }

    /// <summary>
    /// Goes through the role, so after SetCharacter it returns the new character. It fails with a
    /// null reference if the player has no role or character.
    /// </summary>
    public ControllerCharacter Find(Fighter fighter) => Get<ManagerControllerRoles>().GetRoleByPlayerID(fighter.PlayerID)!.Character.Value!;

    public ControllerCharacter CreateCharacter(TeamNumber team, Vector3 position) => Get<ManagerControllerCharacters>().CreateCharacter(new()
    {
        DefinitionID = "def_character",
        SpawnPosition = position,
        Rotation = Vector3.UnitZ,
        Team = team,
        Inventory = [.. Weapons.Select(Give)],
        SkinDefinitionID = "defSkin1",
        Name = "Somebody",
    });

    /// <summary>One step of the server, then one of each client.</summary>
    public void Step()
    {
        World.Step(World.FixedStep);
        StepClients();
    }

    /// <summary>Time goes on, and each client takes a step.</summary>
    public void StepClients()
    {
        // The clock moves after the server's step and before the clients', so both sides see time
        // advance by the same fixed amount.
        Clock.Advance(World.FixedStep);
        foreach (var fighter in _fighters)
            fighter.Step();
    }

    public void Run(double seconds)
    {
        // Rounds to whole steps, because a division such as 0.1 by 1/30 may end just below 3 and
        // would lose a step if it were cut off. Zero or less does nothing.
        for (var steps = (int)Math.Round(seconds / World.FixedStep); steps > 0; steps--)
            Step();
    }

    /// <summary>The application goes on without it.</summary>
    public void EndBattle()
    {
        // A test may end the battle itself, and Dispose calls this again, so the battle must be
        // disposed only once.
        if (!_isOver)
            Battle.Dispose();
        _isOver = true;
    }

    public void Dispose()
    {
        // Takes things down from the inside out: the battle, then the application that holds it,
        // then the world. The errors come last, so that everything is released before the throw
        // and errors from the shutdown are included.
        EndBattle();
        _application.Dispose();
        World.Dispose();
        if (Errors.Count > 0)
            throw new AggregateException(Errors);
    }

    void CreateCharacter(PlayerMatchMemberArgs member)
    {
        // Input and role are created under the same player ID, which is how messages from that
        // player find their character.
        var input = Get<ManagerControllersPlayerInputs>().CreateInputProcessor(member.ID);
        var role = Get<ManagerControllerRoles>().CreateControllerCharacterRole(member.ID);
        role.SetPlayerInputModel(input);
        // Spreads players along X by their ID, so that they don't stand in each other: player 1 at
        // -8, player 2 at -6. The first team starts at Z -27, the second at 27. Tests rely on
        // these places.
        role.SetCharacter(CreateCharacter(member.Team, new(member.ID * 2 - 10, 0, member.Team == TeamNumber.First ? -27 : 27)));
        // Enabled last, when the role has both its input and its character.
        role.ChangeEnabled(true);
    }

    /// <summary>
    /// Each weapon gets a count of 3, which gives the character its three grenades.
    /// </summary>
    static IInventoryDescription Give(string weapon)
    {
        var description = new InventoryDescription(weapon);
        description.Add(Constants.Components.LEVEL, 1);
        description.Add(Constants.Components.COUNT, 3);
        return description;
    }

    void IServerSenderGlobalData.SendMessageToClient(ushort connectionID)
    {
    }

    void IServerSenderGlobalData.Clear()
    {
    }

    void IErrorHandler.Process(Exception exception) => Errors.Add(exception);

    void IUdpLogger.Info(string message)
    {
    }

    void IUdpLogger.Warning(string message)
    {
    }

    /// <summary>
    /// Errors from the network code are collected like exceptions and so fail the test, while
    /// information and warnings above are dropped.
    /// </summary>
    void IUdpLogger.Error(string message) => Errors.Add(new InvalidOperationException(message));

    void IUdpLogger.Exception(Exception error) => Errors.Add(error);

    void IManagerPeerToMasterLinker.SendToMaster(short id, SMessageBase message) => throw new NotSupportedException();

    void IInitializable.Initialize()
    {
    }

    /// <summary>
    /// Puts the server that is already listening into the application's container, so that the game
    /// code uses the one on the simulated network.
    /// </summary>
    sealed class TestApplication(World world, UDPNetworkServer server) : ManagerApplicationBase(world)
    {
        protected override void AddBindingsInContext() => Container.Given<IUDPServer>(server).AsSelf();
    }
}

/// <summary>Takes the commands that the battle wants to be run on its players' data.</summary>
sealed class PlayerCommands : ISharedLogicsHolder, IManagerSharedLogic
{
    public List<SharedArgsPlayerCommand> Commands { get; } = [];

    /// <summary>
    /// Offers this object as the logic for the Peer context. For other contexts it returns false
    /// and null.
    /// </summary>
    public bool GetSharedLogic(ContextType type, out IManagerSharedLogic? logic)
    {
        logic = type == ContextType.Peer ? this : null;
        return logic is not null;
    }

    /// <summary>
    /// Records the arguments and reports success without running anything. The cast throws if the
    /// battle sends arguments of another type than a player command.
    /// </summary>
    public SlExecutionResult ExecuteCommand(string commandKey, ISharedCommandArgs args)
    {
        Commands.Add((SharedArgsPlayerCommand)args);
        return SlExecutionResult.Done("");
    }

    /// <summary>
    /// The battle is expected to get by with the two methods above; a call to one of the others
    /// throws and so becomes visible.
    /// </summary>
    public bool GetSharedLogic<T>(ContextType type, out T logic) where T : class, IManagerSharedLogic => throw new NotSupportedException();

    public void SetSharedLogic(ContextType type, IManagerSharedLogic logic, bool force) => throw new NotSupportedException();

    public List<IManagerSharedLogic> GetAll() => throw new NotSupportedException();

    public bool GetContext(ContextType type, out ISharedContext context) => throw new NotSupportedException();

    public bool GetContext<T>(ContextType type, out T context) where T : class, ISharedContext => throw new NotSupportedException();

    public void SetContext(ContextType type, ISharedContext context, bool setForce) => throw new NotSupportedException();

    public SlExecutionResult ExecuteCommand<T>(ISharedCommandArgs args) where T : ISharedCommand => throw new NotSupportedException();

    public SlExecutionResult CanExecuteCommand<T>(ISharedCommandArgs args) where T : ISharedCommand => throw new NotSupportedException();
}
