using System.Diagnostics.CodeAnalysis;

namespace MasterServer;

public static class SessionLookup
{
    /// <summary>Finds a player's session on its own connection. A game server's id is no account, so its key counts as unknown.</summary>
    public static bool TryGetPlayerSession(
        this ManagerMasterSessions sessions,
        string sessionKey,
        INetPeer peer,
        [NotNullWhen(true)] out SessionClient? session
    ) => sessions.TryGetSession(sessionKey, peer, out session) && session.SessionType == TypeSession.Player;
}
