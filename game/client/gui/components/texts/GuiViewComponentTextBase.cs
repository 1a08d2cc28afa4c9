/*
 * Hands each new text of the model to SetText, with null turned into an empty string.
 */
namespace EngineCore.GuiSystem;

public abstract class GuiViewComponentTextBase : GuiViewComponentBase<ModelComponentText>
{
    public abstract void SetText(string text);

    protected override void CustomInit() => Subscriber.Follow(Model.Text, text => SetText(text ?? ""));
}
