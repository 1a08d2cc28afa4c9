/*
 * Shows the value that the base class supplies as an image's fill.
 */
namespace EngineCore.GuiSystem;

public class GuiViewComponentFilledImageAnimate : GuiViewComponentCounting
{
    public Image FilledImage { get; set; } = null!;

    protected override void Show(float value) => FilledImage.Fill = value;
}
