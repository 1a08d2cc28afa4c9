/*
 * Offers a guest to bind his progress to a platform sign-in and carries the binding through. The
 * offer comes from the popup queue, or InitiateLogin is called directly; both run the login task
 * and then HandleLogin. That starts CheckLogin, which asks the master about the login and then
 * binds it, lets the player choose between two accounts, or restarts. The account settings hold
 * the shared state: the stored login, the offer's schedule and a flag that a binding is in
 * progress. Changes to them are followed by ApplySettings at the end of each path.
 */
using Client;
using Core.Logging;
using EngineCore.TaskSystem;
using Game.Core.Shared;

namespace Game.Client;

/// <summary>Ties a guest's progress to his platform sign-in, and lets him choose when that sign-in already has an account.</summary>
public class LogicControllerAccountBinding(
    ManagerSettings managerSettings,
    IManagerSharedLogicClient sharedLogic,
    GUIManager guiManager,
    ManagerLocalization localization,
    INetSessionClient sessionClient,
    IModelPlayerState player,
    ManagerInventory inventory,
    DoPlatformLoginTask loginTask,
    IModelPopupsSession popupsSession,
    IAnalyticsManager analytics,
    World world
) : LogicControllerBase, IPopupShowIntent
{
    /// <summary>
    /// The comparison is strict, so the first offer needs at least three matches.
    /// </summary>
    const int MatchesBeforeOffer = 2;
    /// <summary>
    /// Caps the refusals counted, and with them the pause: at 6 the offer returns after seven full
    /// days.
    /// </summary>
    const int MaxLateCounter = 6;
    const double RestartDelaySeconds = 1;

    readonly OwnedDialog<GuiControllerAcceptDialog> _notice = new();
    readonly OwnedDialog<GuiControllerProgressConflictDialog> _conflict = new();
    readonly OwnedDialog<GuiControllerConfirmDialog> _offer = new();
    ITaskManager _loginTasks = null!;

    enum TypeChange
    {
        /// <summary>
        /// Stands for no answer yet; ResolveConflict waits as long as the choice has this value.
        /// </summary>
        None = 0,
        Close = 1,
        First = 2,
        Second = 3,
    }

    public TypePopup Type => TypePopup.BindingAccount;

    PrefsModelAccount Account => managerSettings.Settings.Account;

    /// <summary>
    /// Runs as long as the offer is open, so the popup queue can wait for it. The loop ends when an
    /// answer or WithdrawOffer closes the dialog. The time of showing is noted first, because the
    /// next offer is counted from it.
    /// </summary>
    public IEnumerator Show()
    {
        Account.WasShownAtLeastOnce = true;
        Account.lastShow = world.Clock.Local;
        Report(Constants.Analytics.AccountBindingShowWindow);

        var offer = _offer.Open(guiManager, GUIMap.ViewAccountBinding, ShowDialogOptions.DefaultLoadingOption);
        offer.SetHeadLine(localization.GetTranslate("key_bind_title"));
        offer.SetMainText(localization.GetTranslate("key_bind_message"));
        _offer.Subscriptions.ListenEvent(offer.IntentSelectYes, (_, _) => HandleAnswer(true));
        _offer.Subscriptions.ListenEvent(offer.IntentSelectNo, (_, _) => HandleAnswer(false));
        while (_offer.Current is not null)
            yield return null;
    }

    /// <summary>Takes the offer out of the popup queue and off the screen. A binding that has begun goes on.</summary>
    public void WithdrawOffer()
    {
        popupsSession.PopUp.Intents.Remove(this);
        _offer.Close();
    }

    /// <summary>Does nothing while a sign-in is running.</summary>
    /// <param name="initiator">Where the player asked for it, for the analytics.</param>
    public void InitiateLogin(string initiator)
    {
        // A second request would queue another sign-in behind the running one.
        if (_loginTasks.CurrentState == TaskManagerState.Working)
            return;
        Report(Constants.Analytics.AccountBindingInitiate, ("initiator", initiator));
        _loginTasks.AddTask(loginTask.SetSilentlyMode(false));
        // The tasks run in sequence, so HandleLogin finds the finished result in loginTask.
        _loginTasks.AddTask(new DoCallbackTask().SetContent(HandleLogin, "LoginHandler"));
        _loginTasks.Run();
    }

    public void AcceptClose() => _notice.Close();

    protected override void CustomInit()
    {
        LoggerAuth.LogDebug("LogicControllerAccountBinding INIT");
        _loginTasks = ProcessAggregator!.GetTaskManager(TaskPerformingMode.Sequence);
        if (CheckNeedPopupShow())
            popupsSession.PopUp.Intents.Add(this);
    }

    protected override void CustomUninit()
    {
        AcceptClose();
        _conflict.Close();
        WithdrawOffer();
    }

    static IEnumerator WaitForMaster(SlExecutionResult result)
    {
        while (result.GetResult() == ExecutionResult.ExecuteInProgress)
            yield return null;
    }

    /// <summary>
    /// Decides whether to queue the offer: sign-in must be available and no login stored. Before
    /// the first showing the match count decides, afterwards the days since the last one. Days
    /// counts whole days and must exceed the counter: with a counter of 1, a gap of 1 day 23 hours
    /// gives 1 and is too short, while 2 days are enough.
    /// </summary>
    bool CheckNeedPopupShow() =>
        loginTask.IsAvailable
        && string.IsNullOrEmpty(Account.LoggedInUserId.Value)
        && (
            Account.WasShownAtLeastOnce
                ? (world.Clock.Local - Account.lastShow).Days > Account.lateCounter
                : player.PlayerState.statistic.matchCount > MatchesBeforeOffer
        );

    /// <summary>
    /// A refusal raises the counter within 1 to 6, so 0 becomes 1 and 6 stays 6. Accepting leaves
    /// it unchanged and starts the sign-in.
    /// </summary>
    void HandleAnswer(bool isAccepted)
    {
        _offer.Close();
        if (isAccepted)
            InitiateLogin("popUp");
        else
            Account.lateCounter = Math.Clamp(Account.lateCounter + 1, 1, MaxLateCounter);
        managerSettings.ApplySettings();
    }

    /// <summary>
    /// Continues after the sign-in. Without success the stored login is emptied, which makes the
    /// player a guest again, and the application restarts. With success the binding is flagged as
    /// in progress, a nickname that is still the default is replaced by the platform's display
    /// name, and CheckLogin goes on as a process of its own, since it waits over several frames.
    /// </summary>
    void HandleLogin()
    {
        if (loginTask.Result != LoginResult.Success)
        {
            SetLogin("", "Guest");
            managerSettings.ApplySettings();
            RestartApplication();
            return;
        }
        SetBindingInProgress(true);
        if (player.PlayerState.nickName.Value == ModelPlayerState.DefaultNickName)
            sharedLogic.ExecuteCommand<CmdClientChangeNickName>(new SharedArgsSimpleString(loginTask.DisplayName));
        ProcessAggregator!.RegisterIEnumerateProcessor(CheckLogin(new(loginTask.UserId, UtilsApp.CreateMD5(loginTask.UserId))));
    }

    /// <summary>
    /// Asks the master what it knows of the login and acts on the status. Paths that break out of
    /// the switch share the EndBinding at the bottom; those that leave with yield break deal with
    /// the flag themselves.
    /// </summary>
    IEnumerator CheckLogin(SharedArgsAccount login)
    {
        var answer = sharedLogic.ExecuteCommand<CmdClientCheckPrimaryId>(login);
        yield return WaitForMaster(answer);
        // An empty answer counts as no result and ends in the failure notice.
        var check = string.IsNullOrEmpty(answer.SyncResultData) ? null : CmdClientCheckPrimaryId.GetResult(answer.SyncResultData);
        switch (check?.status)
        {
            case null:
                ShowNotice(isSuccess: false);
                break;
            case TypeBindingStatus.LoginFree:
                LoggerAuth.LogDebug("PrimaryFree");
                yield return Bind(login);
                break;
            case TypeBindingStatus.LoginNotFree:
                LoggerAuth.LogDebug("PrimaryNotFree");
                yield return ResolveConflict(login, check);
                // Leaves without the shared EndBinding, because closing the conflict dialog must
                // keep the flag set.
                yield break;
            case TypeBindingStatus.LoginAlreadyBinding:
                LoggerAuth.LogDebug("PrimaryAllreadyBinding");
                // The master already has this binding, so only the local login is brought up to
                // date and no command is sent.
                SetLogin(login.hybridElemId, loginTask.DisplayName);
                break;
            case TypeBindingStatus.AccountLoginTypeExist:
                LoggerAuth.LogDebug("Create new account and restart!");
                // Clears and applies the flag before the restart, so that the reloaded application
                // does not find a binding in progress.
                EndBinding();
                RestartApplication();
                yield break;
            default:
                LoggerAuth.LogDebug("None");
                break;
        }
        EndBinding();
    }

    /// <summary>
    /// Lets the player pick an account and carries out the pick. The handlers only record the
    /// choice; the loop looks at it once a frame, and the work starts after the dialog is closed.
    /// </summary>
    IEnumerator ResolveConflict(SharedArgsAccount login, CheckResult other)
    {
        var choice = TypeChange.None;
        var dialog = OpenConflict(other);
        _conflict.Subscriptions.ListenEvent(dialog.IntentCloseButtonClick, (_, _) => choice = TypeChange.Close);
        _conflict.Subscriptions.ListenEvent(dialog.IntentFirstSelectButtonClick, (_, _) => choice = TypeChange.First);
        _conflict.Subscriptions.ListenEvent(dialog.IntentSecondSelectButtonClick, (_, _) => choice = TypeChange.Second);
        while (choice == TypeChange.None)
            yield return null;
        _conflict.Close();

        switch (choice)
        {
            case TypeChange.Close:
                // The flag stays set, so that the next start logs in with the device's account again.
                managerSettings.ApplySettings();
                break;
            // Takes the account that the sign-in belongs to. No bind command is sent; the notice
            // stays up for a second and then the application restarts.
            case TypeChange.First:
                EndBinding();
                ShowNotice(isSuccess: true);
                yield return new CoroutineSystemWaitForSeconds(RestartDelaySeconds);
                RestartApplication();
                AcceptClose();
                break;
            // Only Second gets here, since None cannot leave the loop: the login is bound to the
            // account being played.
            default:
                yield return Bind(login);
                EndBinding();
                break;
        }
    }

    /// <summary>
    /// Fills the first side from the master's answer and the second from the local player state.
    /// Both sides use the same two currency icons.
    /// </summary>
    GuiControllerProgressConflictDialog OpenConflict(CheckResult other)
    {
        var dialog = _conflict.Open(guiManager, GUIMap.ViewProgressConflictDialog, ShowDialogOptions.DefaultDialogOption);
        var own = player.PlayerState;
        var soft = inventory.GetItemIcon(DefinitionConst.soft);
        var hard = inventory.GetItemIcon(DefinitionConst.hard);
        dialog.SetFirstText($"Name:{other.accountName}\nlevel:{other.matchCount}");
        dialog.SetSecondText($"Name:{own.nickName.Value}\n matches:{own.statistic.matchCount}");
        dialog.SetFirstMoney(soft, other.softCount, hard, other.hardCount);
        dialog.SetSecondMoney(soft, own.GetSoftCurrency(), hard, own.GetHardCurrency());
        return dialog;
    }

    IEnumerator Bind(SharedArgsAccount login)
    {
        // The password is derived from the login, so the whole login must not reach the log.
        world.Host.Console.Info($"DoBindingCor:{Secret.Shorten(login.hybridElemId)}");
        var answer = sharedLogic.ExecuteCommand<CmdClientBindLoginToId>(login);
        yield return WaitForMaster(answer);
        // Finds the result by its exact name. A text that matches no name yields the enum's zero
        // value.
        var result = Array.Find(Enum.GetValues<AuthResult>(), known => $"{known}" == answer.SyncResultData);
        // The login is stored only after success, so a failed binding leaves the stored one as it
        // was. Notice and analytics follow in both cases.
        if (result == AuthResult.Success)
            SetLogin(login.hybridElemId, loginTask.DisplayName);
        ShowNotice(result == AuthResult.Success);
        Report(Constants.Analytics.AccountBindingResultDone, ("result", $"{result}"));
    }

    /// <summary>
    /// Changes the settings in memory only; callers have to see that ApplySettings follows. An
    /// empty userId means that nobody is signed in, which lets CheckNeedPopupShow offer the binding
    /// again.
    /// </summary>
    void SetLogin(string userId, string displayName)
    {
        Account.DisplayInfo.Value = displayName;
        Account.LoggedInUserId.Value = userId;
    }

    void SetBindingInProgress(bool isInProgress)
    {
        LoggerApplication.LogDebug($"SetBindingInProgress status:{isInProgress}");
        Account.BindingInProgress.Value = isInProgress;
    }

    void EndBinding()
    {
        SetBindingInProgress(false);
        managerSettings.ApplySettings();
    }

    /// <summary>
    /// Serves both outcomes with the same dialog; only the heading tells them apart.
    /// </summary>
    void ShowNotice(bool isSuccess)
    {
        var notice = _notice.Open(guiManager, GUIMap.ViewAcceptDialog, ShowDialogOptions.ErrorOption);
        notice.SetButtonText(localization.GetTranslate("key_ok"));
        notice.SetHeadText(localization.GetTranslate(isSuccess ? "key_complete" : "key_account_EnterFail"));
        _notice.Subscriptions.ListenEvent(notice.IntentOkClick, (_, _) => AcceptClose());
    }

    /// <summary>
    /// Drops the session and the connection before asking for the reload, so that the old session
    /// is not carried into the new start.
    /// </summary>
    void RestartApplication()
    {
        sessionClient.ResetSession();
        sessionClient.Disconnect();
        managerSettings.IntentReloadApplication.Dispatch(this, GameEventArgs.Empty);
    }

    /// <summary>
    /// Puts the player's progress in front of the given fields, so that the events sent from here
    /// share the same basis.
    /// </summary>
    void Report(string eventKey, params ReadOnlySpan<(string, object?)> fields) =>
        analytics.Send(
            eventKey,
            [
                ("daysInGame", player.PlayerState.statistic.daysInGame),
                ("isAnyDonate", player.PlayerState.statistic.isAnyDonate),
                ("matchCount", AnalyticsUtil.GetMatchCount(player)),
                .. fields,
            ]
        );
}
