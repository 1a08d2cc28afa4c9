/*
 * Writes a message into the toast's text and then fires the animation event, to which the template
 * binds a flash. CustomInit registers both components, so ShowMessage can only be used after it.
 */
namespace EngineCore.GuiSystem;

public class GuiControllerToast : GuiControllerElem
{
    GuiControllerComponentText _text = null!;
    GuiControllerComponentClicked _animation = null!;

    public static class Keys
    {
        public const string Text = "Toast_Text";
        public const string Animation = "Toast_Animation";
    }

    public void ShowMessage(string message)
    {
        _text.Text = message;
        _animation.OnClicked.Dispatch(this, GameEventArgs.Empty);
    }

    protected override void CustomInit()
    {
        _text = ComponentContainer.AddText(Keys.Text);
        _animation = ComponentContainer.RegisterComponent(Keys.Animation, new GuiControllerComponentClicked());
    }
}
