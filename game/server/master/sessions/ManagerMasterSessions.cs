using System.Diagnostics.CodeAnalysis;
using Core.StateMachine;
using EngineCore.TaskSystem;

namespace ApplicationSystems;

/// <summary>
/// The sessions of players and game servers. A connection carries at most one session, and an account or game server has at most one.
/// A session that has lost its connection waits 30 seconds for its owner to return.
/// </summary>
public class ManagerMasterSessions(World world, ITaskManagersHolder taskManagersHolder, INetServer netServer, IErrorHandler errorHandler)
    : IInitializable,
        IDisposable
{
    const int NotActiveLiveTime = 30;
    const string CloseReason = "Not active session limit";
    const string ReplacedText = "This account has logged in elsewhere.";
    const string ResetText = "<color=green>Reset player state done! Restart.</color>";

    readonly Dictionary<string, SessionClient> _sessions = [];
    readonly Dictionary<(int Id, TypeSession Type), SessionClient> _ownerSessions = [];
    readonly Dictionary<INetPeer, SessionClient> _peerSessions = [];
    readonly List<string> _oldSessions = [];
    readonly GameEvent<SessionClient> _onCloseSession = new();
    readonly SubscribeAggregator _subscriptions = new();

    public IGameEvent<SessionClient> OnOpenSession { get; } = new GameEvent<SessionClient>();

    /// <summary>Raised while the session can still be found. A handler that throws is reported and stops no other.</summary>
    public IGameEvent<SessionClient> OnCloseSession => _onCloseSession;

    public IGameEvent<SessionClient> OnRecoverySession { get; } = new GameEvent<SessionClient>();

    public void Initialize()
    {
        _subscriptions.ListenEvent(netServer.OnPeerDisconnected, HandlePeerDisconnected);
        var tasks = taskManagersHolder.GetTaskManager(this, TaskPerformingMode.Sequence);
        tasks.AddTask(new DoIEnumeratorTask().SetContent(RemoveOldSessions));
        tasks.Run();
    }

    public void Dispose()
    {
        taskManagersHolder.DisposeTaskManagers(this);
        _subscriptions.Unsubscribe();
    }

    /// <summary>By key alone, for logins and for sending. A request must use the overload that checks its connection.</summary>
    public bool TryGetSession(string sessionId, [NotNullWhen(true)] out SessionClient? client) =>
        _sessions.TryGetValue(sessionId, out client);

    /// <summary>The session of a request: a key counts only on the connection that its session is on.</summary>
    public bool TryGetSession(string sessionId, INetPeer peer, [NotNullWhen(true)] out SessionClient? client)
    {
        client = TryGetSession(peer, out var session) && session.SessionKey == sessionId ? session : null;
        return client is not null;
    }

    public bool TryGetSession(INetPeer peer, [NotNullWhen(true)] out SessionClient? client) => _peerSessions.TryGetValue(peer, out client);

    public bool TryGetSession(int id, TypeSession type, [NotNullWhen(true)] out SessionClient? client) =>
        _ownerSessions.TryGetValue((id, type), out client);

    public IEnumerable<SessionClient> GetActivePlayerSessions() =>
        _sessions.Values.Where(session => session.SessionType == TypeSession.Player);

    public int GetSessionsCount() => _sessions.Count;

    /// <summary>Opens the session on its connection, after closing any with the same owner, key or connection.</summary>
    public void CreateSession(string sessionId, SessionClient client, INetPeer peer)
    {
        CloseSessionOn(peer);
        if (TryGetSession(client.Id, client.SessionType, out var replaced))
        {
            // Without the notice the replaced client would recover its session and throw this one out in turn.
            if (replaced.Peer is { } oldPeer)
                SendReplaced(oldPeer);
            RemoveSession(replaced.SessionKey);
        }
        RemoveSession(sessionId);
        LoggerSession.LogDebug($"CreateSession id:{client.Id} session id:{Secret.Hash(sessionId)}");
        client.SessionKey = sessionId;
        _sessions.Add(sessionId, client);
        _ownerSessions.Add((client.Id, client.SessionType), client);
        SetPeer(client, peer);
        OnOpenSession.Dispatch(this, client);
    }

    /// <summary>Tells a client that another one has its account now. It stays out until its player logs in anew.</summary>
    public static void SendReplaced(INetPeer peer) =>
        peer.Send(NetMasterNetworkMessageTypes.MasterToClientRestartInitiate, new MessageSessionString(ReplacedText));

    /// <summary>Closes the session, if there is one with that key, and its connection.</summary>
    public void RemoveSession(string sessionId)
    {
        if (!TryGetSession(sessionId, out var session))
            return;
        LoggerSession.LogDebug($"RemoveSession:{Secret.Hash(sessionId)} close");
        _onCloseSession.Dispatch(this, session, errorHandler.Process);
        _sessions.Remove(sessionId);
        _ownerSessions.Remove((session.Id, session.SessionType));
        var peer = session.Peer;
        SetPeer(session, null);
        peer?.Disconnect(CloseReason);
    }

    /// <summary>For an orderly shutdown, so that the close handlers can store what the sessions still hold.</summary>
    public void RemoveAllSessions()
    {
        foreach (var key in _sessions.Keys.ToArray())
            RemoveSession(key);
    }

    /// <summary>Moves the session onto another connection. The old one stays open.</summary>
    public void RestoreSession(SessionClient session, INetPeer? actualPeer)
    {
        if (actualPeer is not null && actualPeer != session.Peer)
            CloseSessionOn(actualPeer);
        SetPeer(session, actualPeer);
        OnRecoverySession.Dispatch(this, session);
    }

    /// <summary>Tells the player of this account to restart, and closes the session.</summary>
    public void ForceCloseSession(int id)
    {
        if (!TryGetSession(id, TypeSession.Player, out var session))
            return;
        session.SendToPeer(NetMasterNetworkMessageTypes.MasterToClientRestartInitiate, new MessageSessionString(ResetText));
        RemoveSession(session.SessionKey);
    }

    /// <summary>Frees the connection for another session and leaves it open.</summary>
    void CloseSessionOn(INetPeer peer)
    {
        if (!TryGetSession(peer, out var session))
            return;
        SetPeer(session, null);
        RemoveSession(session.SessionKey);
    }

    void SetPeer(SessionClient session, INetPeer? peer)
    {
        if (session.Peer is not null)
        {
            _peerSessions.Remove(session.Peer);
            session.Peer.IsAdmitted = false;
        }
        if (peer is not null)
        {
            _peerSessions.Add(peer, session);
            peer.IsAdmitted = true;
        }
        session.SetActualPeer(peer, world.GameTime);
    }

    void HandlePeerDisconnected(object sender, INetPeer peer)
    {
        if (!TryGetSession(peer, out var session))
            return;
        LoggerSession.LogDebug($"Session Peer Disconnected: {Secret.Hash(session.SessionKey)}");
        SetPeer(session, null);
    }

    IEnumerator RemoveOldSessions()
    {
        var second = new CoroutineSystemWaitForSeconds(1);
        while (true)
        {
            foreach (var (key, session) in _sessions)
                if (!session.IsConnected() && session.LostConnectTime <= world.GameTime - NotActiveLiveTime)
                    _oldSessions.Add(key);
            _oldSessions.ForEach(RemoveSession);
            _oldSessions.Clear();
            yield return second;
        }
    }
}
