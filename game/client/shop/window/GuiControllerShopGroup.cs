/*
 * Keeps the children of one group, tiles or nested groups, in a keyed list, together with the
 * group's title and timer. Each single add, removal or sort is followed by the layout event, so
 * that the view can arrange the children anew. CustomInit creates the components and has to run
 * first.
 */
namespace Game.Client;

/// <summary>Holds tiles and further groups.</summary>
public class GuiControllerShopGroup : GuiControllerElem, IGuiViewCreator
{
    /// <summary>
    /// The view name for tiles. Nested groups go by the name of their TypeGroup value instead, and
    /// GuiViewShopNew pairs both with templates.
    /// </summary>
    public const string TileView = "Item";

    GuiControllerComponentDictionaryElems _elems = null!;
    GuiControllerComponentCustomEvent _layOut = null!;
    GuiControllerDateComponent _timer = null!;
    GuiControllerComponentText _title = null!;
    GuiControllerComponentBool _showsTimer = null!;

    public static class Keys
    {
        public const string Elems = "ListGroup";
        public const string LayOut = "ElemsLeftPadding";
        public const string TimeLeft = "timeLeft";
        public const string Title = "title";
        public const string TimeShow = "timeShow";
    }

    public T? AddOrUpdate<T>(string key, string viewType)
        where T : GUIControllerBase<ModelsComponentContainer>, IElemContainerController, new()
    {
        var elem = _elems.AddOrUpdate<T>(key, viewType);
        // Comes after the change to the list, so that the layout works with the new set. In
        // GuiViewShopNew the grid groups pass this key to their layout.
        _layOut.DoEvent();
        return elem;
    }

    public void Remove(string key)
    {
        _elems.Remove(key);
        _layOut.DoEvent();
    }

    public void Sort(IComparer<string> comparer)
    {
        _elems.Sort(comparer);
        _layOut.DoEvent();
    }

    public void Clear() => _elems.RemoveAll();

    public void SetTitle(string text) => _title.Text = text;

    public void SetTimer(bool enable, DateTime endTime)
    {
        _timer.Value = endTime;
        _showsTimer.Value = enable;
    }

    protected override void CustomInit()
    {
        _elems = ComponentContainer.AddList(Keys.Elems, this);
        _layOut = ComponentContainer.AddEvent(Keys.LayOut);
        _timer = ComponentContainer.AddMoment(Keys.TimeLeft);
        _title = ComponentContainer.AddText(Keys.Title);
        _showsTimer = ComponentContainer.AddFlag(Keys.TimeShow);
    }
}
