namespace ApplicationSystems;

public enum TypeSession
{
    None = 0,
    Player = 1,
    Peer = 2,
}

/// <summary>The master's record of a logged-in player or a registered game server. It outlives the connection it was made on.</summary>
public class SessionClient(int id, string sessionKey, INetPeer? peer, TypeSession sessionType) : ISession
{
    public TypeSession SessionType { get; } = sessionType;

    /// <summary>A player's account, or a game server's process hash.</summary>
    public int Id { get; } = id;

    public string SessionKey { get; set; } = sessionKey;

    /// <summary>The key that its client presented when it opened the session. It still has only this one if the answer was lost.</summary>
    public string FormerKey { get; init; } = "";

    public SharedLogicsHolder Holder { get; } = new();

    /// <summary>The game time at which the connection was lost.</summary>
    public double LostConnectTime { get; private set; }

    /// <summary>Null while the session has no connection.</summary>
    public INetPeer? Peer { get; private set; } = peer;

    /// <summary>Whether its owner has loaded a context since the latest login arrived on the session's connection.</summary>
    public bool HasLoadedSinceLastLogin { get; set; }

    /// <summary>What sends the master's requests to a player; null for a game server.</summary>
    public SharedLogicNetRequestor? PlayerRequests =>
        Holder.GetSharedLogic<SharedLogicNetRequestor>(ContextType.PlayerState, out var requestor) ? requestor : null;

    public bool IsConnected() => Peer is not null;

    /// <summary>Drops the message if there is no connection.</summary>
    public void SendToPeer(short opCode, SMessageBase message)
    {
        if (Peer is null)
            LoggerSession.LogWarning("Send message attemp to old peer (ping time out)");
        else
            Peer.Send(opCode, message);
    }

    public void Disconnect(string reason) => Peer?.Disconnect(reason);

    internal void SetActualPeer(INetPeer? peer, double now)
    {
        if (peer is null)
            LostConnectTime = now;
        Peer = peer;
    }
}
