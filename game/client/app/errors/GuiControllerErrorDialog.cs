/*
 * Links the code that reports an error to the dialog that shows it. The opener sets texts through
 * the controller, which writes them to the view model that the view follows. A click travels the
 * other way, from the view through ViewActionClick to IntentAction, so the opener has to subscribe
 * there to act on it.
 */
namespace Client;

public class GuiModelErrorDialog : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> ViewActionClick { get; } = new();
    public NotifierProperty<string> TitleText { get; } = new(value: "");
    public NotifierProperty<string> DescriptionText { get; } = new(value: "");
    public NotifierProperty<string> StatusText { get; } = new(value: "");
    public NotifierProperty<string> ActionText { get; } = new(value: "");
    /// <summary>
    /// Starts out false, so a message without an action shows no button.
    /// </summary>
    public NotifierProperty<bool> EnabledActionButton { get; } = new();
}

/// <summary>A modal message with one optional action. A click only raises <see cref="IntentAction"/>; the opener closes the dialog.</summary>
public class GuiControllerErrorDialog : GuiControllerShooterBase<GuiModelErrorDialog>
{
    public GameEvent<GameEventArgs> IntentAction { get; } = new();

    /// <summary>Says that a game server can't be reached. The button leads to the lobby.</summary>
    public static GuiControllerErrorDialog OpenOfGameServer(GUIManager guiManager, ManagerLocalization texts)
    {
        var dialog = guiManager.CreateDialog<GuiControllerErrorDialog>(GUIMap.ViewErrorDialog, new(UILayers.Error));
        dialog.SetActionText(texts.GetTranslate("key_to_lobby"));
        dialog.SetTitle(texts.GetTranslate("key_errorDialog_error"));
        dialog.SetDescription(texts.GetTranslate("key_errorDialog_textCanNotConnect"));
        // No status has been set, so the view hides that text until the caller supplies one.
        return dialog;
    }

    public void SetTitle(string text) => ViewModel.TitleText.Value = text;

    public void SetDescription(string text) => ViewModel.DescriptionText.Value = text;

    public void SetStatus(string text) => ViewModel.StatusText.Value = text;

    /// <summary>
    /// Shows or hides the button and leaves its text as it is.
    /// </summary>
    public void ChangeActiveActionButton(bool isActive) => ViewModel.EnabledActionButton.Value = isActive;

    /// <summary>Also shows the button.</summary>
    public void SetActionText(string text)
    {
        ViewModel.ActionText.Value = text;
        ChangeActiveActionButton(true);
    }

    protected override void CustomInit() => SubscribeAggregator.Redispatch(ViewModel.ViewActionClick, IntentAction);
}
