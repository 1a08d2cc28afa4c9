/*
 * Gives each target its Scale while the flag is set and its ScaleDefault otherwise, in one step
 * without a tween.
 */
namespace EngineCore.GuiSystem;

/// <summary>Scales objects up or down while the flag is set.</summary>
public class GuiViewComponentScaler : GuiViewComponentBoolBase
{
    public IReadOnlyList<ScalerSettings> Targets { get; set; } = [];

    public record ScalerSettings(SceneObject Target, Vector3 Scale, Vector3 ScaleDefault)
    {
        /// <summary>
        /// Targets without a default of their own return to scale 1.
        /// </summary>
        public ScalerSettings(SceneObject target, Vector3 scale)
            : this(target, scale, Vector3.One) { }
    }

    public override void SetValue(bool value)
    {
        foreach (var (target, scale, scaleDefault) in Targets)
            target.Transform.LocalScale = value ? scale : scaleDefault;
    }
}
