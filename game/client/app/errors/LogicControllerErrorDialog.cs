namespace Client;

/// <summary>Shows the error dialog for a kind of error. The dialog stays until its owner closes it.</summary>
public class LogicControllerErrorDialog(GUIManager guiManager, IDefinitionHolder definitionHolder, ManagerLocalization managerLocalization)
    : LogicControllerBase
{
    readonly OwnedDialog<GuiControllerErrorDialog> _dialog = new();

    public GameEvent<GameEventArgs> IntentAction { get; } = new();

    /// <summary>Replaces the dialog that is open.</summary>
    public void Open(TypeErrorMessage typeError)
    {
        var dialog = _dialog.Open(guiManager, GUIMap.ViewErrorDialog, ShowDialogOptions.ErrorOption);
        _dialog.Subscriptions.Redispatch(dialog.IntentAction, IntentAction);

        var texts = ((DefinitionError)definitionHolder[DefinitionError.Id]).Get(typeError);
        dialog.SetTitle(managerLocalization.GetTranslate(texts.title));
        dialog.SetDescription(managerLocalization.GetTranslate(texts.description));
        dialog.SetActionText(managerLocalization.GetTranslate(texts.actionText));
    }

    /// <summary>Shows technical detail below the description of the open dialog.</summary>
    public void SetStatus(string status) => _dialog.Current?.SetStatus(status);

    public void Close() => _dialog.Close();

    protected override void CustomInit() => Close();

    protected override void CustomUninit() => Close();
}
