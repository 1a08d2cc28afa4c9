using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>Its view components can create views through the factory that stands in the template.</summary>
public class GuiComponentedViewWithFactory : GuiComponentedView
{
    public ViewFactoryForComponents ViewFactory { get; set; } = null!;

    protected override void CustomInit()
    {
        AddInnerView(ViewFactory, new GuiModelShooterBase());
        base.CustomInit();
    }
}
