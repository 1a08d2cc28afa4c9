/*
 * Keeps a list of item tiles by id and can play one show animation for the group. AddItem returns
 * the tile, which the caller then fills through its Show method.
 */
namespace Game.Client;

public class GuiControllerPreviewItems : GuiControllerElem
{
    /// <summary>
    /// The view key for each tile added here; GuiControllerPreviewItemElem uses it too, so a change
    /// affects both.
    /// </summary>
    public const string ItemView = "item";

    GuiControllerComponentDictionaryElems _content = null!;
    GuiControllerComponentCustomEvent _layOut = null!;
    GuiControllerComponentAnimation _show = null!;

    public static class Keys
    {
        public const string Content = "elemsContent";
        public const string LayOut = "layOut";
        public const string ShowAnimate = "ShowAnimate";
    }

    /// <summary>Returns the existing tile for a known id.</summary>
    public GuiControllerItemElem AddItem(string id)
    {
        var tile = _content.AddOrUpdate<GuiControllerItemElem>(id, ItemView)!;
        // Asks for a new layout after each call, including one that returned an existing tile.
        _layOut.DoEvent();
        return tile;
    }

    public void ShowAnimate(AnimateArgs args) => _show.Model.OnEvent.Dispatch(this, args);

    protected override void CustomInit()
    {
        _content = ComponentContainer.AddList(Keys.Content, this);
        _layOut = ComponentContainer.AddEvent(Keys.LayOut);
        _show = ComponentContainer.AddAnimation(Keys.ShowAnimate);
    }
}
