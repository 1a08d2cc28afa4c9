using Game.Battle.Net;
using NotEngineApplication.Network.UDP;
using Snapshot = Game.Match.AggregatorModelsPoolableWrapper<Game.Match.ServerAggregatorManagersNetworkModels>;

namespace Game.Match;

public enum UpdateNetworkMethod
{
    /// <summary>A snapshot is sent at every step.</summary>
    Normal = 0,

    /// <summary>A snapshot is sent at every fifth step.</summary>
    Economic = 1,
}

/// <summary>
/// Sends each client a delta snapshot against its baseline, the newest tick that it has acknowledged. A client whose baseline is no longer
/// stored requests a full snapshot.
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

    /// <summary>How many steps an acknowledgement may be later than the quickest recent one, for lost datagrams and jitter.</summary>
    const int MaxStepsOfSilence = 9;

    readonly Dictionary<ushort, ConnectionInfo> _connectionsInfo = [];
    readonly MessageNetworkUShort _messageClientTick = new();
    readonly MessageCompressedGameState _messageCompressedGameState = new() { StateFrom = models, StateTo = models };
    readonly MessageFullGameState _messageSendFullGameState = new() { State = models };
    readonly SNetworkReader _reader = new();
    readonly SNetworkWriter _writer = new(new byte[ushort.MaxValue]);
    readonly GameStateSnapshotPool<ServerAggregatorManagersNetworkModels> _statePool = new(container, models);

    /// <summary>The stored baselines, by tick.</summary>
    readonly Dictionary<ushort, Snapshot> _stateSnapshots = [];

    uint _frameCount;
    Snapshot? _newest;

    /// <summary>The channel that deltas are sent on.</summary>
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

    /// <summary>Stores and sends this step's snapshot. Only the tick counter runs after it.</summary>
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

    /// <summary>
    /// Call it when many steps have run at once. Baselines have left the buffer meanwhile, and their clients would hear nothing until they ask.
    /// </summary>
    public void ReplaceLostBaselines()
    {
        foreach (var info in _connectionsInfo.Values)
            if (info.VisibleWorldID > 0 && !_stateSnapshots.ContainsKey(info.VisibleWorldID))
                (info.NeedSendGameFullState, info.TimeLastSendGameFullState) = (true, double.NegativeInfinity);
    }

    /// <summary>
    /// The battle time of the newest snapshot that the player has acknowledged on his connection, or 0 if there is none. If his
    /// acknowledgements stop, the time goes on, or a cheat could keep the past open for his shots by silence.
    /// </summary>
    public float GetAcknowledgedTime(int playerID) =>
        managerPlayersBattle.TryGetConnectedPlayerByPlayerID(playerID, out var player)
        && _connectionsInfo.TryGetValue(player.ConnectionID, out var info)
            ? netConfig.FixedDeltaTime * Math.Max(info.VisibleWorldID, models.Tick - info.LowestLag - MaxStepsOfSilence)
            : 0;

    public void SendMessageAllClients(byte msgID, Channels channel, SMessageBase message)
    {
        foreach (var (connectionID, _) in managerPlayersBattle.ConnectionsIdPlayerMap)
            server.SendMessageToClientByChannel(msgID, connectionID, channel, message);
    }

    /// <summary>Round-trips the state through serialisation, so the delta baseline is quantised like the client's.</summary>
    void StoreSnapshot()
    {
        var tick = models.Tick;
        // After a failed step the same tick runs again. A baseline that clients may already have must not change.
        if (tick == 0 || _stateSnapshots.ContainsKey(tick))
            return;
        _writer.SeekZero();
        models.Serialize(_writer);
        // The writer may have replaced its buffer with a larger one.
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
        // Acknowledgements of future ticks are invalid, and a late one never moves the baseline back.
        if (_messageClientTick.Value > models.Tick)
            return;
        GetInfo(message.ConnectionID).Acknowledge(_messageClientTick.Value, models.Tick);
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
        /// <summary>0.7 s. The lowest lag is that of the current and the previous period, so it follows a line that becomes slower.</summary>
        const int StepsOfLagPeriod = 21;

        public double TimeLastSendGameFullState = double.NegativeInfinity;
        public bool NeedSendGameFullState;

        int _lag = ushort.MaxValue;
        int _previousLag = ushort.MaxValue;
        ushort _lagPeriodStart;

        /// <summary>The client's delta baseline: its newest acknowledged tick, or 0 if there is none.</summary>
        public ushort VisibleWorldID { get; private set; }

        /// <summary>The steps between a snapshot and its acknowledgement, for the quickest of the last ones.</summary>
        public int LowestLag => Math.Min(_lag, _previousLag);

        public void Acknowledge(ushort tick, ushort now)
        {
            VisibleWorldID = Math.Max(VisibleWorldID, tick);
            if (now - _lagPeriodStart >= StepsOfLagPeriod)
            {
                _previousLag = _lag;
                _lag = ushort.MaxValue;
                _lagPeriodStart = now;
            }
            _lag = Math.Min(_lag, now - tick);
        }
    }
}
