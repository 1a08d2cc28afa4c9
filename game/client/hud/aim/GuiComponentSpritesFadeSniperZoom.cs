/*
 * Sets the group's alpha to the curve's value at the current zoom progress, without clamping.
 */
namespace EngineCore.GuiSystem;

/// <summary>Fades the scope's pictures in.</summary>
public class GuiComponentSpritesFadeSniperZoom : AbstractGuiComponentSniperZoom
{
    public Group Group { get; set; } = null!;

    public override void Show(GuiModelSniperAim model) => Group.Alpha = Curve.At(model.Progress.Value);
}
