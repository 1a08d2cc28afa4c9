namespace EngineCore.GuiSystem;

/// <summary>Initialises a view embedded in a list element's template with a model that the controller holds.</summary>
public class GuiComponentViewAdder : GuiViewComponentBase<GuiModelComponentContainerHolder>
{
    public GuiComponentedView Target { get; set; } = null!;

    public GuiViewElem Container { get; set; } = null!;

    protected override void CustomInit() => Container.AddInnerView(Target, Model.TargetModel!);

    protected override void CustomUninit()
    {
        if (Target.IsInited)
            Container.RemoveInnerView(Target);
    }
}
