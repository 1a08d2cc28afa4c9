/*
 * Consent is a single stored preference, and the task's phases meet only through it. Enter opens
 * the dialog while the preference is not 1, the yes handler writes 1, Execute notices that on a
 * later frame and ends, and Exit closes the dialog. A refusal stores nothing, so the wait goes on
 * with the dialog still open.
 */
using EngineCore.TaskSystem;

namespace Client;

/// <summary>Waits for the data protection consent, unless the player has given it before.</summary>
public class DoAcceptGDPR(GUIManager guiManager, IDefinitionHolder definitions, ManagerLocalization texts, Global global, World world)
    : BaseTask
{
    public const string AcceptedKey = "acceptGDPR";

    readonly OwnedDialog<GuiControllerConfirmDialog> _dialog = new();
    DateTime _timeStart;

    /// <summary>
    /// Read from the preferences at each call, so the polling loop sees the handler's write without
    /// a further flag.
    /// </summary>
    bool IsAccepted => world.Host.Preferences.Get(AcceptedKey, 0) == 1;

    protected override void Enter()
    {
        if (IsAccepted)
            return;
        _timeStart = world.Clock.Local;
        var dialog = _dialog.Open(guiManager, GUIMap.ViewGDPRDialog, ShowDialogOptions.DefaultLoadingOption);
        dialog.SetHeadLine(texts.GetTranslate("key_gdpr_title"));
        dialog.SetMainText(texts.GetTranslate("key_gdpr_message"));
        _dialog.Subscriptions.ListenEvent(dialog.IntentSelectYes, (_, _) => world.Host.Preferences.Set(AcceptedKey, 1));
        _dialog.Subscriptions.ListenEvent(dialog.IntentSelectNo, (_, _) => ShowPrivacyText());
    }

    protected override IEnumerator Execute()
    {
        while (!IsAccepted)
            yield return null;
    }

    protected override void Exit()
    {
        // With consent given earlier, Enter opened no dialog and set no start time, so there is
        // nothing to close or measure.
        if (_dialog.Current is null)
            return;
        _dialog.Close();
        global.TimeWatchedGDPR.Value = world.Clock.Local - _timeStart;
    }

    /// <summary>Without a link or a browser, the dialog gives the details itself.</summary>
    void ShowPrivacyText()
    {
        if (!Device.OpenLink(definitions.GetProject().GDPR))
            _dialog.Current!.SetSupportText(texts.GetTranslate("key_gdpr_details"));
    }
}
