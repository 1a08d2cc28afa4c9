using System.Diagnostics.CodeAnalysis;
using Core.Serialization;
using Game.Battle.Net;
using MasterServer;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Identifies connections as players, by matching the claimed account against the master's list of match members.</summary>
public class ManagerPlayersBattle(
    IManagerPeerToMasterLinker masterLinker,
    IUDPServer udpServer,
    IProcessAggregator processAggregator,
    GameNetworkConfig networkConfig,
    ISerializer serializer,
    IShortDefinitionManager shortDefinitions,
    Clock clock
) : IInitializable, IDisposable
{
    /// <summary>Seconds a connection has to send its identification. A client loads its map first.</summary>
    const float SecondsToIdentify = 30;

    /// <summary>Seconds between a refusal and the disconnect, so that the answer can be resent if it is lost.</summary>
    const float SecondsToDeliverRefusal = 2;

    /// <summary>The identifications of one connection that are logged. A real client sends no more than these, but anybody can.</summary>
    const int MaxLoggedIdentifications = 3;

    /// <summary>
    /// The most records of connections in each interval, because strangers can connect at any rate. Ten players who join at once cause
    /// fewer.
    /// </summary>
    const int MaxConnectionRecords = 50;
    const double SecondsOfConnectionRecords = 5;

    /// <summary>
    /// The shortest time between two answers that admit one connection. An answer is large and is resent until it is acknowledged. A real
    /// client repeats its request after 10 s.
    /// </summary>
    const double SecondsBetweenAnswers = 5;

    /// <summary>The same for one account over all connections.</summary>
    const double SecondsBetweenAnswersForAccount = 1;

    /// <summary>
    /// Nobody visits the lobby and comes back in less time. New weapons have full magazines, so a modified client could otherwise have
    /// itself sent here again in the middle of a fight instead of reloading.
    /// </summary>
    const double MinSecondsInLobby = 3;

    /// <summary>Every live connection.</summary>
    readonly Dictionary<ushort, PlayerConnection> _connections = [];

    /// <summary>The earliest time of an account's next answer over any connection.</summary>
    readonly Dictionary<int, double> _nextAnswersForAccounts = [];

    readonly MessageGameServerIdentificationResult _messageIdentificationResult = new();
    double _connectionRecordsEnd;
    int _connectionRecords;

    /// <summary>
    /// Live connections whose account has identified itself over a newer one, the latest last. Anybody can claim another player's account,
    /// so each takes its place back as soon as the newer one ends.
    /// </summary>
    readonly List<(ushort ConnectionID, ModelServerPlayerBattle Player)> _replacedConnections = [];

    /// <summary>Says which connections may stay without being a player, such as admitted console senders.</summary>
    public Func<ushort, bool>? MayStayUnidentified { get; set; }

    /// <summary>Raised once per player, at the first identification.</summary>
    public GameEvent<GameEventSimpleArg<ModelServerPlayerBattle>> OnCreatePlayer { get; } = new();

    /// <summary>
    /// Raised before <see cref="OnPlayerConnected"/> if the master has sent the player into the battle again. He comes from the lobby, with
    /// his present state.
    /// </summary>
    public GameEvent<GameEventSimpleArg<ModelServerPlayerBattle>> OnPlayerSentAgain { get; } = new();

    public GameEvent<GameEventSimpleArg<ModelServerPlayerBattle>> OnPlayerConnected { get; } = new();

    /// <summary>Raised while the player still has the id of the ended connection.</summary>
    public GameEvent<GameEventSimpleArg<ModelServerPlayerBattle>> OnPlayerDisconnected { get; } = new();

    /// <summary>All players by account, including disconnected ones.</summary>
    public Dictionary<int, ModelServerPlayerBattle> IdPlayersMap { get; } = [];

    /// <summary>The connected players.</summary>
    public Dictionary<ushort, ModelServerPlayerBattle> ConnectionsIdPlayerMap { get; } = [];

    public void Initialize()
    {
        udpServer.OnClientConnected += HandleClientConnected;
        udpServer.OnClientDisconnected += HandleLostConnect;
        udpServer.RegisterNetworkHandler(NetMsgType.ClientIdentification, HandleClientIdentification);
        LoggerInput.LogInfo($"{nameof(ManagerPlayersBattle)} Initialized");
    }

    public void Dispose()
    {
        udpServer.OnClientConnected -= HandleClientConnected;
        udpServer.OnClientDisconnected -= HandleLostConnect;
        udpServer.UnregisterNetworkHandler(NetMsgType.ClientIdentification, HandleClientIdentification);
        _connections.Clear();
        _replacedConnections.Clear();
        _nextAnswersForAccounts.Clear();
        processAggregator.Uninit();
    }

    public bool TryGetConnectedPlayerByPlayerID(int playerID, [MaybeNullWhen(false)] out ModelServerPlayerBattle player) =>
        IdPlayersMap.TryGetValue(playerID, out player) && player.ExistConnectionID;

    void HandleClientConnected(ushort connectionID)
    {
        var connection = new PlayerConnection();
        if (_connections.TryAdd(connectionID, connection))
        {
            if (MayRecordConnection())
                LoggerMatch.LogInfo($"HandleClientConnected. Add connected client. Connection id: {connectionID}. ");
            connection.Deadline = processAggregator.RegisterIEnumerateProcessor(AwaitIdentification(connectionID));
        }
        else
            LoggerMatch.LogError($"HandleClientConnected. Already exist connection with id: {connectionID}. ");
    }

    void HandleLostConnect(ushort connectionID)
    {
        if (!_connections.TryGetValue(connectionID, out var connection))
        {
            LoggerMatch.LogError($"HandleLostConnect. Not found client with CONNECTION id: {connectionID}.");
            return;
        }
        connection.Identification?.Stop();
        EndWait(connectionID);
        _connections.Remove(connectionID);
        var who = "";
        if (ConnectionsIdPlayerMap.TryGetValue(connectionID, out var player))
        {
            who =
                $"Player id: {player.MatchMember.ID}, name: {player.MatchMember.PlayerState.nickName.Value}, "
                + $"reason: {udpServer.GetDisconnectReason(connectionID)}";
            Disconnect(player);
        }
        if (player is not null || MayRecordConnection())
            LoggerMatch.LogInfo($"HandleLostConnect. Connection id: {connectionID}. {who}");
        if (player is not null)
            ReturnReplacedConnection(player);
    }

    void HandleClientIdentification(NetMessage message)
    {
        var connectionID = message.ConnectionID;
        var playerID = message.ReadMessage<MessageIdentification>().PlayerID;
        if (!_connections.TryGetValue(connectionID, out var connection))
        {
            LoggerMatch.LogError($"HandleClientIdentificate. Not found connection with id: {connectionID}.");
            return;
        }
        connection.Identification?.Stop();
        if (connection.LoggedIdentifications < MaxLoggedIdentifications && MayRecordConnection())
        {
            connection.LoggedIdentifications++;
            LoggerMatch.LogInfo($"ReceiveIdentificate. Receive identificate. Connection id: {connectionID}. Player id: {playerID}");
            if (connection.Identification is not null)
                LoggerInput.LogDebug($"Stop client identificate. PlayerID: {playerID}, ConnectionID: {connectionID}");
            LoggerMatch.LogInfo($"ReceiveIdentificate. Start identificate. Connection id: {connectionID}. Player id: {playerID}");
        }
        connection.Identification = processAggregator.RegisterIEnumerateProcessor(Identify(connectionID, playerID));
    }

    /// <summary>Waits for the master to announce the player, which may happen after the client has connected.</summary>
    IEnumerator Identify(ushort connectionID, int playerID)
    {
        var timer = networkConfig.TimeoutServerIdentification;
        PlayerMatchMemberArgs? member;
        while (!masterLinker.MatchMembers.TryGetValue(playerID, out member))
        {
            timer -= processAggregator.DeltaTime;
            yield return null;
            if (timer >= 0)
                continue;
            _messageIdentificationResult.Success = false;
            udpServer.SendMessageToClientByChannel(
                NetMsgType.IdentificationResult,
                connectionID,
                Channels.Reliable,
                _messageIdentificationResult
            );
            if (MayRecordConnection())
                LoggerMatch.LogWarning(
                    $"Failed indentificate client. Connection id: {connectionID}, Player id: {playerID}, reason: Timeout"
                );
            yield return new CoroutineSystemWaitForSeconds(SecondsToDeliverRefusal);
            DropIfUnidentified(connectionID);
            yield break;
        }

        var connection = _connections[connectionID];
        while (clock.Now < Math.Max(connection.NextAnswer, _nextAnswersForAccounts.GetValueOrDefault(playerID)))
            yield return null;
        connection.NextAnswer = clock.Now + SecondsBetweenAnswers;
        _nextAnswersForAccounts[playerID] = clock.Now + SecondsBetweenAnswersForAccount;
        EndWait(connectionID);

        // The connection may belong to another account, and the account may have another connection.
        if (ConnectionsIdPlayerMap.TryGetValue(connectionID, out var former))
            Disconnect(former);
        if (TryGetConnectedPlayerByPlayerID(playerID, out var elsewhere))
            Replace(elsewhere);

        var isNewPlayer = !IdPlayersMap.TryGetValue(playerID, out var player);
        player ??= IdPlayersMap[playerID] = new(member);
        // Who was connected until now has just been disconnected above.
        var isSentAgain = player.MatchMember != member && clock.Now - player.DisconnectTime >= MinSecondsInLobby;
        player.MatchMember = member;
        Connect(player, connectionID);

        _messageIdentificationResult.Success = true;
        _messageIdentificationResult.PlayerState = serializer.Serialize(member.PlayerState);
        _messageIdentificationResult.DefinitionShortMap.Clear();
        foreach (var (definitionID, shortID) in shortDefinitions.StringIDToShortIDMap)
            _messageIdentificationResult.DefinitionShortMap.Add(definitionID, shortID);
        udpServer.SendMessageToClientByChannel(
            NetMsgType.IdentificationResult,
            connectionID,
            Channels.SystemsMessages,
            _messageIdentificationResult
        );
        LoggerMatch.LogInfo(
            $"Complete indentificate client. Connection id: {connectionID}, Player id: {playerID}, isNewPlayer: {isNewPlayer}"
        );

        if (isNewPlayer)
            OnCreatePlayer.Dispatch(this, new(player));
        if (isSentAgain)
            OnPlayerSentAgain.Dispatch(this, new(player));
        OnPlayerConnected.Dispatch(this, new(player));
        if (former is not null && former != player)
            ReturnReplacedConnection(former);
    }

    IEnumerator AwaitIdentification(ushort connectionID)
    {
        yield return new CoroutineSystemWaitForSeconds(SecondsToIdentify);
        // An identification in progress may finish, but repeating it must not keep the connection open for ever.
        if (_connections[connectionID].Identification is not null)
            yield return new CoroutineSystemWaitForSeconds(networkConfig.TimeoutServerIdentification + SecondsToDeliverRefusal);
        DropIfUnidentified(connectionID);
    }

    /// <summary>If the replaced connection was the real player's, his client then reconnects and takes his place back.</summary>
    IEnumerator EndReplacedConnection(ushort connectionID)
    {
        yield return new CoroutineSystemWaitForSeconds(SecondsToIdentify);
        udpServer.DisconnectClient(connectionID);
    }

    /// <summary>Called when the connection has become a player or has ended.</summary>
    void EndWait(ushort connectionID)
    {
        _connections[connectionID].Deadline?.Stop();
        _replacedConnections.RemoveAll(replaced => replaced.ConnectionID == connectionID);
    }

    bool MayRecordConnection()
    {
        if (clock.Now >= _connectionRecordsEnd)
        {
            _connectionRecordsEnd = clock.Now + SecondsOfConnectionRecords;
            _connectionRecords = 0;
        }
        return _connectionRecords++ < MaxConnectionRecords;
    }

    void DropIfUnidentified(ushort connectionID)
    {
        if (!ConnectionsIdPlayerMap.ContainsKey(connectionID) && MayStayUnidentified?.Invoke(connectionID) != true)
            udpServer.DisconnectClient(connectionID);
    }

    void Replace(ModelServerPlayerBattle player)
    {
        var connectionID = player.ConnectionID;
        Disconnect(player);
        _replacedConnections.Add((connectionID, player));
        _connections[connectionID].Deadline = processAggregator.RegisterIEnumerateProcessor(EndReplacedConnection(connectionID));
    }

    void ReturnReplacedConnection(ModelServerPlayerBattle player)
    {
        var index = _replacedConnections.FindLastIndex(replaced => replaced.Player == player);
        if (index < 0)
            return;
        var connectionID = _replacedConnections[index].ConnectionID;
        EndWait(connectionID);
        Connect(player, connectionID);
        LoggerMatch.LogInfo($"Connection id: {connectionID} takes its place back. Player id: {player.MatchMember.ID}");
        OnPlayerConnected.Dispatch(this, new(player));
    }

    void Connect(ModelServerPlayerBattle player, ushort connectionID)
    {
        player.ConnectionID = connectionID;
        ConnectionsIdPlayerMap[connectionID] = player;
    }

    void Disconnect(ModelServerPlayerBattle player)
    {
        ConnectionsIdPlayerMap.Remove(player.ConnectionID);
        try
        {
            OnPlayerDisconnected.Dispatch(this, new(player));
        }
        finally
        {
            player.ExistConnectionID = false;
            player.DisconnectTime = clock.Now;
        }
    }

    sealed class PlayerConnection
    {
        /// <summary>The identification that the client last asked for.</summary>
        public ICoroutineProcessor? Identification;

        /// <summary>Ends the connection if it has not become a player in time.</summary>
        public ICoroutineProcessor? Deadline;

        /// <summary>The earliest time of the next answer that admits the client.</summary>
        public double NextAnswer;

        public int LoggedIdentifications;
    }
}
