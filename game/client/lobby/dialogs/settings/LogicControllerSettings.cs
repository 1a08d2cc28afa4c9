/*
 * Runs the flow between the settings dialog and its follow-up dialogs, each held in an OwnedDialog
 * field. OpenSettings fills a new model from the stored settings, then attaches listeners that
 * pass the player's changes to ManagerSettings. The layout editor replaces the settings dialog,
 * whereas the language list and its confirmation open without closing what came before. Login goes
 * through the account binding controller that CustomInit creates, so initialisation must precede a
 * login click.
 */
using Client;

namespace Game.Client;

/// <summary>Owns the settings dialog and the dialogs that it leads to: the control layout, the language and its confirmation.</summary>
public class LogicControllerSettings(
    GUIManager guiManager,
    ManagerSettings managerSettings,
    ManagerLocalization localization,
    IManagerLogicController controllers,
    DoPlatformLoginTask signIn
) : LogicControllerBase
{
    readonly OwnedDialog<GuiControllerSettingsDialog> _settings = new();
    readonly OwnedDialog<GuiControllerCustomizeControlDialog> _customizeControl = new();
    readonly OwnedDialog<GuiControllerLangSelect> _selectLang = new();
    readonly OwnedDialog<GuiControllerCommonConfirmDialog> _confirmLang = new();
    /// <summary>
    /// Null until CustomInit has run; HandleLogin relies on it being set.
    /// </summary>
    LogicControllerAccountBinding? _accountBinding;

    /// <summary>Raised when the player leaves the settings or the layout editor.</summary>
    public GameEvent<GameEventArgs> OnAllDialogClose { get; } = new();

    public void OpenSettings(ShowDialogOptions showDialogOptions)
    {
        // Closes a dialog left from an earlier call, so that reopening does not leave two of them.
        _settings.Close();
        // The volumes are read once for the new model. Later slider moves travel back through the
        // two volume events.
        var sound = managerSettings.Settings.Sound;
        var dialog = _settings.Own(
            guiManager.CreateDialog<GuiControllerSettingsDialog, GuiViewSettingsDialog, GuiModelSettingsDialog>(
                GUIMap.ViewSettingsDialog,
                new GuiModelSettingsDialog
                {
                    CanSignIn = signIn.IsAvailable,
                    SoundVolume = { Value = sound.MusicVolume.Value },
                    EffectsVolume = { Value = sound.EffectsVolume.Value },
                },
                showDialogOptions
            )
        );
        var events = _settings.Subscriptions;
        // OK and close share one handler, so neither takes back a volume that was changed
        // meanwhile.
        events.ListenEvent(dialog.IntentClose, HandleLeave);
        events.ListenEvent(dialog.IntentOk, HandleLeave);
        events.ListenEvent(dialog.IntentEffectsChange, (_, args) => managerSettings.SetEffectsVolume(args.value));
        events.ListenEvent(dialog.IntentMusicChange, (_, args) => managerSettings.SetMusicVolume(args.value));
        events.ListenEvent(dialog.OnClickCustomizeControl, (_, _) => OpenLayoutEditor());
        events.ListenEvent(dialog.OnClickSelectLang, (_, _) => OpenLanguages());

        // There is no sign-out: the button of a signed-in player signs him in again.
        events.ListenEvent(dialog.IntentLogin, HandleLogin);
        events.ListenEvent(dialog.IntentLogOut, HandleLogin);
        var account = managerSettings.Settings.Account;
        // A null or empty user id counts as a guest, any other id as logged in. Following the
        // value lets a login that completes while the dialog is open show up in it.
        events.Follow(account.LoggedInUserId, id => dialog.SetLoginStatus(!string.IsNullOrEmpty(id)));
        events.Follow(account.DisplayInfo, dialog.SetLoginInfo);
    }

    protected override void CustomInit()
    {
        // The manager keeps it until the lobby scene ends, so that a binding survives the start of matchmaking.
        _accountBinding = controllers.CreateController<LogicControllerAccountBinding>();
        _accountBinding.Initialize();
    }

    protected override void CustomUninit()
    {
        _accountBinding?.WithdrawOffer();
        _settings.Close();
        _customizeControl.Close();
        _selectLang.Close();
        _confirmLang.Close();
    }

    void HandleLogin(object sender, GameEventArgs args) => _accountBinding!.InitiateLogin("settings");

    void HandleLeave(object sender, GameEventArgs args)
    {
        // The order matters to listeners of OnAllDialogClose: when they are told, the dialog has
        // been closed and the settings have been applied.
        _settings.Close();
        managerSettings.ApplySettings();
        OnAllDialogClose.Dispatch(this, GameEventArgs.Empty);
    }

    void OpenLayoutEditor()
    {
        // OnAllDialogClose is not raised here, since the player only moves on to the editor. It
        // follows when the editor closes.
        _settings.Close();
        try
        {
            var editor = _customizeControl.Open(guiManager, GUIMap.ViewCustomizeControlDialog, ShowDialogOptions.DefaultDialogOption);
            _customizeControl.Subscriptions.ListenEvent(editor.OnCloseClick, HandleLayoutEditorClose);
        }
        catch
        {
            // A stored layout that cannot be shown would break every further attempt.
            managerSettings.SetDefaultControlSettings();
            // Rethrown so that the failure still reaches the caller; the reset only helps the next
            // attempt.
            throw;
        }
    }

    void HandleLayoutEditorClose(object sender, GameEventArgs args)
    {
        _customizeControl.Close();
        OnAllDialogClose.Dispatch(this, GameEventArgs.Empty);
    }

    void OpenLanguages()
    {
        // The settings dialog stays open, so closing the list leads back to it.
        var dialog = _selectLang.Open(guiManager, GUIMap.ViewSelectLang, ShowDialogOptions.DefaultDialogOption);
        // A choice only asks for confirmation; the language stays as it is until ChangeLanguage
        // runs.
        _selectLang.Subscriptions.ListenEvent(dialog.SelectedLanguage, (_, args) => ConfirmLanguage(args.Value));
        _selectLang.Subscriptions.ListenEvent(dialog.OnCloseClick, (_, _) => _selectLang.Close());
    }

    void ConfirmLanguage(Language language)
    {
        var dialog = _confirmLang.Open(guiManager, GUIMap.ViewCommonConfirmDialog, ShowDialogOptions.DefaultDialogOption);
        dialog.TextTitle = localization.GetTranslate("key_settings_lang");
        dialog.TextMessage = localization.GetTranslate("key_lang_change_confirm");
        _confirmLang.Subscriptions.ListenEvent(dialog.OnClickSuccess, (_, _) => ChangeLanguage(language));
        // Cancel and close drop only the confirmation. The language list stays open for another
        // choice.
        _confirmLang.Subscriptions.ListenEvent(dialog.OnClickCancel, (_, _) => _confirmLang.Close());
        _confirmLang.Subscriptions.ListenEvent(dialog.OnCloseClick, (_, _) => _confirmLang.Close());
    }

    void ChangeLanguage(Language language)
    {
        // Set before the reload is requested, so that listeners of the request already find the
        // new language.
        localization.SetCurrentLang(language);
        _confirmLang.Close();
        managerSettings.IntentReloadApplication.Dispatch(this, GameEventArgs.Empty);
    }
}
