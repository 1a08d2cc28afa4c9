/*
 * Carries the rename dialog's data between its view and its opener. SetNickName writes the name
 * into the model for the view to show, while closing, ending an edit and applying a name come back
 * as the model's events, which the controller passes out as intents.
 */
namespace EngineCore.GuiSystem;

public class GuiModelNickNameChange : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> ViewOnCloseClick { get; } = new();
    public GameEvent<GameEventSimpleArg<string>> ViewOnNickApply { get; } = new();

    /// <summary>Raised when the player ends editing the field.</summary>
    public GameEvent<GameEventSimpleArg<string>> ViewSetNickName { get; } = new();
    public NotifierProperty<string> NickName { get; } = new(value: "");
}

public class GuiControllerNickNameChange : GuiControllerShooterBase<GuiModelNickNameChange>
{
    public GameEvent<GameEventArgs> IntentClose => ViewModel.ViewOnCloseClick;
    public GameEvent<GameEventSimpleArg<string>> IntentNickNameValidate => ViewModel.ViewSetNickName;
    public GameEvent<GameEventSimpleArg<string>> IntentChangeApply => ViewModel.ViewOnNickApply;

    public void SetNickName(string nickName) => ViewModel.NickName.Value = nickName;
}
