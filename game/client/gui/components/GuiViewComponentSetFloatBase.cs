/*
 * Hands the model's float to SetValue, where a subclass decides what it drives.
 */
namespace EngineCore.GuiSystem;

public abstract class GuiViewComponentSetFloatBase : GuiViewComponentBase<ModelComponentFloat>
{
    public abstract void SetValue(float value);

    protected override void CustomInit() => Subscriber.Follow(Model.Value, SetValue);
}
