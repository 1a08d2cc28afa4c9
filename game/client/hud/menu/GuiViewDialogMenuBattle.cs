/*
 * Joins the menu's widgets to its model. MenuTemplates.BuildMenu has to assign the widget
 * properties before CustomInit reads them.
 */
namespace EngineCore.GuiSystem;

public class GuiViewDialogMenuBattle : GuiViewShooterBase<GuiModelDialogMenuBattle>
{
    public Button ButtonLeaveToLobby { get; set; } = null!;
    public Button ButtonCloseDialog { get; set; } = null!;
    public Button ButtonSettings { get; set; } = null!;
    public ScrollBar MusicSlider { get; set; } = null!;
    public ScrollBar SoundSlider { get; set; } = null!;

    protected override void CustomInit()
    {
        SubscribeAggregator.Raise(ButtonLeaveToLobby, ViewModel.OnClickLeaveToLobby);
        SubscribeAggregator.Raise(ButtonCloseDialog, ViewModel.OnClickClose);
        SubscribeAggregator.Raise(ButtonSettings, ViewModel.OnClickCustomizeControl);
        // The slider takes its position from the property and reports moves through the event; the
        // controller closes the circle by writing the accepted value to the property.
        SubscribeAggregator.Connect(MusicSlider, ViewModel.MusicVolume, ViewModel.ViewMusicChange);
        SubscribeAggregator.Connect(SoundSlider, ViewModel.SoundsVolume, ViewModel.ViewSoundChange);
    }
}
