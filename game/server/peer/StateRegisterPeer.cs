/*
 * Brings the game server from no connection to working shared logic, then moves on to
 * ReadyToStart. CustomExecute starts the task sequence and polls a flag that the last task sets. A
 * failure goes to HandleFailure, which either repeats the whole sequence after a pause or ends the
 * process. Once the session recovery is initialised near the end, it takes over the handling of
 * lost connections.
 */
using Core.StateMachine;
using EngineCore.TaskSystem;
using MiniFsm;

namespace MasterServer;

/// <summary>Connects to the master, registers and builds the shared logic. It tries again after a time-out or a network error.</summary>
public sealed class StateRegisterPeer(
    LogicControllerPeerSessionRecover sessionRecover,
    Container container,
    ISharedLogicsHolder sharedLogics,
    ISession session,
    IPlayerRequestExecute playerRequests,
    IBatchTransport batchTransport,
    IProcessAggregator processes,
    ManagerApplicationBase application
) : FsmBaseState
{
    const float RetrySeconds = 2;

    /// <summary>One for all attempts, because it keeps listening after a time-out.</summary>
    readonly DoRegisterPeerToMasterTask _registerTask = container.Make<DoRegisterPeerToMasterTask>();
    /// <summary>
    /// Set by the last task, so it becomes true only when every step before it has succeeded.
    /// </summary>
    bool _isReady;

    protected override void CustomEnter()
    {
        _isReady = false;
        LoggerApplication.LogDebug("StateRegisterPeer enter");
    }

    protected override void CustomExit()
    {
        LoggerApplication.LogDebug("StateRegisterPeer exit");
        processes.Uninit();
    }

    protected override IEnumerator CustomExecute()
    {
        Register();
        while (!_isReady)
            yield return null;
        LoggerApplication.LogDebug("register done - ToReadyStart");
        ChangeState(TypePeerState.ReadyToStart);
    }

    /// <summary>
    /// Each step needs the one before: registering needs the connection, and CreateSharedLogic
    /// needs the session key and the loaded context. A retry starts from the connection with newly
    /// made tasks, except for the shared registration task.
    /// </summary>
    void Register() =>
        processes.RunTasks(
            TaskPerformingMode.Sequence,
            [
                container.Make<DoNetClientConnect>(),
                _registerTask,
                container.Make<DoLoadSharedContext>().SetContent(ContextType.Peer, false),
                new DoCallbackTask().SetContent(CreateSharedLogic, "LCAP CreateSharedLogic"),
                new DoCallbackTask().SetContent(sessionRecover.Initialize, "LCAP _sessionRecover.Initialize"),
                new DoCallbackTask().SetContent(() => _isReady = true, "LCAP SetToReadyStartFlag"),
            ],
            HandleFailure
        );

    /// <summary>
    /// Commands of the shared logic go out through the batch transport under the session key that
    /// the registration stored, so this can't run earlier.
    /// </summary>
    void CreateSharedLogic()
    {
        if (!sharedLogics.GetContext<ContextSharedPeer>(ContextType.Peer, out var context))
            throw new InvalidOperationException("The master sent no game-server context.");
        var requestor = new SharedLogicNetRequestor(batchTransport);
        requestor.SetConfig(new(session.SessionKey, new ManagerSharedLogicPeer(context, playerRequests), ContextType.Peer));
        sharedLogics.SetSharedLogic(ContextType.Peer, requestor, false);
    }

    void HandleFailure(Exception failure)
    {
        LoggerApplication.LogException($"RegisterPeerException: {LogText.Failure(failure)}");
        // The sequence hands over the task's exception wrapped in another, so the cause is the
        // inner one. A refused registration also arrives as a time-out and is therefore tried
        // again.
        if (failure.InnerException is TimeoutException or NetworkException)
        {
            // CustomExecute keeps polling during the pause, so the state simply goes on waiting
            // while Register runs again.
            processes.RunThen(new DoWaitForSecondTask().SetContent(RetrySeconds), Register, "LCAP RunConnect");
            return;
        }
        LoggerApplication.LogException("RegisterPeerCritical Exception do AppQuit");
        // Other failures, such as a missing context, would not go away by repeating.
        application.Fail(failure);
    }
}
