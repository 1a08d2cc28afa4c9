/*
 * Connects the switch and the slider of the profile window to the model. CustomInit copies the
 * model's values into them once, and from then on their changes are written to the model until
 * CustomUninit detaches the handlers.
 */
using Engine;
using EngineCore.GuiSystem;

namespace Game.DevTools;

sealed class GuiViewProfile : GuiViewShooterBase<GuiModelProfile>
{
    public GuiViewElem Content { get; set; } = null!;

    public Toggle Vibration { get; set; } = null!;

    public ScrollBar Music { get; set; } = null!;

    protected override void CustomInit()
    {
        base.CustomInit();
        AddInnerView(Content, ViewModel.Content);
        // Both values are set before the handlers are attached, so the setup isn't written back.
        Vibration.SetSilently(ViewModel.Vibration.Value);
        Music.Value = ViewModel.Music.Value;
        Vibration.Changed += HandleVibration;
        Music.Changed += HandleMusic;
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        Vibration.Changed -= HandleVibration;
        Music.Changed -= HandleMusic;
    }

    void HandleVibration(bool isOn) => ViewModel.Vibration.Value = isOn;

    void HandleMusic(float volume) => ViewModel.Music.Value = volume;
}
