using Core.Serialization;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace MasterServer;

public class PeerRequestHandlerException(string message, Exception innerException) : Exception(message, innerException);

/// <summary>Registers game servers, keeps their list and the pool of match ports, and sends them their matches and members.</summary>
public sealed class ManagerMasterPeerRequestHandler(
    ModelMasterServer model,
    ConfigMaster config,
    INetServer server,
    ISerializer serializer,
    IErrorHandler errorHandler,
    ManagerMasterSessions sessions,
    ManagerMasterPlayerStates playerStates,
    IPlayerRequestExecute playerRequests,
    IBatchTransport batchTransport,
    World world
) : IInitializable, IDisposable
{
    const double MinStartLimitSeconds = 5;
    const double MaxStartLimitSeconds = 40;

    /// <summary>With more at once on one machine, the longest limit would not give each of them its time.</summary>
    const int MaxStartsAtOnce = (int)(MaxStartLimitSeconds / MinStartLimitSeconds);

    readonly SubscribeAggregator _subscriptions = new();

    /// <summary>How long the last start of a match took on each machine, by its address.</summary>
    readonly Dictionary<string, double> _startSeconds = [];

    /// <summary>The last port is taken first.</summary>
    readonly List<int> _freePorts = [.. Enumerable.Range(model.ConfigPortRange.min, model.ConfigPortRange.max - model.ConfigPortRange.min)];

    public void Initialize()
    {
        server.RegisterHandler<MessagePeerRegister>(PeerRegisterToMaster, HandlePeerRegister);
        _subscriptions.ListenEvent(server.OnPeerDisconnected, (_, peer) => LoggerApplication.LogDebug($"Peer disconnect: {peer.Id}"));
        _subscriptions.ListenEvent(sessions.OnCloseSession, HandleCloseSession);
        _subscriptions.ListenEvent(sessions.OnRecoverySession, HandleRecoverySession);
    }

    public void Dispose()
    {
        server.UnregisterHandler(PeerRegisterToMaster);
        _subscriptions.Unsubscribe();
    }

    /// <summary>Gives the match a port and sends it to the game server.</summary>
    public void SendPeerInit(INetPeer peer, GameInfo info)
    {
        if (_freePorts.Count == 0)
            throw new InitPeerException($"No port is free for match {info.MatchID}. Widen the port range in {nameof(ConfigMaster)}.");
        info.port = _freePorts[^1];
        _freePorts.RemoveAt(_freePorts.Count - 1);
        LoggerLadder.LogDebug($"SendPeerInit:{peer.Id} info:{info}");
        peer.Send(PeerInitGame, new MessageBytes(serializer.Serialize(info)));
    }

    /// <summary>Whether the game server's machine has power left to load another arena.</summary>
    public bool CanStart(ModelPeerGame game) => CountStarts(game.Ip) < MaxStartsAtOnce;

    /// <summary>
    /// How long a game server may take to start its match. A slow or busy machine gets more time than others, and so does one that starts
    /// several matches at once. Otherwise each of its game servers would be given up, and nobody would ever play there.
    /// </summary>
    public double GetStartLimit(ModelPeerGame game)
    {
        var alone = Math.Max(2 * _startSeconds.GetValueOrDefault(game.Ip), MinStartLimitSeconds);
        return Math.Min(alone * CountStarts(game.Ip), MaxStartLimitSeconds);
    }

    /// <summary>A start that ran out of time counts too, so that the next one gets twice as long.</summary>
    public void NoteStart(ModelPeerGame game, double seconds) => _startSeconds[game.Ip] = seconds;

    /// <summary>
    /// Forgets a game server that did not start its match in time, and closes its connection. When it comes back, it is told to quit, so
    /// that it does not play the match for nobody and a new process takes its place.
    /// </summary>
    public void GiveUp(ModelPeerGame game) => sessions.RemoveSession(game.SessionKey);

    public void PeerOnNewMatchMember(INetPeer gameServer, int accId, int teamNumber)
    {
        LoggerLadder.LogDebug($"Send to peer:{gameServer.Id} PeerOnNewMatchMember info:{accId} team:{teamNumber}");
        var state = serializer.Serialize(playerStates.GetStateForMatch(accId));
        gameServer.Send(NetMasterNetworkMessageTypes.PeerOnNewMatchMember, new MessageTeamMember(teamNumber, state));
    }

    public void PeerOnNewBotMatchMember(INetPeer gameServer, int teamNumber, DefinitionParamsAi bot)
    {
        LoggerLadder.LogDebug($"Send to peer:{gameServer.Id} PeerOnNewBotMatchMember:{bot.id} team:{teamNumber}");
        gameServer.Send(NetMasterNetworkMessageTypes.PeerOnNewBotMatchMember, new MessageTeamMember(teamNumber, serializer.Serialize(bot)));
    }

    void HandlePeerRegister(INetPeer peer, MessagePeerRegister message)
    {
        if (!Secrets.AreEqual(config.checkPeerLogin, message.login) | !Secrets.AreEqual(config.checkPeerPassword, message.password))
        {
            LoggerPeerRequestHandler.LogWarning(
                $"Connection {peer.Id} from {peer.Address} presented a wrong game-server login or password."
            );
            message.result = PeerMessageResult.Fail;
            message.error = $"Wrong login or password. Those in {nameof(ConfigPeer)} must match the master's {nameof(ConfigMaster)}.";
        }
        else if (sessions.TryGetSession(message.pid, TypeSession.Peer, out var session))
        {
            LoggerPeerRequestHandler.LogDebug($"Recovery peer session pid:{message.pid}  connId:{peer.Id}");
            sessions.RestoreSession(session, peer);
            message.SessionKey = session.SessionKey;
            message.result = PeerMessageResult.Success;
        }
        else if (message.SessionKey.Length == 0)
        {
            RegisterNewPeer(peer, message);
        }
        else
        {
            var reason = $"Not find peer session. Send restart to pid:{message.pid}  connId:{peer.Id}";
            LoggerPeerRequestHandler.LogDebug(reason);
            peer.Send(MasterToClientRestartInitiate, new MessageSessionString(reason) { SessionKey = message.SessionKey });
            return;
        }
        if (message.result == PeerMessageResult.Success)
            peer.KeepPlace();
        peer.Send(PeerRegisterToMaster, message);
    }

    void RegisterNewPeer(INetPeer peer, MessagePeerRegister message)
    {
        LoggerApplication.LogDebug($"peerId:{peer.Id} PeerRegister: {message.peerIp} pid:{message.pid} mark as register.");
        try
        {
            var key = Guid.NewGuid().ToString();
            var session = new SessionClient(message.pid, key, peer, TypeSession.Peer);
            var context = new ContextSharedPeer();
            var executor = new SharedLogicNetExecutor(batchTransport);
            executor.SetConfig(new(key, new ManagerSharedLogicPeer(context, playerRequests), ContextType.Peer));
            session.Holder.SetContext(ContextType.Peer, context, false);
            session.Holder.SetSharedLogic(ContextType.Peer, executor, false);
            sessions.CreateSession(key, session, peer);
            model.Peers.Add(new(key, peer, message.region, context, message.peerIp));
            message.SessionKey = key;
            message.result = PeerMessageResult.Success;
        }
        catch (Exception exception)
        {
            message.result = PeerMessageResult.Fail;
            message.error = $"{exception.Message} {exception.Source}";
            errorHandler.Process(new PeerRequestHandlerException($"HandlerPeerRegister pid:{message.pid} peerId:{peer.Id}", exception));
        }
        LoggerApplication.LogDebug($"Peer register result:{message.result} peersCount:{model.Peers.Count}");
    }

    void HandleCloseSession(object sender, SessionClient session)
    {
        if (FindPeer(session) is not { } game)
            return;
        // If no match came to run, something else may hold the port, such as a game server that hangs. Then it is tried again last.
        if (game.GameInfo.port > 0)
            _freePorts.Insert(game.TmpContext.peerState.Value == TypePeerState.RunGame ? _freePorts.Count : 0, game.GameInfo.port);
        model.Peers.Remove(game);
    }

    void HandleRecoverySession(object sender, SessionClient session)
    {
        if (FindPeer(session) is not { } game || session.Peer is not { } peer)
            return;
        game.NetPeer = peer;
        if (game.IsMatchOver.Value)
            return;
        // A dead link is noticed only after some seconds, and a game server lets in nobody who was not announced. Whoever is announced twice
        // counts as coming from the lobby, and would get his thrown grenades back when he reconnects.
        foreach (var (accId, invitation) in game.Invitations)
            if (!invitation.IsAnnounced && invitation.LeadsBack(world.GameTime))
                AnnounceAgain(peer, accId, invitation.TeamNumber);
    }

    /// <summary>A player whose state can't be read must not keep the whole match from its master.</summary>
    void AnnounceAgain(INetPeer gameServer, int accId, int teamNumber)
    {
        try
        {
            PeerOnNewMatchMember(gameServer, accId, teamNumber);
        }
        catch (Exception exception)
        {
            errorHandler.Process(new PeerRequestHandlerException($"Can't announce account {accId} again.", exception));
        }
    }

    int CountStarts(string ip) => model.Peers.Count(game => game.Ip == ip && game.IsStarting);

    ModelPeerGame? FindPeer(SessionClient session) => model.Peers.Find(game => game.SessionKey == session.SessionKey);
}
