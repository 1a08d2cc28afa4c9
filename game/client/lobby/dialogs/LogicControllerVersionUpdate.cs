namespace Client;

/// <summary>
/// Tells the player that no master serves this client's version. The button leads to the current client or, if nobody says where that
/// is, tries the start again.
/// </summary>
public class LogicControllerVersionUpdate(GUIManager guiManager, ManagerLocalization texts, ProjectVersionException exception)
    : LogicControllerBase
{
    GuiControllerAcceptDialog? _dialog;

    public GameEvent<GameEventArgs> IntentRetry { get; } = new();

    protected override void CustomInit()
    {
        _dialog = guiManager.CreateDialog<GuiControllerAcceptDialog>(GUIMap.ViewAcceptDialog, ShowDialogOptions.ErrorOption);
        _dialog.SetHeadText(texts.GetTranslate("key_versionUpdate_title"));
        _dialog.SetMessageText(texts.GetTranslate("key_versionUpdate_text"));
        if (exception.versionLink.Length > 0)
        {
            SubscribeAggregator.ListenEvent(_dialog.IntentOkClick, (_, _) => OpenLink());
            return;
        }
        _dialog.SetButtonText(texts.GetTranslate("key_retry"));
        SubscribeAggregator.Redispatch(_dialog.IntentOkClick, IntentRetry);
    }

    protected override void CustomUninit()
    {
        _dialog?.Close();
        _dialog = null;
    }

    void OpenLink()
    {
        LoggerApplication.LogDebug($"Open update android market link: {exception.versionLink}");
        Device.OpenLink(exception.versionLink);
    }
}
