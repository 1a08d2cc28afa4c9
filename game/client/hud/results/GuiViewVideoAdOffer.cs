/*
 * Forwards clicks on the offer's button to the model and switches the view on and off with the
 * model's IsActive.
 */
namespace EngineCore.GuiSystem;

public class GuiViewVideoAdOffer : GuiViewShooterBase<GuiModelVideoAdOffer>
{
    public Button Button { get; set; } = null!;
    public TextureImage Picture { get; set; } = null!;

    protected override void CustomInit()
    {
        SubscribeAggregator.Raise(Button, ViewModel.OnClick);
        SubscribeAggregator.Follow(ViewModel.IsActive, SetActive);
    }
}
