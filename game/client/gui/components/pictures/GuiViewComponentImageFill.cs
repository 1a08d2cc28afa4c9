/*
 * Applies the float that its base class follows to an image's fill.
 */
namespace EngineCore.GuiSystem;

public class GuiViewComponentImageFill : GuiViewComponentSetFloatBase
{
    public Image Image { get; set; } = null!;

    public override void SetValue(float value) => Image.Fill = value;
}
