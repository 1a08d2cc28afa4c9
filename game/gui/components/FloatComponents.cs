/*
 * Carries a single float from a model to a widget. The base class follows the model's value and
 * hands it to SetValue, and each subclass decides there which property of its target receives it.
 * Targets are set from outside and must be in place before a value arrives.
 */
using System.Numerics;
using Engine;
using Game.Core;

namespace EngineCore.GuiSystem;

public abstract class GuiViewComponentSetFloatBase : GuiViewComponentBase<ModelComponentFloat>
{
    public abstract void SetValue(float value);

    protected override void CustomInit() => Follow(Model.Value, SetValue);
}

public class GuiViewComponentImageFill : GuiViewComponentSetFloatBase
{
    public Image Image { get; set; } = null!;

    public override void SetValue(float value) => Image.Fill = value;
}

public class GuiViewComponentScrollbar : GuiViewComponentSetFloatBase
{
    public ScrollBar Scrollbar { get; set; } = null!;

    /// <summary>The value is the length of the handle, not its place.</summary>
    public bool SetSize { get; set; }

    public override void SetValue(float value)
    {
        // Only one property is driven: with SetSize on, the place of the handle stays as it was,
        // and the other way round.
        if (SetSize)
            Scrollbar.HandleSize = value;
        else
            Scrollbar.Value = value;
    }
}

/// <summary>Scales an object along a curve.</summary>
public class GuiViewComponentSizeBehaviour : GuiViewComponentSetFloatBase
{
    public SceneObject Target { get; set; } = null!;

    public Curve Curve { get; set; } = new();

    /// <summary>
    /// The one number from the curve goes to all three axes, so proportions stay: 0.5 gives a scale
    /// of (0.5, 0.5, 0.5).
    /// </summary>
    public override void SetValue(float value) => Target.Transform.LocalScale = new Vector3(Curve.At(value));
}
