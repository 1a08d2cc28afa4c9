namespace EngineCore.GuiSystem;

/// <summary>A view without its own code: the view components of its template bind to the model by key.</summary>
public class GuiComponentedView : GuiViewShooterBase<ModelsComponentContainer>
{
    /// <summary>The component container on the view's own object.</summary>
    protected GuiViewComponentContainer ComponentContainer =>
        field ??=
            Object.Get<GuiViewComponentContainer>()
            ?? throw new InvalidOperationException($"{Object.Name} has no {nameof(GuiViewComponentContainer)}");

    /// <summary>Shows the components of another model from now on.</summary>
    public void Rebind(ModelsComponentContainer model)
    {
        ComponentContainer.Uninit();
        ComponentContainer.Init(model, ProcessAggregator);
    }

    protected override void CustomInit()
    {
        base.CustomInit();
        ComponentContainer.Init(ViewModel, ProcessAggregator);
    }

    private protected override void ReleaseComponents() => ComponentContainer.Uninit();
}
