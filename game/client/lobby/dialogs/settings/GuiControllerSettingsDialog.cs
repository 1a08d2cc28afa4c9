/*
 * Holds the state of the settings dialog and links its view to the code that owns it. The view
 * raises the model's events, and the controller exposes those same event objects under intent
 * names, so an owner can listen without touching the model. State flows the other way through the
 * notifier properties. The controller itself reacts only to volume changes, which it stores back
 * in the model; the other events are left to the owner.
 */
namespace EngineCore.GuiSystem;

public class GuiModelSettingsDialog : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> ViewOkClick { get; } = new();
    public GameEvent<GameEventArgs> ViewCloseClick { get; } = new();
    public GameEvent<GameEventArgs> OnClickCustomizeControl { get; } = new();
    public GameEvent<GameEventArgs> OnClickSelectLang { get; } = new();
    public GameEvent<GameEventSimpleArg<float>> ViewSoundChange { get; } = new();
    public GameEvent<GameEventSimpleArg<float>> ViewEffectsChange { get; } = new();
    public GameEvent<GameEventArgs> ViewLoginClick { get; } = new();
    public GameEvent<GameEventArgs> ViewLogOutClick { get; } = new();

    /// <summary>Whether there is an account service to sign in with.</summary>
    public bool CanSignIn { get; init; } = true;
    /// <summary>
    /// Decides which of the view's two account rows is seen.
    /// </summary>
    public NotifierProperty<bool> IsLoggedIn { get; } = new();
    public NotifierProperty<string> LoginInfo { get; } = new(value: "");

    /// <summary>The music's volume.</summary>
    public NotifierProperty<float> SoundVolume { get; } = new();
    public NotifierProperty<float> EffectsVolume { get; } = new();
}

public class GuiControllerSettingsDialog : GuiControllerShooterBase<GuiModelSettingsDialog>
{
    public GameEvent<GameEventArgs> IntentClose => ViewModel.ViewCloseClick;
    public GameEvent<GameEventArgs> IntentOk => ViewModel.ViewOkClick;
    public GameEvent<GameEventArgs> OnClickCustomizeControl => ViewModel.OnClickCustomizeControl;
    public GameEvent<GameEventArgs> OnClickSelectLang => ViewModel.OnClickSelectLang;
    public GameEvent<GameEventArgs> IntentLogin => ViewModel.ViewLoginClick;
    public GameEvent<GameEventArgs> IntentLogOut => ViewModel.ViewLogOutClick;
    public GameEvent<GameEventSimpleArg<float>> IntentEffectsChange => ViewModel.ViewEffectsChange;
    public GameEvent<GameEventSimpleArg<float>> IntentMusicChange => ViewModel.ViewSoundChange;

    public void SetLoginStatus(bool isLoggedIn) => ViewModel.IsLoggedIn.Value = isLoggedIn;

    /// <summary>
    /// Null becomes an empty string, so that the property keeps to its non-null type.
    /// </summary>
    public void SetLoginInfo(string? text) => ViewModel.LoginInfo.Value = text ?? "";

    protected override void CustomInit()
    {
        // Stores the slider's new value in the property, so that model and slider agree. Passing
        // the volume on to the stored settings is up to whoever listens to the intents.
        SubscribeAggregator.ListenEvent(IntentMusicChange, (_, args) => ViewModel.SoundVolume.Value = args.value);
        SubscribeAggregator.ListenEvent(IntentEffectsChange, (_, args) => ViewModel.EffectsVolume.Value = args.value);
    }
}
