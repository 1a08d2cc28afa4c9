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
    readonly OwnedDialog<GuiControllerDialogMenuBattle> _menu = new();
    readonly OwnedDialog<GuiControllerCustomizeControlDialog> _layoutEditor = new();
    readonly OwnedDialog<GuiControllerCommonConfirmDialog> _question = new();
    GuiControllerGameScreenCommon? _commonScreen;

    public GameEvent<GameEventArgs> IntentLeave { get; } = new();

    /// <summary>Asks whether to leave the match. False if that question is open already: the player means it.</summary>
    public bool AskToLeave()
    {
        if (_question.Current is not null)
            return false;
        var question = Open(_question, GUIMap.ViewCommonConfirmDialog);
        question.TextTitle = texts.GetTranslate("key_leave_title");
        question.TextSuccessButton = texts.GetTranslate("key_leave");
        question.TextCancelButton = texts.GetTranslate("key_stay");
        _question.Subscriptions.ListenEvent(question.OnClickCancel, (_, _) => CloseDialogs());
        _question.Subscriptions.Redispatch(question.OnClickSuccess, IntentLeave);
        return true;
    }

    protected override void CustomInit()
    {
        // In front of the touch controls, which the player may put anywhere.
        _commonScreen = guiManager.CreateDialog<GuiControllerGameScreenCommon>(
            GUIMap.ViewGameScreenCommon,
            HudStyle.Overlay(UILayers.Widget)
        );
        SubscribeAggregator.ListenEvent(_commonScreen.OnClickMenu, (_, _) => OpenMenu());
        SubscribeAggregator.ListenEvent(result.MatchIsCompleted, (_, _) => CloseDialogs());
    }

    protected override void CustomUninit()
    {
        CloseDialogs();
        _commonScreen?.Close();
        _commonScreen = null;
    }

    void OpenMenu()
    {
        var menu = Open(_menu, GUIMap.ViewDialogBattleMenu);
        _menu.Subscriptions.ListenEvent(menu.OnCloseClick, (_, _) => CloseDialogs());
        _menu.Subscriptions.Redispatch(menu.OnClickLeaveToLobby, IntentLeave);
        _menu.Subscriptions.ListenEvent(menu.OnClickControlSettings, (_, _) => OpenLayoutEditor());
    }

    void OpenLayoutEditor()
    {
        var editor = Open(_layoutEditor, GUIMap.ViewCustomizeControlDialog);
        _layoutEditor.Subscriptions.ListenEvent(editor.OnCloseClick, (_, _) => CloseDialogs());
    }

    /// <summary>Only one of the dialogs is open at a time.</summary>
    T Open<T>(OwnedDialog<T> owner, ViewDescription view)
        where T : class, IGuiViewController, new()
    {
        CloseDialogs();
        var dialog = owner.Open(guiManager, view, ShowDialogOptions.DefaultDialogOption);
        input.EnabledInput.Value = false;
        return dialog;
    }

    void CloseDialogs()
    {
        _menu.Close();
        _layoutEditor.Close();
        _question.Close();
        input.EnabledInput.Value = true;
    }
}
