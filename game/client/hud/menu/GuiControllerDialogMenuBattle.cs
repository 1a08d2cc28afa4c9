/*
 * Links the menu of a running match to the sound settings. The view raises the model's events; the
 * controller passes leaving and control settings on to its owner, closes the dialog itself, and
 * hands each new volume to the settings before writing it back to the model.
 */
using Client;

namespace EngineCore.GuiSystem;

public class GuiModelDialogMenuBattle : GuiModelShooterBase
{
    public GameEvent<GameEventArgs> OnClickLeaveToLobby { get; } = new();
    public GameEvent<GameEventArgs> OnClickClose { get; } = new();
    public GameEvent<GameEventArgs> OnClickCustomizeControl { get; } = new();
    /// <summary>
    /// Carries the value the slider asks for. MusicVolume below takes it only after
    /// HandleMusicChange has handed it to the settings, and sound works the same way.
    /// </summary>
    public GameEvent<GameEventSimpleArg<float>> ViewMusicChange { get; } = new();
    public GameEvent<GameEventSimpleArg<float>> ViewSoundChange { get; } = new();
    public NotifierProperty<float> MusicVolume { get; } = new();
    public NotifierProperty<float> SoundsVolume { get; } = new();
}

/// <summary>The menu of a running match. Volumes are heard at once and stored when it closes.</summary>
public class GuiControllerDialogMenuBattle : GuiControllerShooterBase<GuiModelDialogMenuBattle>
{
    [Inject]
    readonly ManagerSettings _managerSettings = null!;

    public GameEvent<GameEventArgs> OnClickLeaveToLobby { get; } = new();
    public GameEvent<GameEventArgs> OnClickControlSettings { get; } = new();

    protected override void CustomInit()
    {
        ViewModel.MusicVolume.Value = _managerSettings.Settings.Sound.MusicVolume.Value;
        ViewModel.SoundsVolume.Value = _managerSettings.Settings.Sound.EffectsVolume.Value;
        SubscribeAggregator.Redispatch(ViewModel.OnClickLeaveToLobby, OnClickLeaveToLobby);
        // Closing is handled by the inherited OnCloseClick, so the owner gets no event of this
        // class for it.
        SubscribeAggregator.Redispatch(ViewModel.OnClickClose, OnCloseClick);
        SubscribeAggregator.Redispatch(ViewModel.OnClickCustomizeControl, OnClickControlSettings);
        SubscribeAggregator.ListenEvent(ViewModel.ViewSoundChange, HandleSoundChange);
        SubscribeAggregator.ListenEvent(ViewModel.ViewMusicChange, HandleMusicChange);
    }

    /// <summary>
    /// The handlers below call only the setters, so however often a slider moves, ApplySettings is
    /// called here once, at closing.
    /// </summary>
    protected override void CustomUninit() => _managerSettings.ApplySettings();

    void HandleSoundChange(object sender, GameEventSimpleArg<float> args)
    {
        _managerSettings.SetEffectsVolume(args.value);
        ViewModel.SoundsVolume.Value = args.value;
    }

    void HandleMusicChange(object sender, GameEventSimpleArg<float> args)
    {
        _managerSettings.SetMusicVolume(args.value);
        ViewModel.MusicVolume.Value = args.value;
    }
}
