using Client.Views;

namespace Client;

/// <summary>
/// The menu button of a match and the two dialogs behind it. The player's input is off while one of them is open, and the end of the
/// match closes them.
/// </summary>
sealed class LogicControllerBattleMenu(
    GUIManager guiManager,
    World world,
    ModelClientInputActions input,
    ManagerNetworkModelMatchResult result
) : LogicControllerBase
{
    /// <summary>The menu or the layout editor; they are never open together.</summary>
    readonly OwnedDialog<IGuiViewController> _dialog = new();

    GuiControllerGameScreenCommon? _commonScreen;

    public GameEvent<GameEventArgs> IntentLeave { get; } = new();

    protected override void CustomInit()
    {
        _commonScreen = guiManager.CreateDialog<GuiControllerGameScreenCommon>(
            GUIMap.ViewGameScreenCommon,
            ShowDialogOptions.DefaultScreenOption
        );
        SubscribeAggregator.ListenEvent(_commonScreen.OnClickMenu, (_, _) => OpenMenu());
        SubscribeAggregator.ListenEvent(result.MatchIsCompleted, (_, _) => CloseDialog());
        ProcessAggregator!.RegisterIEnumerateProcessor(Routines.EveryFrame(WatchEscape));
    }

    protected override void CustomUninit()
    {
        CloseDialog();
        _commonScreen?.Close();
        _commonScreen = null;
    }

    void WatchEscape()
    {
        if (world.Input.IsPressed(Key.Escape) && !world.Pointers.HasKeyClicked && !guiManager.IsBlocked)
            OpenMenu();
    }

    void OpenMenu()
    {
        if (_dialog.Current is not null)
            return;
        var menu = Open<GuiControllerDialogMenuBattle, GuiViewDialogMenuBattle, GuiModelDialogMenuBattle>(GUIMap.ViewDialogBattleMenu);
        _dialog.Subscriptions.Redispatch(menu.OnClickLeaveToLobby, IntentLeave);
        _dialog.Subscriptions.ListenEvent(menu.OnClickControlSettings, (_, _) => OpenControlSettings());
    }

    void OpenControlSettings()
    {
        CloseDialog();
        Open<GuiControllerCustomizeControlDialog, GuiViewCustomizeControlDialog, GuiModelCustomizeControlDialog>(
            GUIMap.ViewCustomizeControlDialog
        );
    }

    TController Open<TController, TView, TModel>(ViewDescription view)
        where TController : GuiControllerShooterBase<TModel>, new()
        where TView : ViewGuiBase<TModel>
        where TModel : ViewModelGuiBase, new()
    {
        var dialog = guiManager.CreateDialog<TController, TView, TModel>(view, ShowDialogOptions.DefaultDialogOption);
        _dialog.Own(dialog);
        _dialog.Subscriptions.ListenEvent(dialog.OnCloseClick, (_, _) => CloseDialog());
        input.EnabledInput.Value = false;
        return dialog;
    }

    void CloseDialog()
    {
        _dialog.Close();
        input.EnabledInput.Value = true;
    }
}
