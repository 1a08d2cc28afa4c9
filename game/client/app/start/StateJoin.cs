/*
 * Joins the master and hands over to the work state, or enters the join state again after a
 * failure. CustomEnter clears two flags, CustomExecute starts the tasks and polls those flags each
 * frame, and the last task or HandleFailure sets one of them. While a notice or dialog is open
 * neither flag is set, so the loop idles until the player's action changes the state from an event
 * handler. CustomExit ends the tasks and disposes the dialogs.
 */
using EngineCore.TaskSystem;
using MasterServer;
using MiniFsm;

namespace Client;

/// <summary>Runs the start sequence. A failure leads to a silent restart, the update notice, or a dialog whose button restarts it.</summary>
sealed class StateJoin(Container container, IProcessAggregator processes, PlayerContexts contexts, IErrorHandler errorHandler, World world)
    : FsmBaseState
{
    const int AttemptLimit = 4;
    const double RestartSeconds = 2;

    readonly ControllerAggregator _dialogs = new();

    // A successful start does not reset it; only the dialog does.
    int _attemptsCount;
    bool _toWorkIntent;
    bool _restartIntent;

    protected override void CustomEnter()
    {
        _toWorkIntent = false;
        _restartIntent = false;
        // A resumed session resends its requests, which the old commands must not answer.
        contexts.Release();
    }

    protected override IEnumerator CustomExecute()
    {
        // Without a LauncherLink the pattern meets null and does not match, so the start goes on
        // at once. Only a link that reports its servers down holds it back.
        while (world.Find<LauncherLink>() is { AreServersUp: false })
            yield return null;
        processes.RunTasks(
            TaskPerformingMode.Sequence,
            [container.Make<DoJoinMasterTask>(), new DoCallbackTask().SetContent(() => _toWorkIntent = true, "LCAC ToWorkIntent")],
            HandleFailure
        );
        while (!_toWorkIntent && !_restartIntent)
            yield return null;
        if (_restartIntent)
            yield return new CoroutineSystemWaitForSeconds(RestartSeconds);
        // If _toWorkIntent is unset here, _restartIntent ended the loop, so the other branch is
        // the retry after the pause.
        ChangeState(_toWorkIntent ? LogicControllerApplicationClient.States.Work : LogicControllerApplicationClient.States.JoinMaster);
    }

    protected override void CustomExit()
    {
        processes.Uninit();
        _dialogs.Dispose();
    }

    void HandleFailure(Exception failure)
    {
        // The cases below go by this cause, while the error handler at the end gets the whole
        // failure.
        var cause = failure.GetStartTaskException()!;
        var isOfNetwork = cause is TimeoutException or NetworkException;
        LoggerApplication.LogWarning($"The start failed. {cause.Message}");
        if (cause is ProjectVersionException outdated)
        {
            LoggerApplication.LogDebug("Need update client window!");
            var notice = _dialogs.AddInnerController(container.Make<LogicControllerVersionUpdate>(outdated));
            SubscribeAggregator.ListenEvent(notice.IntentRetry, (_, _) => ChangeState(LogicControllerApplicationClient.States.JoinMaster));
            notice.Initialize();
        }
        else if (isOfNetwork && _attemptsCount < AttemptLimit)
        {
            // Four network failures take the count from 0 to 4 with a silent restart each; the
            // fifth fails the test above and opens a dialog.
            _attemptsCount++;
            _restartIntent = true;
        }
        else if (cause is ExceptionErrorTyped typed)
        {
            OpenErrorDialog(typed.error);
        }
        else
        {
            // The count must be read before it is cleared below, or the fifth network failure
            // would show JoinOthers.
            OpenErrorDialog(_attemptsCount >= AttemptLimit ? TypeErrorMessage.JoinTimeoutLimited : TypeErrorMessage.JoinOthers)
                .SetStatus($"In state join: {cause.Message}");
            _attemptsCount = 0;
            // A mistake in a settings file is no crash, and the warning above has said what to do.
            if (!isOfNetwork && cause is not SetupException)
                errorHandler.Process(failure);
        }
    }

    LogicControllerErrorDialog OpenErrorDialog(TypeErrorMessage kind)
    {
        var dialog = _dialogs.AddInnerController(container.Make<LogicControllerErrorDialog>());
        dialog.Open(kind);
        SubscribeAggregator.ListenEvent(dialog.IntentAction, (_, _) => ChangeState(LogicControllerApplicationClient.States.JoinMaster));
        return dialog;
    }
}
