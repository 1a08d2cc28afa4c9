namespace Client;

/// <summary>Shows the error dialog for a kind of error. The dialog stays until its owner closes it.</summary>
public class LogicControllerErrorDialog(GUIManager guiManager, IDefinitionHolder definitionHolder, ManagerLocalization managerLocalization)
    : LogicControllerBase
{
    GuiControllerErrorDialog? _dialog;

    public GameEvent<GameEventArgs> IntentAction { get; } = new();

    /// <summary>Replaces the dialog that is open.</summary>
    public void Open(TypeErrorMessage typeError)
    {
        CloseDialog();
        _dialog = GuiControllerErrorDialog.Open(guiManager, ShowDialogOptions.ErrorOption);
        SubscribeAggregator.Redispatch(_dialog.IntentAction, IntentAction);

        var texts = ((DefinitionError)definitionHolder[DefinitionError.Id]).Get(typeError);
        _dialog.SetTitle(managerLocalization.GetTranslate(texts.title));
        _dialog.SetDescription(managerLocalization.GetTranslate(texts.description));
        _dialog.SetActionText(managerLocalization.GetTranslate(texts.actionText));
    }

    /// <summary>Shows technical detail below the description of the open dialog.</summary>
    public void SetStatus(string status) => _dialog?.SetStatus(status);

    public void Close()
    {
        SubscribeAggregator.Unsubscribe();
        CloseDialog();
    }

    protected override void CustomInit() => CloseDialog();

    protected override void CustomUninit() => CloseDialog();

    void CloseDialog()
    {
        if (_dialog is null)
            return;
        SubscribeAggregator.UnsubscribeEvent(_dialog.IntentAction, IntentAction.Dispatch);
        _dialog.Close();
        _dialog = null;
    }
}
