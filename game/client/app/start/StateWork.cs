using EngineCore.Utils;
using MiniFsm;

namespace Client;

/// <summary>Enters the lobby, and from then on follows the master into matches, keeps the session alive and reloads on request.</summary>
sealed class StateWork(
    Container container,
    ManagerSettings settings,
    ManagerClientLadder ladder,
    SceneSwitcher switcher,
    IAnalyticsManager analytics,
    PlayerContexts contexts,
    INetSessionClient sessionClient,
    GUIManager guiManager,
    ManagerLocalization texts,
    World world
) : FsmBaseState
{
    readonly ControllerAggregator _controllers = new();
    LogicControllerErrorDialog _errorDialog = null!;
    readonly OwnedDialog<GuiControllerErrorDialog> _gameServerNotice = new();
    bool _intentReload;
    bool _isEnteringMatch;
    bool _isRestartOrdered;
    double _confirmationDeadline;

    protected override void CustomEnter()
    {
        _intentReload = false;
        _isEnteringMatch = false;
        _isRestartOrdered = false;
        _confirmationDeadline = 0;
        _errorDialog = _controllers.AddInnerController(container.Make<LogicControllerErrorDialog>());
        var recovery = _controllers.AddInnerController(container.Make<LogicControllerSessionRecover>());
        recovery.Initialize();
        _controllers.AddInnerController(container.Make<LogicControllerServerTime>()).Initialize();
        SubscribeAggregator.ListenEvent(recovery.IntentRestartClient, HandleRestartOrder);
        SubscribeAggregator.ListenEvent(recovery.OnPlayerDataReplaced, HandlePlayerDataReplaced);
        SubscribeAggregator.ListenEvent(recovery.OnOutdated, HandleOutdated);
        SubscribeAggregator.ListenEvent(_errorDialog.IntentAction, (_, _) => _intentReload = true);
        SubscribeAggregator.ListenEvent(switcher.OnFailure, (_, _) => HandleEntryFailure());
        SubscribeAggregator.ListenEvent(settings.IntentReloadApplication, HandleReloadRequest);
        SubscribeAggregator.ListenEvent(ladder.IntentConnectToGame, HandleConnectToGame);
        switcher.Run(container.Make<TryGoToLobbyTask>());
    }

    protected override IEnumerator CustomExecute()
    {
        analytics.Send("Join_Done");
        while (!_intentReload || switcher.IsSwitching || IsWaitingForMaster())
            yield return null;
        switcher.CurrentActiveScene?.Uninit();
        switcher.CurrentActiveScene = container.Make<SceneReload>();
        switcher.CurrentActiveScene.Init();
        ChangeState(LogicControllerApplicationClient.States.JoinMaster);
    }

    protected override void CustomExit()
    {
        _gameServerNotice.Close();
        _controllers.Dispose();
    }

    /// <summary>A reload drops the commands that are still queued, and with them the player's latest changes.</summary>
    bool IsWaitingForMaster() => contexts.HasUnconfirmedCommands && sessionClient.IsConnected && world.Clock.Now < _confirmationDeadline;

    void HandleReloadRequest(object sender, GameEventArgs args)
    {
        // F1 is easily hit instead of Esc. Pressed again, it leaves a match without the mouse. One that still loads can't ask.
        if (_isEnteringMatch || switcher is { IsSwitching: false, CurrentActiveScene: SceneGame match } && match.AskToLeave())
            return;
        _intentReload = true;
        _confirmationDeadline = world.Clock.Now + PlayerContexts.ConfirmationSeconds;
    }

    void HandleConnectToGame(object sender, GenericEventArg<GameInfo> args)
    {
        // The match may have been found just after the player chose to start again.
        if (switcher.IsSwitching || _intentReload)
            return;
        _gameServerNotice.Close();
        analytics.Send(Constants.Analytics.INTENT_GAME_CONNECT);
        var entry = container.Make<TryGoToGameTask>().SetContent(args.Value);
        _isEnteringMatch = true;
        entry.OnComplete += (_, _) =>
        {
            _isEnteringMatch = false;
            if (_isRestartOrdered)
                entry.Scene?.Disconnect();
            if (entry.HasFailed)
                HandleEntryFailure();
            else if (entry.IsServerUnreachable)
                OpenGameServerNotice();
        };
        switcher.Run(entry);
    }

    void OpenGameServerNotice()
    {
        var notice = _gameServerNotice.Own(GuiControllerErrorDialog.OpenOfGameServer(guiManager, texts));
        _gameServerNotice.Subscriptions.ListenEvent(notice.IntentAction, (_, _) => _gameServerNotice.Close());
    }

    void HandleEntryFailure() => _errorDialog.Open(TypeErrorMessage.JoinOthers);

    /// <summary>The start shows the update notice. A match does not need the master, and the next attempt after it leads here again.</summary>
    void HandleOutdated(object sender, GameEventArgs args)
    {
        if (switcher is { IsSwitching: false, CurrentActiveScene: SceneLobby })
            _intentReload = true;
    }

    /// <summary>
    /// The order also comes when another login has taken the account. A match knows a player by his account, so this client would throw that
    /// one out of it again and again.
    /// </summary>
    void HandleRestartOrder(object sender, GameEventSimpleArg<string> args)
    {
        _isRestartOrdered = true;
        (switcher.CurrentActiveScene as SceneGame)?.Disconnect();
        _errorDialog.Open(TypeErrorMessage.MasterRestartInitiate);
        _errorDialog.SetStatus($"Master message: {args.value.RemoveColorTags()}");
    }

    /// <summary>The lobby's screens watch the state that was replaced. A match goes on, and a lobby that is still loading gets the new one.</summary>
    void HandlePlayerDataReplaced(object sender, GameEventArgs args)
    {
        if (switcher is { IsSwitching: false, CurrentActiveScene: SceneLobby lobby })
            lobby.Reload();
    }
}
