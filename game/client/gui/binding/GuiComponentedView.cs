using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>A view without code of its own: its template's view components show what the model has under their keys.</summary>
public class GuiComponentedView : GuiViewShooterBase<ModelsComponentContainer>
{
    /// <summary>The one on its own object.</summary>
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
