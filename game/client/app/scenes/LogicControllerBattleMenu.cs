namespace Client;

/// <summary>
/// The menu button of a match, the two dialogs behind it, and the question whether to leave. The player's input is off while one of them
/// is open, and the end of the match closes them.
/// </summary>
sealed class LogicControllerBattleMenu(
    GUIManager guiManager,
    ManagerLocalization texts,
    ModelClientInputActions input,
    ManagerNetworkModelMatchResult result
) : LogicControllerBase
{
    /// <summary>The menu, the layout editor or the question; they are never open together.</summary>
    readonly OwnedDialog<IGuiViewController> _dialog = new();

    GuiControllerGameScreenCommon? _commonScreen;

    public GameEvent<GameEventArgs> IntentLeave { get; } = new();

    /// <summary>Asks whether to leave the match. False if that question is open already: the player means it.</summary>
    public bool AskToLeave()
    {
        if (_dialog.Current is GuiControllerCommonConfirmDialog)
            return false;
        var question = guiManager.CreateDialog<GuiControllerCommonConfirmDialog>(
            GUIMap.ViewCommonConfirmDialog,
            ShowDialogOptions.DefaultDialogOption
        );
        question.TextTitle = texts.GetTranslate("key_leave_title");
        question.TextSuccessButton = texts.GetTranslate("key_leave");
        question.TextCancelButton = texts.GetTranslate("key_stay");
        Own(question, question.OnClickCancel);
        _dialog.Subscriptions.Redispatch(question.OnClickSuccess, IntentLeave);
        return true;
    }

    protected override void CustomInit()
    {
        // In front of the touch controls, which the player may place anywhere.
        _commonScreen = guiManager.CreateDialog<GuiControllerGameScreenCommon>(
            GUIMap.ViewGameScreenCommon,
            new ShowDialogOptions(ShowDialogMode.Cascade, UILayers.Widget, false, false, false)
        );
        SubscribeAggregator.ListenEvent(_commonScreen.OnClickMenu, (_, _) => OpenMenu());
        SubscribeAggregator.ListenEvent(result.MatchIsCompleted, (_, _) => CloseDialog());
    }

    protected override void CustomUninit()
    {
        CloseDialog();
        _commonScreen?.Close();
        _commonScreen = null;
    }

    void OpenMenu()
    {
        if (_dialog.Current is not null)
            return;
        var menu = guiManager.CreateDialog<GuiControllerDialogMenuBattle>(
            GUIMap.ViewDialogBattleMenu,
            ShowDialogOptions.DefaultDialogOption
        );
        Own(menu, menu.OnCloseClick);
        _dialog.Subscriptions.Redispatch(menu.OnClickLeaveToLobby, IntentLeave);
        _dialog.Subscriptions.ListenEvent(menu.OnClickControlSettings, (_, _) => OpenControlSettings());
    }

    void OpenControlSettings()
    {
        CloseDialog();
        var editor = guiManager.CreateDialog<GuiControllerCustomizeControlDialog>(
            GUIMap.ViewCustomizeControlDialog,
            ShowDialogOptions.DefaultDialogOption
        );
        Own(editor, editor.OnCloseClick);
    }

    void Own(IGuiViewController dialog, GameEvent<GameEventArgs> intentClose)
    {
        _dialog.Own(dialog);
        _dialog.Subscriptions.ListenEvent(intentClose, (_, _) => CloseDialog());
        input.EnabledInput.Value = false;
    }

    void CloseDialog()
    {
        _dialog.Close();
        input.EnabledInput.Value = true;
    }
}
