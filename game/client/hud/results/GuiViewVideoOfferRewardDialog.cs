/*
 * Forwards the dialog's two buttons to the model and has the chest rendered into Picture, for
 * which the model's ManagerRenderTextures must be set before CustomInit runs.
 */
namespace EngineCore.GuiSystem;

public class GuiViewVideoOfferRewardDialog : GuiViewShooterBase<GuiModelVideoOfferReward>
{
    const float ChestHeight = 2000;

    public Button ButtonWatchVideo { get; set; } = null!;
    public Button CloseButton { get; set; } = null!;
    public TextureImage Picture { get; set; } = null!;

    protected override void CustomInit()
    {
        SubscribeAggregator.Raise(ButtonWatchVideo, ViewModel.OnClickWatchVideo);
        SubscribeAggregator.Raise(CloseButton, ViewModel.OnClickClose);
        ChestOfferCameraRender.Show(SubscribeAggregator, ViewModel.ManagerRenderTextures, ChestHeight, Picture);
    }
}
