/*
 * Reads the curve at the given value and uses the result as Target's scale on all three axes.
 */
namespace EngineCore.GuiSystem;

/// <summary>Scales an object along a curve.</summary>
public class GuiViewComponentSizeBehaviour : GuiViewComponentSetFloatBase
{
    public SceneObject Target { get; set; } = null!;

    public Curve Curve { get; set; } = new();

    public override void SetValue(float value) => Target.Transform.LocalScale = new Vector3(Curve.At(value));
}
