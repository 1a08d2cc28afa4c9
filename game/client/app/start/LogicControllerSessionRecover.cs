using EngineCore.TaskSystem;
using Game.Core.Shared;

namespace Client;

/// <summary>Restores a lost master session without leaving the current screen. It tries for ever, and shows a widget if that takes a while.</summary>
public class LogicControllerSessionRecover(Container container, INetSessionClient sessionClient, ManagerNetworkWidget networkWidget)
    : LogicControllerBase
{
    const float WidgetSeconds = 2.5f;
    static readonly float[] _retrySeconds = [0.5f, 1, 2];

    ITaskManager _attempt = null!;
    ICoroutineProcessor? _retryDelay;
    ICoroutineProcessor? _widgetDelay;
    int _repeatCount;

    /// <summary>The master has ordered a restart, for the reason given. There is no recovery after that.</summary>
    public GameEvent<GameEventSimpleArg<string>> IntentRestartClient { get; } = new();

    /// <summary>No master serves this client's version any more. The attempts go on until the owner ends them.</summary>
    public GameEvent<GameEventArgs> OnOutdated { get; } = new();

    /// <summary>The old session was gone, so the player's state has been loaded anew.</summary>
    public GameEvent<GameEventArgs> OnPlayerDataReplaced { get; } = new();

    protected override void CustomInit()
    {
        SubscribeAggregator.ListenEvent(sessionClient.OnDisconnect, (_, _) => HandleDisconnect());
        sessionClient.RegisterHandler<MessageSessionString>(NetMasterNetworkMessageTypes.MasterToClientRestartInitiate, HandleRestartOrder);
        _attempt = ProcessAggregator!.GetTaskManager(TaskPerformingMode.Sequence, HandleRecoveryException);
        if (!sessionClient.IsConnected)
            HandleDisconnect();
    }

    protected override void CustomUninit()
    {
        sessionClient.UnregisterHandler(NetMasterNetworkMessageTypes.MasterToClientRestartInitiate);
        StopWaiting();
    }

    void HandleDisconnect()
    {
        LoggerSession.LogDebug("OnNetworkDisconnect launch session recovery");
        _repeatCount = 0;
        Delay(ref _widgetDelay, WidgetSeconds, () => networkWidget.Show(this));
        StartAttempt();
    }

    void StartAttempt()
    {
        _attempt.Stop();
        _attempt.AddTask(container.Make<DoRecoverSessionTask>(OnPlayerDataReplaced));
        _attempt.AddTask(new DoCallbackTask().SetContent(HandleRecovered, nameof(HandleRecovered)));
        _attempt.Run();
    }

    void HandleRecovered()
    {
        StopWaiting();
        sessionClient.OnSessionRecovery.Dispatch(this, GameEventArgs.Empty);
    }

    void HandleRecoveryException(Exception exception)
    {
        var failure = new RecoverySessionException($"Recovery attempt:{_repeatCount}", exception);
        LoggerSession.LogWarning($"{failure.Message} {exception.Message}");
        Delay(ref _retryDelay, _retrySeconds[Math.Min(_repeatCount++, _retrySeconds.Length - 1)], StartAttempt);
        if (exception.GetStartTaskException() is ProjectVersionException)
            OnOutdated.Dispatch(this, GameEventArgs.Empty);
    }

    /// <summary>The order also comes when another login has taken the account. Logging in again would throw that one out.</summary>
    void HandleRestartOrder(MessageSessionString message)
    {
        SubscribeAggregator.Unsubscribe();
        _attempt.Stop();
        StopWaiting();
        // The player's click on the notice is a login of its own, which the master would refuse with the old key.
        sessionClient.ResetSession();
        IntentRestartClient.Dispatch(this, new(message.Value));
    }

    void StopWaiting()
    {
        Cancel(ref _retryDelay);
        Cancel(ref _widgetDelay);
        networkWidget.Hide(this);
    }

    void Delay(ref ICoroutineProcessor? delay, float seconds, Action action)
    {
        Cancel(ref delay);
        delay = ProcessAggregator!.RegisterIEnumerateProcessor(Wait());

        IEnumerator Wait()
        {
            yield return new CoroutineSystemWaitForSeconds(seconds);
            action();
        }
    }

    void Cancel(ref ICoroutineProcessor? delay)
    {
        if (delay is not null)
            ProcessAggregator!.UnregisterIEnumerateProcessor(delay);
        delay = null;
    }
}
