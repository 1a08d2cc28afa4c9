/*
 * Runs one bot as a state machine: JoinMaster connects and loads the contexts, Test sends commands
 * and ends with a disconnect, and Reconnect restores the session and leads back to Test. The
 * states are coroutines that hand their network work to Perform, which runs one task and leaves
 * its outcome in _failure. ApplicationTestsInitializer reads the counters and IsTesting for its
 * summary.
 */
using EngineCore.TaskSystem;
using Game.Core.Shared;
using MasterServer;
using MiniFsm;

namespace Client;

/// <summary>A bot that joins the master and then, for ever, sends a series of commands, drops its link and recovers its session.</summary>
public class LogicControllerAppBotFullTest(
    Container container,
    INetSessionClient sessionClient,
    IManagerSharedLogicClient sharedLogic,
    IErrorHandler errorHandler,
    World world
) : AbstractLogicControllerApplication(container)
{
    const int AttemptLimit = 4;
    const double RetrySeconds = 2;

    Fsm _fsm = null!;
    ITaskManager _tasks = null!;
    /// <summary>
    /// Outcome of the latest Perform, where null means success. The task manager's callback sets
    /// it, and it must be read before the next Perform clears it.
    /// </summary>
    Exception? _failure;

    public enum States
    {
        JoinMaster = 0,
        Test = 1,
        Reconnect = 2,
    }

    public bool IsTesting => _fsm.CurrentStateName == nameof(States.Test) && sessionClient.IsConnected;
    public int CommandCount { get; private set; }
    public int RecoveryCount { get; private set; }

    protected override void CustomInit()
    {
        _tasks = ProcessAggregator!.GetTaskManager(TaskPerformingMode.Sequence, failure => _failure = failure);
        _fsm = ProcessAggregator.GetFsm();
        _fsm.RegisterState(States.JoinMaster, _ => Join());
        // The listener lives only as long as Test does, so a disconnect during a join or a
        // reconnect does not launch Reconnect.
        _fsm.RegisterState(States.Test, _ => Test(), ListenForDisconnect, SubscribeAggregator.Unsubscribe);
        _fsm.RegisterState(States.Reconnect, _ => Reconnect());
        _fsm.Launch(States.JoinMaster);
    }

    protected override void CustomUninit() => sessionClient.Disconnect();

    IEnumerator Join()
    {
        // Link and time-out failures at attempts 0 to 3 are retried after 2 seconds each; the
        // fifth in a row, at attempts 4, is reported and the state starts over with a new count.
        for (var attempts = 0; ; attempts++)
        {
            yield return Perform<DoBotJoinTask>();
            if (_failure is null)
                break;
            var cause = _failure.GetStartTaskException();
            // The routine ends without launching a state, so after a version mismatch this bot
            // stays in JoinMaster and makes no more attempts.
            if (cause is ProjectVersionException)
            {
                LoggerApplication.LogDebug("Need update client window!");
                errorHandler.Process(cause);
                yield break;
            }
            if (cause is not (TimeoutException or NetworkException) || attempts == AttemptLimit)
            {
                errorHandler.Process(_failure);
                _fsm.LaunchState(States.JoinMaster);
                yield break;
            }
            yield return new CoroutineSystemWaitForSeconds(RetrySeconds);
        }
        _fsm.LaunchState(States.Test);
    }

    void ListenForDisconnect() =>
        SubscribeAggregator.ListenEvent(
            sessionClient.OnDisconnect,
            (_, _) =>
            {
                LoggerNetworkWeb.LogDebug("HandleDisconnect");
                _fsm.LaunchState(States.Reconnect);
            }
        );

    IEnumerator Test()
    {
        var random = world.Host.Random;
        // The link may have dropped between the last step of the previous state and this one.
        for (var i = 0; i < random.Int(3, 50) && sessionClient.IsConnected; i++)
        {
            yield return new CoroutineSystemWaitForSeconds(random.Float(0.5f, 2));
            var args = new SharedArgsSimpleString { value = $"HardTester: {i}" };
            LoggerSharedLogic.LogDebug($"Execute cmd: {args.value}");
            sharedLogic.ExecuteCommand<CmdClientChangeNickName>(args);
            CommandCount++;
        }
        // A live link is dropped on purpose, and its OnDisconnect event leads to Reconnect through
        // the listener. A link that is already down may have sent its event before the listener
        // was there, so the state is changed directly.
        if (sessionClient.IsConnected)
            sessionClient.Disconnect();
        else
            _fsm.LaunchState(States.Reconnect);
    }

    /// <summary>
    /// Unlike Join, it has no limit: each failure is reported and followed by another try after 2
    /// seconds.
    /// </summary>
    IEnumerator Reconnect()
    {
        while (true)
        {
            yield return Perform<DoBotReconnectTask>();
            if (_failure is null)
                break;
            errorHandler.Process(_failure);
            yield return new CoroutineSystemWaitForSeconds(RetrySeconds);
        }
        RecoveryCount++;
        _fsm.LaunchState(States.Test);
    }

    IEnumerator Perform<TTask>()
        where TTask : BaseTask
    {
        _failure = null;
        _tasks.AddTask(Container.Make<TTask>());
        _tasks.Run();
        while (_tasks.CurrentState == TaskManagerState.Working)
            yield return null;
    }

    sealed class DoBotJoinTask(Container container, PlayerContexts contexts) : StepsTask
    {
        protected override IEnumerable<BaseTask> GetSteps()
        {
            // An iterator's body runs only when steps are requested, so old contexts are released
            // as the task starts, ahead of connecting, and not when the task is made.
            contexts.Release();
            yield return container.Make<DoNetClientConnect>();
            yield return container.Make<DoCheckGameVersion>();
            yield return container.Resolve<DoAuthenticationBaseTask>();
            foreach (var step in contexts.GetBotLoadSteps())
                yield return step;
        }
    }

    sealed class DoBotReconnectTask(
        Container container,
        PlayerContexts contexts,
        IBatchTransport batchTransport,
        INetSessionClient sessionClient
    ) : StepsTask
    {
        protected override IEnumerable<BaseTask> GetSteps()
        {
            yield return container.Make<DoNetClientConnect>();
            yield return container.Resolve<DoAuthenticationBaseTask>();
            // Contexts that belong to the current session are kept and others are loaded again, so
            // the question comes after authentication.
            if (!contexts.AreOfCurrentSession)
                foreach (var step in contexts.GetBotLoadSteps())
                    yield return step;
            // These calls run when a step after the last one is requested, so the connection and
            // the contexts come first.
            batchTransport.SessionRecovery();
            sessionClient.OnSessionRecovery.Dispatch(this, GameEventArgs.Empty);
        }
    }
}
