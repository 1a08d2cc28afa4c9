/*
 * Lets flags and a number in component models drive scene objects, animators and controls. The
 * flag views share one path: the model's value goes through Follow to InnerSetValue, which applies
 * Invert and hands the result to the subclass's SetValue. The number view follows its model
 * directly and has no Invert.
 */
using System.Numerics;
using Engine;
using Game.Core;

namespace EngineCore.GuiSystem;

/// <summary>Shows a flag, or its opposite.</summary>
public abstract class GuiViewComponentBoolBase : GuiViewComponentBase<ModelComponentBool>
{
    public bool Invert { get; set; }

    /// <summary>
    /// Receives the value after Invert. Whoever calls it directly bypasses Invert.
    /// </summary>
    public abstract void SetValue(bool value);

    protected override void CustomInit() => Follow(Model.Value, InnerSetValue);

    /// <summary>
    /// Exclusive or: with Invert set true becomes false and false becomes true; without it the
    /// value passes unchanged.
    /// </summary>
    protected void InnerSetValue(bool value) => SetValue(value ^ Invert);
}

public class GuiViewComponentSceneObjectActive : GuiViewComponentBoolBase
{
    public SceneObject Target { get; set; } = null!;

    public override void SetValue(bool value) => Target.Active = value;
}

public class GuiViewComponentSceneObjectsActive : GuiViewComponentBoolBase
{
    public IReadOnlyList<SceneObject> Targets { get; set; } = [];

    public override void SetValue(bool value)
    {
        foreach (var target in Targets)
            target.Active = value;
    }
}

public class GuiViewComponentAnimatorShowHide : GuiViewComponentBoolBase
{
    public Animator Animator { get; set; } = null!;

    public string ParamName { get; set; } = "IsActive";

    /// <summary>
    /// The animator needs a bool parameter of this name; how the change looks is up to its states.
    /// </summary>
    public override void SetValue(bool value) => Animator.SetBool(ParamName, value);
}

/// <summary>Whether a control can be used.</summary>
public class GuiViewComponentUsable : GuiViewComponentBoolBase
{
    public Control Control { get; set; } = null!;

    public override void SetValue(bool value) => Control.IsUsable = value;
}

/// <summary>Scales objects up or down while the flag is set.</summary>
public class GuiViewComponentScaler : GuiViewComponentBoolBase
{
    public IReadOnlyList<ScalerSettings> Targets { get; set; } = [];

    public record ScalerSettings(SceneObject Target, Vector3 Scale, Vector3 ScaleDefault)
    {
        /// <summary>
        /// For objects whose normal scale is 1; others must state theirs, or they lose it when the
        /// flag is off.
        /// </summary>
        public ScalerSettings(SceneObject target, Vector3 scale) : this(target, scale, Vector3.One) { }
    }

    public override void SetValue(bool value)
    {
        // Sets a fixed scale instead of multiplying the present one, so repeated values do not add
        // up.
        foreach (var (target, scale, scaleDefault) in Targets)
            target.Transform.LocalScale = value ? scale : scaleDefault;
    }
}

/// <summary>Shows as many of its objects as the number says, the first ones.</summary>
public class GuiViewComponentObjectsEnable : GuiViewComponentBase<ModelComponentInt>
{
    public IReadOnlyList<SceneObject> TargetObjects { get; set; } = [];

    protected override void CustomInit() => Follow(Model.Value, count =>
    {
        // With 5 objects a count of 2 shows indices 0 and 1. A count of 0 or less hides them all,
        // and one above 5 shows them all.
        for (var i = 0; i < TargetObjects.Count; i++)
            TargetObjects[i].Active = i < count;
    });
}
