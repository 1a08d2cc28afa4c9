namespace EngineCore.GuiSystem;

/// <summary>Offers a reward for watching a video. It is opened with the render texture service as its parameter.</summary>
public class GuiControllerVideoOfferRewardDialog : GuiControllerShooterBase<GuiModelVideoOfferReward>
{
    public GameEvent<GameEventArgs> OnClickWatchVideo { get; } = new();

    protected override void CustomInit()
    {
        ViewModel.ManagerRenderTextures = (ManagerRenderTextures)GetInitialParams<GuiControllerSimpleParams>()!.Data[0];
        SubscribeAggregator.Redispatch(ViewModel.OnClickWatchVideo, OnClickWatchVideo);
        SubscribeAggregator.Redispatch(ViewModel.OnClickClose, OnCloseClick);
    }
}
