using EngineCore.TaskSystem;

namespace Client;

/// <summary>Waits for the data protection consent, unless the player has given it before.</summary>
public class DoAcceptGDPR(GUIManager guiManager, IDefinitionHolder definitions, ManagerLocalization texts, Global global, World world)
    : BaseTask
{
    public const string AcceptedKey = "acceptGDPR";

    readonly SubscribeAggregator _subscriber = new();
    GuiControllerConfirmDialog? _dialog;
    DateTime _timeStart;

    bool IsAccepted => world.Host.Preferences.Get(AcceptedKey, 0) == 1;

    protected override void Enter()
    {
        if (IsAccepted)
            return;
        _timeStart = world.Clock.Local;
        _dialog = GuiControllerConfirmDialog.Open(guiManager, GUIMap.ViewGDPRDialog, ShowDialogOptions.DefaultLoadingOption);
        _dialog.SetHeadLine(texts.GetTranslate("key_gdpr_title"));
        _dialog.SetMainText(texts.GetTranslate("key_gdpr_message"));
        _subscriber.ListenEvent(_dialog.IntentSelectYes, (_, _) => world.Host.Preferences.Set(AcceptedKey, 1));
        _subscriber.ListenEvent(_dialog.IntentSelectNo, (_, _) => ShowPrivacyText());
    }

    protected override IEnumerator Execute()
    {
        while (!IsAccepted)
            yield return null;
    }

    protected override void Exit()
    {
        _subscriber.Unsubscribe();
        if (_dialog is null)
            return;
        _dialog.Close();
        _dialog = null;
        global.TimeWatchedGDPR.Value = world.Clock.Local - _timeStart;
    }

    /// <summary>Without a link or a browser, the dialog gives the details itself.</summary>
    void ShowPrivacyText()
    {
        if (!Device.OpenLink(definitions.GetProject().GDPR))
            _dialog!.SetSupportText(texts.GetTranslate("key_gdpr_details"));
    }
}
