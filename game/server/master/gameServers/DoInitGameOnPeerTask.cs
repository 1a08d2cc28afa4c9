using EngineCore.TaskSystem;

namespace MasterServer;

/// <summary>A match could not be started on a game server.</summary>
public class InitPeerException(string message, Exception? innerException = null) : Exception(message, innerException);

/// <summary>Sends a game server its match and waits until it reports that the match runs.</summary>
public sealed class DoInitGameOnPeerTask(ManagerMasterPeerRequestHandler peerManager, World world, ModelPeerGame peer) : BaseTask
{
    readonly SubscribeAggregator _subscriptions = new();
    TypePeerState? _reportedState;

    protected override IEnumerator Execute()
    {
        peer.IsLock = true;
        var start = world.RealTime;
        var deadline = start + peerManager.GetStartLimit(peer);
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
        while (_reportedState is null && world.RealTime <= deadline)
            yield return null;

        // A task that fails is not exited.
        _subscriptions.Unsubscribe();
        if (_reportedState is null or TypePeerState.RunGame)
            peerManager.NoteStart(peer, world.RealTime - start);
        var matchId = peer.GameInfo.MatchID;
        if (_reportedState == TypePeerState.RunGame)
        {
            LoggerPeerRequestHandler.LogDebug($"Init match:{matchId} success");
            yield break;
        }
        peerManager.GiveUp(peer);
        throw new InitPeerException(
            _reportedState is { } state
                ? $"Peer run match:{matchId} result:{SharedCommandPeerChangeState.NameOf(state)}"
                : $"Timeout exception on initPeerGame matchId:{matchId}!"
        );
    }

    protected override void Exit()
    {
        base.Exit();
        _subscriptions.Unsubscribe();
    }
}
