/*
 * Pairs one item tile with a title and a text and can play a show animation. CustomInit creates
 * the tile at once, so the owner fills it through Item, while SetPreviewInfo writes the two texts.
 */
namespace Game.Client;

public class GuiControllerPreviewItemElem : GuiControllerElem
{
    GuiControllerComponentText _title = null!;
    GuiControllerComponentText _value = null!;
    GuiControllerComponentAnimation _show = null!;

    public static class Keys
    {
        public const string Title = "title";
        public const string Value = "value";
        public const string Content = "content";
        public const string ShowAnimate = "ShowAnimate";
    }

    /// <summary>
    /// Null before CustomInit; afterwards the same tile for the life of the component list entry.
    /// </summary>
    public GuiControllerItemElem Item { get; private set; } = null!;

    public void SetPreviewInfo(string title, string text)
    {
        _title.Text = title;
        _value.Text = text;
    }

    /// <summary>
    /// Raises the event on the animation's model, so this controller needs no reference to the
    /// view.
    /// </summary>
    public void ShowAnimate(AnimateArgs args) => _show.Model.OnEvent.Dispatch(this, args);

    protected override void CustomInit()
    {
        _title = ComponentContainer.AddText(Keys.Title);
        _value = ComponentContainer.AddText(Keys.Value);
        _show = ComponentContainer.AddAnimation(Keys.ShowAnimate);
        // The list holds a single tile here, so one constant serves as both its id and its view
        // key.
        Item = ComponentContainer
            .AddList(Keys.Content, this)
            .AddOrUpdate<GuiControllerItemElem>(GuiControllerPreviewItems.ItemView, GuiControllerPreviewItems.ItemView)!;
    }
}
