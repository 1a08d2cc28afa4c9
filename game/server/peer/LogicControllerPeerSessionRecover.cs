/*
 * Runs a fixed sequence of tasks whenever the connection to the master is lost: pause, connect,
 * register, recover the batch transport, announce the recovery. StateRegisterPeer initialises it
 * as one of its last steps, so earlier losses are not handled here. A disconnect or a failed task
 * starts the sequence again from the pause, without a limit on attempts. The restart order is a
 * separate path that quits the process.
 */
using Core.StateMachine;
using EngineCore.TaskSystem;

namespace MasterServer;

/// <summary>Restores the game server's master session after a lost connection, and quits when the master orders it.</summary>
public sealed class LogicControllerPeerSessionRecover(
    Container container,
    INetSessionClient sessionClient,
    IBatchTransport batchTransport,
    World world
) : LogicControllerBase
{
    const float SecondsAfterInterruption = 0.5f;
    const float SecondsAfterFailure = 2;

    /// <summary>
    /// The first task of every run. Both handlers change its content before they run the sequence
    /// again, which sets the length of the next pause.
    /// </summary>
    readonly DoWaitForSecondTask _wait = new();
    ITaskManager _recovery = null!;

    /// <summary>The order may already come during the first registration, before this controller is initialised.</summary>
    public void ListenForRestartOrder() =>
        sessionClient.RegisterHandler<MessageSessionString>(NetMasterNetworkMessageTypes.MasterToClientRestartInitiate, HandleRestartOrder);

    protected override void CustomInit()
    {
        SubscribeAggregator.ListenEvent(sessionClient.OnDisconnect, (_, _) => HandleDisconnect());
        _recovery = ProcessAggregator!.GetTaskManager(TaskPerformingMode.Sequence, HandleFailure);
        // The order matters: the batch transport is recovered only on a registered connection, and
        // listeners hear of the recovery only after that.
        _recovery.AddTasks([
            _wait,
            container.Make<DoNetClientConnect>(),
            container.Make<DoRegisterPeerToMasterTask>(),
            new DoCallbackTask().SetContent(batchTransport.SessionRecovery, "LCSR _batchTransport.SessionRecovery "),
            new DoCallbackTask().SetContent(
                () => sessionClient.OnSessionRecovery.Dispatch(this, GameEventArgs.Empty),
                "LCSR DispatchSessionRecovery"
            ),
            new DoCallbackTask().SetContent(() => world.Host.Console.Info("recovery done"), "Log recovery done!"),
        ]);
        // The link may have dropped in the last steps of the registration.
        if (!sessionClient.IsConnected)
            HandleDisconnect();
    }

    protected override void CustomUninit() => sessionClient.UnregisterHandler(NetMasterNetworkMessageTypes.MasterToClientRestartInitiate);

    void HandleDisconnect()
    {
        LoggerSession.LogDebug("OnNetworkDisconnect launch session recovery");
        // A link lost in the middle of a recovery makes the remaining tasks pointless, so the run
        // is stopped and begins anew after the short pause of 0.5 s.
        if (_recovery.CurrentState == TaskManagerState.Working)
        {
            _recovery.Stop();
            _wait.SetContent(SecondsAfterInterruption);
        }
        _recovery.Run();
    }

    /// <summary>
    /// Reached when a task throws, for example when the connection is refused. The longer pause of
    /// 2 s keeps an absent master from being called in a tight loop.
    /// </summary>
    void HandleFailure(Exception failure)
    {
        LoggerSession.LogWarning($"Recovery attempt: {failure.GetBaseException().Message}");
        _wait.SetContent(SecondsAfterFailure);
        _recovery.Run();
    }

    void HandleRestartOrder(MessageSessionString message)
    {
        LoggerApplication.LogInfo($"Peer. Server shootdown from master: {message.Value}");
        world.Quit();
    }
}
