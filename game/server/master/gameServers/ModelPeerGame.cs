using EngineCore.NotifierTypes;

namespace MasterServer;

/// <summary>A registered game server, as the master knows it.</summary>
public class ModelPeerGame(string sessionKey, INetPeer netPeer, Regions region, ContextSharedPeer context, string ip)
{
    public string SessionKey { get; } = sessionKey;

    /// <summary>Replaced when the session is recovered.</summary>
    public INetPeer NetPeer { get; set; } = netPeer;

    /// <summary>The match that it runs or will run.</summary>
    public GameInfo GameInfo { get; } = new();

    public Regions Region { get; } = region;

    /// <summary>The state that the game server reports.</summary>
    public ContextSharedPeer TmpContext { get; } = context;

    /// <summary>Where players reach it.</summary>
    public string Ip { get; } = ip;

    /// <summary>A ladder has taken it. Cleared only if no match was sent to it, since a game server runs one match.</summary>
    public bool IsLock { get; set; }

    /// <summary>It has reported the end of its match.</summary>
    public NotifierProperty<bool> IsMatchOver { get; } = new();

    /// <summary>The players who were sent into its match, by account.</summary>
    public Dictionary<int, MatchInvitation> Invitations { get; } = [];

    /// <summary>Whether it would start a match that it were sent now.</summary>
    public bool IsReady => NetPeer.IsConnected && TmpContext.peerState.Value == TypePeerState.ReadyToStart;

    /// <summary>It has been given a match and has not reported yet that it runs.</summary>
    public bool IsStarting => IsLock && GameInfo.MatchID > 0 && TmpContext.peerState.Value == TypePeerState.ReadyToStart;

    public bool IsFreePeer => !IsLock && IsReady;

    public override string ToString() => $"id:{NetPeer.Id}, ip:{Ip}, state:{TmpContext.peerState.Value}, info:{GameInfo}";
}
