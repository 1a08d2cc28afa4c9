/*
 * Shows a title, a description and an icon, and reports a press of its button. CustomInit
 * registers one component per key and keeps the three it writes to, so SetInfo has to come after
 * it.
 */
namespace Game.Client;

public class GuiControllerBoxInfo : GuiControllerElem
{
    GuiControllerComponentImage _icon = null!;
    GuiControllerComponentText _title = null!;
    GuiControllerComponentText _description = null!;

    public static class Keys
    {
        public const string Icon = "icon";
        public const string Title = "title";
        public const string Description = "description";
        public const string Button = "button";
    }

    public GameEvent<GameEventArgs> IntentToBack { get; } = new();

    /// <summary>
    /// Replaces all three values together, so nothing of the previous box remains; the icon may be
    /// null.
    /// </summary>
    public void SetInfo(string title, string description, Sprite? icon)
    {
        _title.Text = title;
        _description.Text = description;
        _icon.Img = icon;
    }

    protected override void CustomInit()
    {
        _icon = ComponentContainer.AddPicture(Keys.Icon);
        _title = ComponentContainer.AddText(Keys.Title);
        _description = ComponentContainer.AddText(Keys.Description);
        // The press is passed on as an intent and changes nothing here, so the listener decides
        // what going back means.
        ComponentContainer.AddClick(Keys.Button, () => IntentToBack.Dispatch(this, GameEventArgs.Empty));
    }
}
