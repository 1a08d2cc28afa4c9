using App.Network;
using Core.ErrorHandling;
using Core.EventSystem;
using Core.Serialization;
using EngineCore.Aggregators;
using EngineCore.CoroutineSystem;
using MasterServer;
using Tests.Net;

namespace Tests.Replication;

/// <summary>
/// A battle's server and its clients in one process, joined by a lossy network and stepped by hand. It has state and players; the
/// rules are the test's own.
/// </summary>
public sealed class BattleNetwork : IManagerPeerToMasterLinker, IServerSenderGlobalData
{
    readonly List<BattleClient> _clients = [];
    readonly Dictionary<int, PlayerMatchMemberArgs> _matchMembers = [];
    readonly World _steps = new();

    public BattleNetwork(int seed = 1)
    {
        Rig = new(seed);
        var shortIDs = Server.Get<IShortDefinitionManager>();
        Players = new(this, Rig.Server, NewProcesses(), Config, new JsonSerializer(App.StoredTypes.All), shortIDs, Rig.Clock);
        Ticks = new(Server.Snapshot);
        Sync = new(Server.Snapshot, Rig.Server, Players, this, Server.Container, Config, Rig.Clock);
        Players.Initialize();
        new ManagerServerTimeSynchronization(Rig.Server, Server.Snapshot).Initialize();
        Sync.Initialize();
    }

    public NetworkRig Rig { get; }

    public BattleState<ServerAggregatorManagersNetworkModels> Server { get; } = new();

    public GameNetworkConfig Config { get; } = new();

    public ManagerPlayersBattle Players { get; }

    public ManagerNetworkServerSync Sync { get; }

    public ManagerServerGameTicks Ticks { get; }

    /// <summary>What the battle does in each step, before its state is sent.</summary>
    public Action? Simulate { get; set; }

    /// <summary>The clients that events were sent to, in this order, with null at the end of each step.</summary>
    public List<ushort?> Told { get; } = [];

    public IReadOnlyDictionary<int, PlayerMatchMemberArgs> MatchMembers => _matchMembers;

    public IGameEvent<GameEventSimpleArg<GameInfo>> IntentInitGame => throw new NotSupportedException();

    public IGameEvent<GameEventSimpleArg<MessagePeerRegister>> IntentPeerRegister => throw new NotSupportedException();

    public IGameEvent<PlayerMatchMemberArgs> OnReceivePlayerMatchMember => throw new NotSupportedException();

    public IGameEvent<BotMatchMemberArgs> OnReceiveBotMatchMember { get; } = new GameEvent<BotMatchMemberArgs>();

    public IReadOnlyDictionary<int, BotMatchMemberArgs> BotsMatchMembers { get; } = new Dictionary<int, BotMatchMemberArgs>();

    public IGameEvent<GameEventArgs> OnStartMatch => throw new NotSupportedException();

    public IGameEvent<GameEventSimpleArg<byte>> OnMatchMakingLeftSeconds => throw new NotSupportedException();

    /// <summary>The master says that the player takes part.</summary>
    public void Announce(int playerID)
    {
        ModelPlayerState state = new() { playerId = playerID };
        state.nickName.Value = $"Player {playerID}";
        _matchMembers.Add(playerID, new() { ID = playerID, PlayerState = state });
    }

    /// <summary>A client that connects, identifies itself and then keeps up with the battle, by itself.</summary>
    public BattleClient Join(int playerID)
    {
        var client = new BattleClient(Rig.AddClient(), EngineComponentFixedUpdateTimeProvider.Of(_steps), playerID);
        _clients.Add(client);
        return client;
    }

    public IProcessAggregator NewProcesses()
    {
        var errorHandler = new ErrorHandler();
        errorHandler.OnErrorProcessStarted += (_, args) => Rig.Errors.Add(args.Exception);
        return new ProcessAggregator(
            errorHandler,
            new CoroutineManager { TimeProvider = EngineComponentFixedUpdateTimeProvider.Of(_steps) }
        );
    }

    /// <summary>One step of the server, and a frame of each client.</summary>
    public void Step()
    {
        Rig.Step();
        _steps.Step(World.FixedStep);
        Simulate?.Invoke();
        Sync.Execute();
        Ticks.Execute();
        foreach (var client in _clients)
            client.Frame();
    }

    public void Run(double seconds)
    {
        for (var end = Rig.Clock.Now + seconds; Rig.Clock.Now < end; )
            Step();
    }

    void IServerSenderGlobalData.SendMessageToClient(ushort connectionID) => Told.Add(connectionID);

    void IServerSenderGlobalData.Clear() => Told.Add(null);

    void IManagerPeerToMasterLinker.SendToMaster(short id, SMessageBase message) => throw new NotSupportedException();

    void Engine.IInitializable.Initialize() { }

    void IDisposable.Dispose() { }
}
