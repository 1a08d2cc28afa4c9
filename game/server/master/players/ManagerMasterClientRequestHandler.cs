using System.Globalization;
using System.Net;
using Core.Serialization;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace MasterServer;

/// <summary>Answers what clients ask outside the shared logic: login, registration, state, version, rating and time.</summary>
public sealed class ManagerMasterClientRequestHandler(
    INetServer server,
    ISerializer serializer,
    IDefinitionHolder definitions,
    ManagerMasterAccounts accounts,
    ManagerMasterPlayerStates playerStates,
    ManagerMasterSessions sessions,
    ManagerAsyncDatabase database,
    IBatchTransport batchTransport,
    IProcessAggregator processes,
    IErrorHandler errorHandler,
    Container container,
    World world
) : IInitializable, IDisposable
{
    const double LoginMillisecondsPerFrame = 12;

    /// <summary>
    /// The most characters that a login or registration may have in all its texts. An honest one has a few hundred. Longer ones would fill
    /// the memory while they wait in the queue, and delay everybody else.
    /// </summary>
    const int MaxAccountCharacters = 2000;

    /// <summary>Logins and registrations wait here, because each blocks the loop and thousands come at once after a restart.</summary>
    readonly Dictionary<IPAddress, Queue<(INetPeer Peer, short Code)>> _accountQueues = [];

    /// <summary>Addresses are served in turn, so that one with thousands of requests can't keep the others out.</summary>
    readonly Queue<IPAddress> _addressTurns = new();

    /// <summary>A client that asks again keeps its place, and only its latest request is answered.</summary>
    readonly Dictionary<(INetPeer Peer, short Code), (Action Answer, LogQuota? Records)> _accountRequests = [];
    readonly HashSet<SessionClient> _readingRating = [];
    int _projectVersion;

    public void Initialize()
    {
        _projectVersion = ((DefinitionProject)definitions[DefinitionConst.definitionProject]).projectVersion;
        server.RegisterHandler<MessageAuthentication>(AuthLoginMsg, HandleLogin);
        server.RegisterHandler<MessageRegisterAccount>(
            AuthRegisterMsg,
            (peer, message) =>
                Enqueue(
                    peer,
                    AuthRegisterMsg,
                    message.login.Length + message.password.Length + message.primaryId.Length + message.primaryPass.Length,
                    () => Register(peer, message)
                )
        );
        server.RegisterHandler<MessageSessionBytes>(PlayerStateGetBySessionMsg, HandleClientGetState);
        server.RegisterHandler<GetVersionMessage>(
            GameVersionGet,
            (peer, _) => peer.Send(GameVersionGet, new GetVersionMessage(_projectVersion))
        );
        server.RegisterHandler<MessageSessionString>(ClientGetRating, HandleGetRating);
        server.RegisterHandler<MessageSessionBytes>(ClientGetServerTime, HandleGetServerTime);
        processes.RegisterIEnumerateProcessor(AnswerAccountRequests());
    }

    public void Dispose()
    {
        foreach (
            var code in (short[])
                [AuthLoginMsg, AuthRegisterMsg, PlayerStateGetBySessionMsg, GameVersionGet, ClientGetRating, ClientGetServerTime]
        )
            server.UnregisterHandler(code);
        processes.Uninit();
        CloseAllSessions();
    }

    /// <summary>Before the final save: closing a session stores the requests that its client has not confirmed.</summary>
    public void CloseAllSessions()
    {
        _accountQueues.Clear();
        _addressTurns.Clear();
        _accountRequests.Clear();
        sessions.RemoveAllSessions();
    }

    public void SendGameFound(INetPeer peer) => peer.Send(LadderFoundGameMessage, new EmptyMessage());

    public void SendInviteClientToGame(INetPeer peer, GameInfo gameInfo) =>
        peer.Send(LadderConnectToGameMessage, new MessageBytes(serializer.Serialize(gameInfo)));

    void HandleLogin(INetPeer peer, MessageAuthentication message)
    {
        if (sessions.TryGetSession(peer, out var session))
            session.HasLoadedSinceLastLogin = false;
        Enqueue(peer, AuthLoginMsg, message.login.Length + message.md5Pwd.Length + message.SessionKey.Length, () => Login(peer, message));
    }

    /// <param name="characters">The length of all texts in the request.</param>
    void Enqueue(INetPeer peer, short code, int characters, Action answer)
    {
        if (characters > MaxAccountCharacters)
        {
            LoggerAuth.LogWarning($"Connection {peer.Id} is closed: it sent {characters} characters in message {code}.");
            peer.Disconnect("Too long");
            return;
        }
        if (!_accountRequests.ContainsKey((peer, code)))
            TakePlace(peer, code);
        _accountRequests[(peer, code)] = (answer, LogQuota.Current);
        UpdateAdmission(peer);
    }

    void TakePlace(INetPeer peer, short code)
    {
        if (!_accountQueues.TryGetValue(peer.Address, out var queue))
        {
            _accountQueues.Add(peer.Address, queue = new());
            _addressTurns.Enqueue(peer.Address);
        }
        queue.Enqueue((peer, code));
    }

    /// <summary>Who has no session yet must get one soon, but his time in the queue does not count.</summary>
    void UpdateAdmission(INetPeer peer) =>
        peer.IsAdmitted =
            sessions.TryGetSession(peer, out _)
            || _accountRequests.ContainsKey((peer, AuthLoginMsg))
            || _accountRequests.ContainsKey((peer, AuthRegisterMsg));

    IEnumerator AnswerAccountRequests()
    {
        while (true)
        {
            var budget = new FrameBudget(LoginMillisecondsPerFrame);
            while (!budget.IsSpent && _addressTurns.TryDequeue(out var address))
                if (AnswerNext(_accountQueues[address]))
                    _addressTurns.Enqueue(address);
                else
                    _accountQueues.Remove(address);
            accounts.ReportRefusals();
            yield return null;
        }
    }

    /// <summary>False if nobody waits any more. Clients that have gone don't cost their address its turn.</summary>
    bool AnswerNext(Queue<(INetPeer Peer, short Code)> queue)
    {
        while (queue.TryDequeue(out var request))
        {
            _accountRequests.Remove(request, out var waiting);
            if (!request.Peer.IsConnected)
                continue;
            using (LogQuota.Enter(waiting.Records))
                Answer(request.Peer, waiting.Answer);
            return true;
        }
        return false;
    }

    void Answer(INetPeer peer, Action answer)
    {
        try
        {
            answer();
        }
        catch (Exception exception)
        {
            errorHandler.Process(exception);
        }
        UpdateAdmission(peer);
    }

    void Register(INetPeer peer, MessageRegisterAccount message)
    {
        var account = accounts.RegisterAccount(message.login, message.password, peer.Address);
        message.result = account.Result;
        message.accId = account.Id;
        peer.Send(AuthRegisterMsg, message);
    }

    void Login(INetPeer peer, MessageAuthentication message)
    {
        var account = accounts.LoginAccount(message.login, message.md5Pwd);
        message.result = account.Result;
        if (account.Result == AuthResult.Success)
        {
            if (WasReplaced(peer, account.Id, message.SessionKey))
            {
                ManagerMasterSessions.SendReplaced(peer);
                message.result = AuthResult.Fail;
                // The client keeps this key. With its old one, its player's next attempt would be refused as well.
                message.SessionKey = "";
            }
            else if (EnterSession(peer, account, message.SessionKey) is { } session)
            {
                message.accId = account.Id;
                message.SessionKey = session.SessionKey;
            }
            else
            {
                message.result = AuthResult.Fail;
            }
        }
        peer.Send(AuthLoginMsg, message);
    }

    /// <summary>
    /// Whether another client has logged in to the account while this one had no link. It comes back by itself, and would throw out the player
    /// who is there now.
    /// </summary>
    bool WasReplaced(INetPeer peer, int accountId, string sessionKey) =>
        sessionKey.Length > 0
        && sessions.TryGetSession(accountId, TypeSession.Player, out var session)
        && session.Peer != peer
        && session.SessionKey != sessionKey
        && session.FormerKey != sessionKey;

    /// <summary>Resumes the session of the key if it is this account's, else opens a new one. Null if the state can't be loaded.</summary>
    SessionClient? EnterSession(INetPeer peer, AccountInfo account, string sessionKey)
    {
        // A repeated login can cross the late answer to the first. A client that has gone on with that answer must keep its session.
        if (
            sessions.TryGetSession(account.Id, TypeSession.Player, out var session)
            && (session.SessionKey == sessionKey || (session.Peer == peer && session.HasLoadedSinceLastLogin))
        )
        {
            sessions.RestoreSession(session, peer);
            LoggerAuth.LogDebug($"Recovery session for:{account.Id}");
            return session;
        }

        ModelPlayerStateHolder state;
        try
        {
            state = playerStates.GetModelPlayerState(account.Id);
        }
        catch (ArgumentException exception)
        {
            errorHandler.Process(exception);
            return null;
        }
        LoggerAuth.LogInfo($"login result: Success login: {Secret.Shorten(account.Login)} id:{account.Id}");
        session = new SessionClient(account.Id, Guid.NewGuid().ToString(), peer, TypeSession.Player) { FormerKey = sessionKey };
        var stateCommands = new SharedLogicPlayerStateWrapper(new ManagerSharedLogicClient(state, container), state, world);
        AddContext(session, ContextType.PlayerState, state, stateCommands, ManagerSharedLogicClient.WhiteList);
        var statistic = new ModelPlayerStatistic { isDonator = { Value = true } };
        AddContext(session, ContextType.PlayerStatistic, statistic, new ManagerSharedLogicPlayerStat(statistic), []);
        sessions.CreateSession(session.SessionKey, session, peer);
        return session;
    }

    void AddContext(
        SessionClient session,
        ContextType type,
        ISharedContext context,
        IManagerSharedLogic commands,
        IEnumerable<string> whiteList
    )
    {
        var requestor = new SharedLogicNetRequestor(batchTransport);
        requestor.SetConfig(new(session.SessionKey, commands, type, UseWhiteList: true) { WhiteList = [.. whiteList] });
        session.Holder.SetContext(type, context, false);
        session.Holder.SetSharedLogic(type, requestor, false);
    }

    void HandleClientGetState(INetPeer peer, MessageSessionBytes message)
    {
        if (!sessions.TryGetPlayerSession(message.SessionKey, peer, out var session))
        {
            LoggerAuth.LogWarning($"Send Relogin command to peer: {peer.Id}");
            peer.Send(ClientReloginRequest, new EmptyMessage());
            return;
        }
        LoggerAuth.LogDebug($"HandleClientGetState peerId:{peer.Id} sessionKey:{Secret.Hash(message.SessionKey)}");
        try
        {
            message.value = serializer.Serialize(playerStates.GetPlayerState(session.Id));
            peer.Send(PlayerStateGetBySessionMsg, message);
            LoggerAuth.LogDebug($"HandleClientGetState done:{peer.Id} id:{session.Id}");
        }
        catch (Exception exception)
        {
            LoggerAuth.LogError($"HandleClientGetState exception: {exception.Message} stackTrace:{exception.StackTrace}");
        }
    }

    /// <summary>A session has one query at a time, whose answer also serves the requests that came meanwhile.</summary>
    void HandleGetRating(INetPeer peer, MessageSessionString message)
    {
        if (!sessions.TryGetPlayerSession(message.SessionKey, peer, out var session) || !_readingRating.Add(session))
            return;
        var rating = database.GetRatingTask(session.Id);
        processes.RunThen(rating, Answer, "MMCRH GetRaiting", HandleFailure);

        void Answer()
        {
            _readingRating.Remove(session);
            message.Value = rating.Result.pvpRating.ToString(CultureInfo.InvariantCulture);
            session.SendToPeer(ClientGetRating, message);
        }

        void HandleFailure(Exception failure)
        {
            _readingRating.Remove(session);
            errorHandler.Process(failure);
        }
    }

    void HandleGetServerTime(INetPeer peer, MessageSessionBytes message)
    {
        if (!sessions.TryGetSession(message.SessionKey, peer, out var session))
            return;
        var seconds = (long)(world.Clock.Utc - DateTime.UnixEpoch).TotalSeconds;
        message.value = serializer.Serialize(seconds.ToString(CultureInfo.InvariantCulture));
        session.SendToPeer(ClientGetServerTime, message);
    }
}
