namespace EngineCore.GuiSystem;

/// <summary>The layout keeps its own alignment until the model names another.</summary>
public class GuiViewLayoutGroupAnchor : GuiViewComponentBase<GuiModelComponentAnchor>
{
    Alignment? _templateAlignment;

    public Layout LayoutGroup { get; set; } = null!;

    protected override void CustomInit()
    {
        LayoutGroup.ChildAlignment = _templateAlignment ??= LayoutGroup.ChildAlignment;
        Listen(Model.Anchor.OnValueChanged, (_, args) => LayoutGroup.ChildAlignment = args.Value);
    }
}
