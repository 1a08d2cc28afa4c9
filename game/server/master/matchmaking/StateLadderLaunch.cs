using EngineCore.TaskSystem;
using MiniFsm;

namespace MasterServer;

/// <summary>Takes a free game server and starts a match on it. If that fails, it tries again, on another one.</summary>
public sealed class StateLadderLaunch(
    ModelLadder ladder,
    ModelMasterServer master,
    ManagerMasterLadder ladderMaster,
    ManagerMasterPeerRequestHandler peerHandler,
    IProcessAggregator processes,
    World world
) : FsmBaseState
{
    const double RetrySeconds = 1;

    protected override void CustomEnter()
    {
        LoggerLadder.LogDebug($"StateLaunch{ladder.Region}");
        ladder.ModelPeerGame = null;
    }

    protected override void CustomExit() => processes.Uninit();

    protected override IEnumerator CustomExecute()
    {
        while (ladder.ModelPeerGame is null)
        {
            ladder.ModelPeerGame = master.GetFreePeer(ladder.Region);
            yield return new CoroutineSystemWaitForSeconds(RetrySeconds);
        }
        var peer = ladder.ModelPeerGame;
        // It may have begun to quit meanwhile. A match on one that has gone would never return its port to the pool.
        if (!master.Peers.Contains(peer) || !peer.IsReady)
        {
            peer.IsLock = false;
            ChangeState(LadderStates.Launch);
            yield break;
        }
        LoggerLadder.LogDebug($"Selected peer:{peer.NetPeer.Id} {ladder.Region}");
        var info = peer.GameInfo;
        info.MatchID = ladderMaster.GetNextBattleId();
        info.ip = peer.Ip;
        info.maxPlayers = ladder.Definition.MaxPlayersOfMatch;
        info.mapName = ladder.Definition.GetRotateMap(world.Host.Random);
        info.matchType = ladder.Definition.GetRotateGameMode(world.Host.Random);

        var start = processes.GetTaskManager(TaskPerformingMode.Sequence, HandleStartFailure);
        start.AddTask(new DoInitGameOnPeerTask(peerHandler, world, peer));
        start.Run();
        while (start.CurrentState == TaskManagerState.Working)
            yield return null;
        LoggerLadder.LogDebug($"CreateGame: {info} {ladder.Region}");
        ChangeState(LadderStates.AddPlayersAndBots);
    }

    void HandleStartFailure(Exception failure)
    {
        LoggerPeerRequestHandler.LogException(LogText.Failure(failure.GetBaseException()));
        ChangeState(LadderStates.Launch);
    }
}
