using App.Network;
using Core.EventSystem;
using Engine;
using Game.Battle.Net;
using NotEngineApplication.Network.UDP;
using Snapshot = Game.Match.AggregatorModelsPoolableWrapper<Game.Match.ServerAggregatorManagersNetworkModels>;

namespace Game.Match;

public enum UpdateNetworkMethod
{
    /// <summary>Clients hear of every step.</summary>
    Normal = 0,

    /// <summary>Clients hear of every fifth step.</summary>
    Economic = 1,
}

/// <summary>
/// Brings the state of a battle to its clients: each gets the difference to the newest state that it is known to have.
/// One that has none of the recent states asks for the whole.
/// </summary>
public class ManagerNetworkServerSync(
    ServerAggregatorManagersNetworkModels models,
    IUDPServer server,
    ManagerPlayersBattle managerPlayersBattle,
    IServerSenderGlobalData senderGlobalData,
    Container container,
    GameNetworkConfig netConfig,
    Clock clock
) : IInitializable, IDisposable
{
    const int ECONOMIC_STATE_SKIP_FRAME_PERIOD = 5;

    readonly Dictionary<ushort, ConnectionInfo> _connectionsInfo = [];
    readonly MessageNetworkUShort _messageClientTick = new();
    readonly MessageCompressedGameState _messageCompressedGameState = new() { StateFrom = models, StateTo = models };
    readonly MessageFullGameState _messageSendFullGameState = new() { State = models };
    readonly SNetworkReader _reader = new();
    readonly SNetworkWriter _writer = new(new byte[ushort.MaxValue]);
    readonly GameStateSnapshotPool<ServerAggregatorManagersNetworkModels> _statePool = new(container, models);

    /// <summary>The recent states by tick.</summary>
    readonly Dictionary<ushort, Snapshot> _stateSnapshots = [];

    uint _frameCount;
    Snapshot? _newest;

    /// <summary>What differences travel on.</summary>
    public Channels UpdateGameStateChannel { get; set; } = Channels.UnreliableSequenced;

    public UpdateNetworkMethod UpdateGameStateMethod { get; set; }

    public void Initialize()
    {
        server.RegisterNetworkHandler(NetMsgType.ClientSyncTicks, HandleClientTick);
        server.RegisterNetworkHandler(NetMsgType.ClientRequestGetFullState, HandleRequestFullState);
        server.OnClientDisconnected += Forget;
        managerPlayersBattle.OnPlayerDisconnected.AddSubscription(HandlePlayerDisconnected);
    }

    public void Dispose()
    {
        server.UnregisterNetworkHandler(NetMsgType.ClientSyncTicks, HandleClientTick);
        server.UnregisterNetworkHandler(NetMsgType.ClientRequestGetFullState, HandleRequestFullState);
        server.OnClientDisconnected -= Forget;
        managerPlayersBattle.OnPlayerDisconnected.RemoveSubscription(HandlePlayerDisconnected);
        _stateSnapshots.Clear();
        _connectionsInfo.Clear();
    }

    /// <summary>The last thing of a step but for the count of ticks.</summary>
    public void Execute()
    {
        _frameCount++;
        StoreSnapshot();
        if (UpdateGameStateMethod == UpdateNetworkMethod.Economic && _frameCount % ECONOMIC_STATE_SKIP_FRAME_PERIOD != 0)
            return;
        _messageCompressedGameState.Deltas.Clear();
        foreach (var (connectionID, player) in managerPlayersBattle.ConnectionsIdPlayerMap)
        {
            if (_connectionsInfo.TryGetValue(connectionID, out var info))
                SendState(connectionID, player, info);
            senderGlobalData.SendMessageToClient(connectionID);
        }
        senderGlobalData.Clear();
    }

    public void SendMessageAllClients(byte msgID, Channels channel, SMessageBase message)
    {
        foreach (var (connectionID, _) in managerPlayersBattle.ConnectionsIdPlayerMap)
            server.SendMessageToClientByChannel(msgID, connectionID, channel, message);
    }

    /// <summary>Through the wire's form, so that it holds what a client makes of it.</summary>
    void StoreSnapshot()
    {
        var tick = models.Tick;
        // After a step that failed half-way the same tick comes again. What clients have heard of it stays true.
        if (tick == 0 || _stateSnapshots.ContainsKey(tick))
            return;
        _writer.SeekZero();
        models.Serialize(_writer);
        // The writer moves on to another array when one is too small.
        _reader.ReplaceBuffer(_writer.Buffer, 0, _writer.Position);
        var snapshot = _statePool.GetItem();
        snapshot.Value.Deserialize(_reader);
        _stateSnapshots.Add(tick, snapshot);
        _newest = snapshot;
        if (
            _stateSnapshots.Count > netConfig.DeltaCompressionBufferSize
            && _stateSnapshots.Remove((ushort)(tick - netConfig.DeltaCompressionBufferSize), out var oldest)
        )
            _statePool.DisposeItem(oldest);
    }

    void SendState(ushort connectionID, ModelServerPlayerBattle player, ConnectionInfo info)
    {
        if (info.NeedSendGameFullState && clock.Now - info.TimeLastSendGameFullState > netConfig.MinTimeResendToClientFullGameWorld)
            SendToClientGameFullState(connectionID, info);
        if (!_stateSnapshots.TryGetValue(info.VisibleWorldID, out var known))
            return;
        if (!_newest!.Value.CanDeltaSerialize(known.Value))
        {
            info.NeedSendGameFullState = true;
            return;
        }
        _messageCompressedGameState.PlayerID = player.MatchMember.ID;
        _messageCompressedGameState.StateFrom = known.Value;
        _messageCompressedGameState.StateTo = _newest.Value;
        server.SendMessageToClientByChannel(
            NetMsgType.SyncCompressedGameState,
            connectionID,
            UpdateGameStateChannel,
            _messageCompressedGameState
        );
    }

    void SendToClientGameFullState(ushort connectionID, ConnectionInfo info)
    {
        info.NeedSendGameFullState = false;
        info.TimeLastSendGameFullState = clock.Now;
        if (_newest is null)
        {
            LoggerMatch.LogError($"{nameof(ManagerNetworkServerSync)}. Not found world id: {models.Tick}");
            return;
        }
        _messageSendFullGameState.State = _newest.Value;
        server.SendMessageToClientByChannel(NetMsgType.SyncFullGameState, connectionID, Channels.GameFullState, _messageSendFullGameState);
    }

    void HandleClientTick(NetMessage message)
    {
        _messageClientTick.Deserialize(message.Reader);
        // Nobody has seen the future. A late message never turns a client back.
        if (_messageClientTick.Value > models.Tick)
            return;
        var info = GetInfo(message.ConnectionID);
        info.VisibleWorldID = Math.Max(info.VisibleWorldID, _messageClientTick.Value);
    }

    void HandleRequestFullState(NetMessage message) => GetInfo(message.ConnectionID).NeedSendGameFullState = true;

    void HandlePlayerDisconnected(object sender, GameEventSimpleArg<ModelServerPlayerBattle> args) => Forget(args.value.ConnectionID);

    void Forget(ushort connectionID) => _connectionsInfo.Remove(connectionID);

    ConnectionInfo GetInfo(ushort connectionID)
    {
        if (!_connectionsInfo.TryGetValue(connectionID, out var info))
            _connectionsInfo.Add(connectionID, info = new());
        return info;
    }

    sealed class ConnectionInfo
    {
        /// <summary>The newest state that the client has; 0 until it has any.</summary>
        public ushort VisibleWorldID;

        public double TimeLastSendGameFullState = double.NegativeInfinity;
        public bool NeedSendGameFullState;
    }
}
