using EngineCore.TaskSystem;

namespace MasterServer;

/// <summary>A match could not be started on a game server.</summary>
public class InitPeerException(string message, Exception? innerException = null) : Exception(message, innerException);

/// <summary>
/// Sends a game server its match and waits until it reports that the match runs. One that stands still while it loads loses its link and
/// comes back, but one that has died doesn't, and its players should soon get another.
/// </summary>
public sealed class DoInitGameOnPeerTask(ManagerMasterPeerRequestHandler peerManager, World world, ModelPeerGame peer) : BaseTask
{
    const double MaxSecondsWithoutLink = 10;

    readonly SubscribeAggregator _subscriptions = new();
    TypePeerState? _reportedState;

    protected override IEnumerator Execute()
    {
        peer.IsLock = true;
        var start = world.RealTime;
        try
        {
            peerManager.SendPeerInit(peer.NetPeer, peer.GameInfo);
        }
        catch (InitPeerException)
        {
            // The game server was sent nothing, so it is free for another match.
            peer.IsLock = false;
            throw;
        }
        _subscriptions.ListenEvent(peer.TmpContext.peerState, (_, args) => _reportedState ??= args.Value);
        var deadline = start + peerManager.GetStartLimit(peer);
        var lastLinkTime = world.GameTime;
        var isLost = false;
        while (_reportedState is null && world.RealTime <= deadline && !isLost)
        {
            yield return null;
            // Other game servers of the machine may have begun to load meanwhile.
            deadline = Math.Max(deadline, start + peerManager.GetStartLimit(peer));
            if (peer.NetPeer.IsConnected)
                lastLinkTime = world.GameTime;
            isLost = world.GameTime - lastLinkTime > MaxSecondsWithoutLink;
        }

        // A task that fails is not exited.
        _subscriptions.Unsubscribe();
        if (_reportedState == TypePeerState.RunGame || _reportedState is null && !isLost)
            peerManager.NoteStart(peer, world.RealTime - start);
        var matchId = peer.GameInfo.MatchID;
        if (_reportedState == TypePeerState.RunGame)
        {
            LoggerPeerRequestHandler.LogDebug($"Init match:{matchId} success");
            yield break;
        }
        peerManager.GiveUp(peer);
        throw new InitPeerException(
            _reportedState is { } state ? $"Peer run match:{matchId} result:{SharedCommandPeerChangeState.NameOf(state)}"
            : isLost ? $"Lost link on initPeerGame matchId:{matchId}!"
            : $"Timeout exception on initPeerGame matchId:{matchId}!"
        );
    }

    protected override void Exit()
    {
        base.Exit();
        _subscriptions.Unsubscribe();
    }
}
