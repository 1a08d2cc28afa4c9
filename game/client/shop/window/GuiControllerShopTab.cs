/*
 * Holds the state of one tab: its title, whether it is selected, its badge and the id that a click
 * reports. CustomInit creates the components, so it has to run before the methods that write to
 * them. A click does not select the tab by itself; it only dispatches IntentSelect and leaves
 * SetSelected to the caller.
 */
namespace Game.Client;

public class GuiControllerShopTab : GuiControllerElem
{
    string _id = "";
    GuiControllerComponentText _titleActive = null!;
    GuiControllerComponentText _titleInactive = null!;
    GuiControllerComponentBool _selected = null!;
    GuiControllerComponentNotificator _notificator = null!;

    public static class Keys
    {
        public const string TitleActive = "titleActive";
        public const string TitleInactive = "titleInactive";
        public const string Selected = "selected";
        public const string Notification = "Notification";
        public const string Button = "button";
    }

    public GameEvent<GameEventSimpleArg<string>> IntentSelect { get; } = new();

    public void SetId(string id) => _id = id;

    /// <summary>
    /// Both titles get the same text, because the view draws the active one on a layer over the
    /// inactive one, and the flag shows or hides that layer.
    /// </summary>
    public void Set(string text, bool isSelected)
    {
        _titleActive.Text = text;
        _titleInactive.Text = text;
        SetSelected(isSelected);
    }

    public void SetSelected(bool isSelected) => _selected.Value = isSelected;

    public void SetNotification(bool enable, bool instantly) => _notificator.SetEnable(enable, instantly);

    /// <summary>The text of the badge.</summary>
    public void SetText(string text) => _notificator.SetText(text);

    protected override void CustomInit()
    {
        _titleActive = ComponentContainer.AddText(Keys.TitleActive);
        _titleInactive = ComponentContainer.AddText(Keys.TitleInactive);
        _selected = ComponentContainer.AddFlag(Keys.Selected);
        _notificator = ComponentContainer.RegisterComponent(Keys.Notification, new GuiControllerComponentNotificator());
        ComponentContainer.AddClick(Keys.Button, () => IntentSelect.Dispatch(this, new(_id)));
    }
}
