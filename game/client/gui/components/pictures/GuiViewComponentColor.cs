namespace EngineCore.GuiSystem;

/// <summary>Colours an image or a label.</summary>
public class GuiViewComponentColor : GuiViewComponentBase<ModelComponentColor>
{
    public Drawable Target { get; set; } = null!;

    protected override void CustomInit() => Subscriber.Follow(Model.Value, color => Target.Color = color);
}
