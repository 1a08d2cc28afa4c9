/*
 * Ties the controls of the death screen to its view model and shows either the wait or the respawn
 * button, by the seconds left.
 */
namespace EngineCore.GuiSystem;

public class GuiViewDieBattleScreen : GuiViewShooterBase<GuiModelDieBattleScreen>
{
    public Label Headline { get; set; } = null!;
    public SceneObject WidgetCanNotRespawn { get; set; } = null!;
    public Label RespawnTimer { get; set; } = null!;
    public Button RespawnButton { get; set; } = null!;
    public GuiViewSelectPresets ViewSelectPresets { get; set; } = null!;

    protected override void CustomInit()
    {
        SubscribeAggregator.Follow(ViewModel.Headline, text => Headline.Text = text);
        SubscribeAggregator.Follow(ViewModel.CanSpawnTime, ShowTime);
        SubscribeAggregator.Raise(RespawnButton, ViewModel.OnClickSpawn);
        AddInnerView(ViewSelectPresets, ViewModel.ModelSelectPresets);
    }

    /// <summary>
    /// With 3 seconds left the timer reads "3" and the plate is shown without the button; at 0 the
    /// plate goes and the button appears.
    /// </summary>
    void ShowTime(byte seconds)
    {
        RespawnTimer.Text = $"{seconds}";
        WidgetCanNotRespawn.Active = seconds != 0;
        RespawnButton.Object.Active = seconds == 0;
    }
}
