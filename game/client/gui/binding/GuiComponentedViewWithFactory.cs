namespace EngineCore.GuiSystem;

/// <summary>A componented view whose components can create inner views through the factory in its template.</summary>
public class GuiComponentedViewWithFactory : GuiComponentedView
{
    public ViewFactoryForComponents ViewFactory { get; set; } = null!;

    protected override void CustomInit()
    {
        AddInnerView(ViewFactory, new GuiModelShooterBase());
        base.CustomInit();
    }
}
