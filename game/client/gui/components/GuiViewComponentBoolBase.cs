/*
 * Passes a model's flag to the SetValue of a subclass, flipped first if Invert is set.
 */
namespace EngineCore.GuiSystem;

/// <summary>Shows a flag, or its opposite.</summary>
public abstract class GuiViewComponentBoolBase : GuiViewComponentBase<ModelComponentBool>
{
    public bool Invert { get; set; }

    public abstract void SetValue(bool value);

    protected override void CustomInit() => Subscriber.Follow(Model.Value, InnerSetValue);

    /// <summary>
    /// The exclusive or flips the value just when Invert is true: true becomes false, and false
    /// becomes true.
    /// </summary>
    protected void InnerSetValue(bool value) => SetValue(value ^ Invert);
}
