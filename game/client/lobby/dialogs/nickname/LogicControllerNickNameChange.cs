/*
 * Runs the rename dialog from opening to closing. OpenDialog connects the dialog's intents to
 * Validate, Apply and Finish and keeps the field in step with the player's name. Validate checks a
 * name when an edit ends, and Apply checks it again before sending the command. Finish closes the
 * dialog, remembers this in the device's preferences and raises IntentClose.
 */
using Core.Logging;
using Game.Core.Shared;

namespace Game.Client;

public class LoggerNickNameChange : Logger<LoggerNickNameChange>;

/// <summary>Lets the player rename himself. It opens by itself until he has once closed it on this device.</summary>
public class LogicControllerNickNameChange(
    GUIManager guiManager,
    IModelPlayerState modelPlayerState,
    IManagerSharedLogicClient sharedLogic,
    ManagerGuiToast toast,
    World world
) : LogicControllerBase
{
    /// <summary>
    /// Only the key's presence counts: CustomInit opens the dialog as long as the key is missing.
    /// </summary>
    public const string OpenDialogPrefsKey = "NickNameChange";

    readonly OwnedDialog<GuiControllerNickNameChange> _dialog = new();

    /// <summary>Raised when the player closes the dialog or applies a name.</summary>
    public GameEvent<GameEventArgs> IntentClose { get; } = new();

    /// <summary>Replaces the dialog that is open.</summary>
    public void OpenDialog()
    {
        var dialog = _dialog.Open(guiManager, GUIMap.ViewChangeNickName, ShowDialogOptions.DefaultDialogOption);
        var events = _dialog.Subscriptions;
        events.Follow(modelPlayerState.PlayerState.nickName, name => dialog.SetNickName(name ?? ""));
        events.ListenEvent(dialog.IntentNickNameValidate, (_, args) => Validate(dialog, args.value));
        events.ListenEvent(dialog.IntentChangeApply, (_, args) => Apply(args.value));
        events.ListenEvent(dialog.IntentClose, (_, _) => Finish());
    }

    protected override void CustomInit()
    {
        if (!world.Host.Preferences.Has(OpenDialogPrefsKey))
            OpenDialog();
    }

    /// <summary>
    /// Closes without Finish, so the key is not set and IntentClose is not raised. A dialog cut off
    /// this way opens by itself again next time.
    /// </summary>
    protected override void CustomUninit() => _dialog.Close();

    /// <summary>
    /// Tests the name without changing it in the player state. A name that breaks the rule brings a
    /// toast and stays in the field for correction; one that passes the rule but that the command
    /// refuses is cleared from the field.
    /// </summary>
    void Validate(GuiControllerNickNameChange dialog, string name)
    {
        LoggerNickNameChange.LogDebug($"Validate new nickName:{name}");
        if (!CheckRule(name))
            return;
        var check = sharedLogic.CanExecuteCommand<CmdClientChangeNickName>(new SharedArgsSimpleString(name));
        if (check.IsDone)
            return;
        dialog.SetNickName("");
        LoggerNickNameChange.LogWarning($"Can't nick change: {check.Message}");
    }

    /// <summary>
    /// A blank name or one that breaks the rule brings a toast and leaves the dialog open. Past
    /// both checks the dialog closes, whether or not the command could be executed.
    /// </summary>
    void Apply(string name)
    {
        if (string.IsNullOrWhiteSpace(name))
        {
            toast.ShowToastLocalizedMessage("key_nickName_hint");
            return;
        }
        if (!CheckRule(name))
            return;
        var args = new SharedArgsSimpleString(name);
        if (sharedLogic.CanExecuteCommand<CmdClientChangeNickName>(args).IsDone)
            sharedLogic.ExecuteCommand<CmdClientChangeNickName>(args);
        Finish();
    }

    /// <summary>Tells the player why a name is refused.</summary>
    bool CheckRule(string name)
    {
        if (CmdClientChangeNickName.ValidateNickName(name, out var reasonKey))
            return true;
        toast.ShowToastLocalizedMessage(reasonKey);
        return false;
    }

    void Finish()
    {
        _dialog.Close();
        world.Host.Preferences.Set(OpenDialogPrefsKey, 1);
        IntentClose.Dispatch(this, GameEventArgs.Empty);
    }
}
