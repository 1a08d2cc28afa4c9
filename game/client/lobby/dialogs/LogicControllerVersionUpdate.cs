namespace Client;

/// <summary>Tells the player that this client is too old, and leads to the new one. The notice cannot be dismissed.</summary>
public class LogicControllerVersionUpdate(GUIManager guiManager, ProjectVersionException exception) : LogicControllerBase
{
    GuiControllerAcceptDialog? _dialog;

    protected override void CustomInit()
    {
        _dialog = GuiControllerAcceptDialog.Open(guiManager, ShowDialogOptions.ErrorOption);
        _dialog.SetHeadText("Need update!");
        _dialog.SetMessageText("Aviable new verslon. Plesase download update.");
        SubscribeAggregator.ListenEvent(_dialog.IntentOkClick, (_, _) => OpenLink());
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
