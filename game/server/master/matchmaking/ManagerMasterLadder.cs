namespace MasterServer;

/// <summary>Keeps the matchmaking queue, in which an account stands at most once, and sends players and bots into matches.</summary>
public sealed class ManagerMasterLadder(
    INetServer server,
    ModelMasterServer model,
    ManagerMasterSessions sessions,
    ManagerMasterPeerRequestHandler peerHandler,
    ManagerMasterClientRequestHandler clientHandler,
    ManagerAsyncDatabase database,
    IProcessAggregator processes,
    World world
) : IInitializable, IDisposable
{
    /// <summary>The shortest time between two states of one player that are sent to his match, because a client can join at any rate.</summary>
    const double SecondsBetweenStates = 1;

    const string AlreadyQueued = "You are already standing in queue ladder.";

    /// <summary>The database's own error text can name its host, its user or a file, so it goes only to the log.</summary>
    const string RatingUnavailable = "Matchmaking is not available at the moment. Please try again.";

    readonly SubscribeAggregator _subscriptions = new();

    /// <summary>The joins whose rating is being read, by account. The value is null if the player has left meanwhile.</summary>
    readonly Dictionary<int, PendingJoin?> _pendingJoins = [];
    uint _currentGameId;

    sealed record PendingJoin(INetPeer Peer, MessageLadder Message);

    public void Initialize()
    {
        server.RegisterHandler<MessageLadder>(NetMasterNetworkMessageTypes.LadderJoinRequest, HandleLadderJoin);
        server.RegisterHandler<MessageLadder>(NetMasterNetworkMessageTypes.LadderLeaveRequest, HandleLadderLeave);
        _subscriptions.ListenEvent(server.OnPeerDisconnected, HandleClientDisconnect);
        _subscriptions.ListenEvent(sessions.OnCloseSession, HandleCloseSession);
        _subscriptions.ListenEvent(sessions.OnRecoverySession, HandleRecoverySession);
    }

    public void Dispose()
    {
        server.UnregisterHandler(NetMasterNetworkMessageTypes.LadderJoinRequest);
        server.UnregisterHandler(NetMasterNetworkMessageTypes.LadderLeaveRequest);
        _subscriptions.Unsubscribe();
        processes.Uninit();
    }

    public uint GetNextBattleId() => ++_currentGameId;

    /// <summary>Takes the player out of the queue, announces him to the game server and tells him where the match is.</summary>
    public void InviteClient(ModelPeerGame game, int accId, int teamNumber)
    {
        model.RemovePlayer(accId);
        foreach (var other in model.Peers)
            if (other.Invitations.TryGetValue(accId, out var earlier))
                earlier.Replace(world.GameTime);
        game.Invitations[accId] = new(teamNumber, world.GameTime);
        peerHandler.PeerOnNewMatchMember(game.NetPeer, accId, teamNumber);
        ShowMatch(game, accId);
    }

    public void PeerSendAddBot(ModelPeerGame game, int teamNumber, DefinitionParamsAi bot) =>
        peerHandler.PeerOnNewBotMatchMember(game.NetPeer, teamNumber, bot);

    /// <summary>Sends a player who has left his match a short time ago into it again. Returns false if he needs a new one.</summary>
    bool TrySendBack(int accId)
    {
        var now = world.GameTime;
        foreach (var game in model.Peers)
        {
            if (
                !game.Invitations.TryGetValue(accId, out var invitation)
                || !invitation.LeadsBack(now)
                || !game.NetPeer.IsConnected
                || game.IsMatchOver.Value
            )
                continue;
            LoggerLadder.LogDebug($"Send back to match {game.GameInfo.MatchID}: {accId}");
            if (now - invitation.ReturnTime >= SecondsBetweenStates)
            {
                invitation.ReturnTime = now;
                peerHandler.PeerOnNewMatchMember(game.NetPeer, accId, invitation.TeamNumber);
            }
            ShowMatch(game, accId);
            return true;
        }
        return false;
    }

    void ShowMatch(ModelPeerGame game, int accId)
    {
        if (!sessions.TryGetSession(accId, TypeSession.Player, out var session) || session.Peer is not { } peer)
            return;
        try
        {
            clientHandler.SendGameFound(peer);
            clientHandler.SendInviteClientToGame(peer, game.GameInfo);
        }
        catch (Exception exception)
        {
            LoggerLadder.LogException($"Can't send message to client: {LogText.Failure(exception)}");
        }
    }

    void HandleLadderJoin(INetPeer peer, MessageLadder message)
    {
        LoggerLadder.LogDebug($"HandleLadderJoin peerId:{peer.Id} settings: {message.settings}");
        if (!sessions.TryGetPlayerSession(message.SessionKey, peer, out var session))
        {
            peer.Send(NetMasterNetworkMessageTypes.ClientReloginRequest, new EmptyMessage());
            return;
        }
        var accId = session.Id;
        var isReading = _pendingJoins.TryGetValue(accId, out var pending);
        if (pending is not null || model.LadderQueue.Exists(player => player.AccId == accId))
        {
            Refuse(new(peer, message), AlreadyQueued);
            return;
        }
        _pendingJoins[accId] = new(peer, message);
        if (isReading)
            return;
        var rating = database.GetRatingTask(accId);
        rating.FailsInOutage = true;
        processes.RunThen(
            rating,
            () => AddToLadder(accId, rating.Result.pvpRating),
            "MMLadder addToLadderTask",
            exception => HandleRatingFailure(accId, exception)
        );
    }

    void AddToLadder(int accId, int rating)
    {
        if (!_pendingJoins.Remove(accId, out var join) || join is not { Peer.IsConnected: true })
            return;
        var (peer, message) = join;
        message.settings = nameof(TypePlayers.shooter);
        message.result = TypeLadderResult.Success;
        peer.Send(NetMasterNetworkMessageTypes.LadderJoinRequest, message);
        if (TrySendBack(accId))
            return;
        // No ladder would ever see a player of an unknown region.
        var regions = message.PreferredRegions.FindAll(Enum.IsDefined);
        model.LadderQueue.Add(new(peer, message.settings, accId, rating, regions, world.GameTime));
        LoggerLadder.LogDebug($"Ladder add player in queue {accId} success");
    }

    void HandleRatingFailure(int accId, Exception failure)
    {
        var cause = failure.GetBaseException();
        if (_pendingJoins.Remove(accId, out var join) && join is not null)
            Refuse(join, RatingUnavailable);
        LoggerLadder.LogError($"OnGetRatingException:{cause.Message} : {cause.StackTrace}");
    }

    static void Refuse(PendingJoin join, string error)
    {
        join.Message.result = TypeLadderResult.Fail;
        join.Message.error = error;
        join.Peer.Send(NetMasterNetworkMessageTypes.LadderJoinRequest, join.Message);
    }

    void HandleLadderLeave(INetPeer peer, MessageLadder message)
    {
        if (FindAccount(peer) is { } accId)
        {
            Withdraw(accId);
            LoggerLadder.LogDebug($"Ladder remove player from queue {accId}");
        }
        message.result = TypeLadderResult.Success;
        peer.Send(NetMasterNetworkMessageTypes.LadderLeaveRequest, message);
    }

    void HandleClientDisconnect(object sender, INetPeer peer)
    {
        if (FindAccount(peer) is not { } accId)
            return;
        Withdraw(accId);
        LoggerLadder.LogDebug($"HandleClientDisconnect peerId:{peer.Id}");
    }

    void HandleCloseSession(object sender, SessionClient session)
    {
        if (session.SessionType == TypeSession.Player)
            Withdraw(session.Id);
    }

    /// <summary>The old connection may not have timed out yet. The client joins again by itself on the new one.</summary>
    void HandleRecoverySession(object sender, SessionClient session)
    {
        if (session.SessionType == TypeSession.Player && (session.Peer is not { } peer || FindAccount(peer) != session.Id))
            Withdraw(session.Id);
    }

    int? FindAccount(INetPeer peer)
    {
        foreach (var (accId, join) in _pendingJoins)
            if (join?.Peer == peer)
                return accId;
        return model.LadderQueue.Find(player => player.Peer == peer)?.AccId;
    }

    void Withdraw(int accId)
    {
        model.RemovePlayer(accId);
        if (_pendingJoins.ContainsKey(accId))
            _pendingJoins[accId] = null;
    }
}
