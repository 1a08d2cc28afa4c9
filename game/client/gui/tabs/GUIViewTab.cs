/*
 * Ties the tab model's component container to the one on its own object, which must exist before
 * init, until ReleaseComponents.
 */
namespace EngineCore.GuiSystem;

public class GUIViewTab : GuiViewShooterBase<GUIModelTab>
{
    GuiViewComponentContainer ComponentContainer => field ??= Object.Get<GuiViewComponentContainer>()!;

    protected override void CustomInit()
    {
        base.CustomInit();
        ComponentContainer.Init(ViewModel.ComponentContainer, ProcessAggregator);
    }

    private protected override void ReleaseComponents() => ComponentContainer.Uninit();
}
