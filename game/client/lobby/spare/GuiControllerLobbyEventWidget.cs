/*
 * Puts setters over a keyed text, picture and notificator, and turns a click on the button into
 * the IntentTileOpen event. CustomInit creates the components, so it must have run before a setter
 * is called. The widget opens nothing itself and leaves that to the listeners of the event.
 */
namespace Client;

/// <summary>The button of a running event, with a title, an icon and a badge. No screen shows one so far.</summary>
public class GuiControllerLobbyEventWidget : GuiControllerElem
{
    GuiControllerComponentText _text = null!;
    GuiControllerComponentImage _icon = null!;
    GuiControllerComponentNotificator _notificator = null!;

    public static class Keys
    {
        public const string Button = "button";
        public const string Text = "text";
        public const string Image = "image";
        public const string Notification = "Notification";
    }

    public GameEvent<GameEventSimpleArg<string>> IntentTileOpen { get; } = new();

    public void SetText(string text) => _text.Text = text;

    public void SetIcon(Sprite? icon) => _icon.Img = icon;

    public void SetNotification(bool enable, bool instantly) => _notificator.SetEnable(enable, instantly);

    public void SetNotificatorText(string text) => _notificator.SetText(text);

    protected override void CustomInit()
    {
        // The widget passes itself as the sender, so a listener shared by several widgets can tell
        // which one was clicked.
        ComponentContainer.AddClick(Keys.Button, () => IntentTileOpen.Dispatch(this, new("")));
        _text = ComponentContainer.AddText(Keys.Text);
        _icon = ComponentContainer.AddPicture(Keys.Image);
        _notificator = ComponentContainer.RegisterComponent(Keys.Notification, new GuiControllerComponentNotificator());
    }
}
