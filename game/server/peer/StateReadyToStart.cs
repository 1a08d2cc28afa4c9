/*
 * Reports the game server as free and stays until the master link announces a match. The report
 * and the match arrive independently: CustomExecute only waits for the confirmation, and
 * HandleInitGame makes the change to RunGame.
 */
using MiniFsm;

namespace MasterServer;

/// <summary>Tells the master that this game server is free, and waits for a match.</summary>
public sealed class StateReadyToStart(IManagerPeerToMasterLinker masterLink, ISharedLogicsHolder sharedLogics, ModelPeer model)
    : FsmBaseState
{
    protected override void CustomEnter()
    {
        LoggerApplication.LogDebug("ReadyToStart enter");
        // Subscribed before the report is sent, because the master may answer it with a match
        // straight away.
        SubscribeAggregator.ListenEvent(masterLink.IntentInitGame, HandleInitGame);
    }

    protected override void CustomExit() => LoggerApplication.LogDebug("ReadyToStart exit");

    protected override IEnumerator CustomExecute()
    {
        LoggerApplication.LogDebug("ReadyToStart");
        var report = sharedLogics.ReportState(TypePeerState.ReadyToStart);
        while (report.GetResult() == ExecutionResult.ExecuteInProgress)
            yield return null;
        LoggerApplication.LogDebug($"Confirm sharedCommandPeerChangeState  ReadyToStart:{report.GetResult()}");
    }

    void HandleInitGame(object sender, GameEventSimpleArg<GameInfo> args)
    {
        // Must come before the change of state, since StateRunGame reads the match from the model
        // when it starts.
        model.GameInfo = args.value;
        ChangeState(TypePeerState.RunGame);
    }
}
