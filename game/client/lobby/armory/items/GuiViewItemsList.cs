/*
 * Draws the page of tiles and keeps one tile view per model in ViewModel.Values. Build lays out
 * the top panel, the two strips and the scrolling grid, and must fill the view's fields before
 * CustomInit attaches the inner views. From then on the list's events call Add and Remove, which
 * create or drop tile views and record them in _views.
 */
using Client;

namespace Game.GuiSystem.UI;

public class GuiViewItemsList : GuiViewShooterBase<GuiModelItemsList>
{
    const float TileWidth = 288;
    const float TileHeight = 196;

    /// <summary>
    /// Pairs each model with its tile view, so that a removed model leads back to the view to
    /// remove.
    /// </summary>
    readonly List<(GuiModelSlotItem Model, GuiViewSlotItem View)> _views = [];
    GUIViewTabsContainer _viewFilters = null!;
    GUIViewTabsContainer _viewSorting = null!;
    GuiViewTopPanel _viewTopPanel = null!;
    SceneObject _pivotContent = null!;

    public static void Register(Library library)
    {
        library.AddScreen<GuiViewItemsList>(GUIMap.ItemList, Build);
        GuiViewSlotItem.Register(library);
    }

    /// <summary>
    /// A subclass can choose another template per model, but the template must carry a
    /// GuiViewSlotItem, as Add creates the tile as that type.
    /// </summary>
    protected virtual ViewDescription GetTemplate(GuiModelSlotItem model) => GuiViewSlotItem.Template;

    protected override void CustomInit()
    {
        AddInnerView(_viewFilters, ViewModel.ModelFilters);
        AddInnerView(_viewTopPanel, ViewModel.ModelTopPanel);
        AddInnerView(_viewSorting, ViewModel.ModelSortings);
        SubscribeAggregator.ListenEvent(ViewModel.Values.OnAddItem, (_, args) => Add([args.Value]));
        SubscribeAggregator.ListenEvent(ViewModel.Values.OnAddRange, (_, args) => Add(args.Value));
        SubscribeAggregator.ListenEvent(ViewModel.Values.OnRemoveItem, (_, args) => Remove([args.Value]));
        SubscribeAggregator.ListenEvent(ViewModel.Values.OnClear, (_, args) => Remove(args.Value));
        // Draws the tiles that were in the list before the events were subscribed.
        Add(ViewModel.Values);
    }

    protected override void CustomUninit() => _views.Clear();

    static void Build(SceneObject screen, GuiViewItemsList view)
    {
        screen.AddPageBackground();
        view._viewTopPanel = GuiViewTopPanel.AddToPage(screen, "key_items");
        view._viewFilters = AddStrip(screen, Alignment.UpperLeft);
        view._viewSorting = AddStrip(screen, Alignment.UpperRight);
        var list = screen.AddScrolling(0, 0, out var content);
        // The top margin leaves room for the top panel, the strips and a gap.
        list.Rectangle.Stretch(HouseStyle.Edge, 0, HouseStyle.Edge, GuiViewTopPanel.Height + HouseStyle.Control + HouseStyle.Gap);
        content.Get<ColumnLayout>()!.Padding = new(0, HouseStyle.Edge, 0, 0);
        view._pivotContent = content.AddGrid(TileWidth + 4, TileHeight);
    }

    static GUIViewTabsContainer AddStrip(SceneObject screen, Alignment side)
    {
        var strip = screen.AddTabs(ImagedTabTemplate.Stacked).At(side, HouseStyle.Edge, GuiViewTopPanel.Height);
        var row = strip.Object.Get<RowLayout>()!;
        row.Stretch = Stretch.Across;
        row.FitsChildren = true;
        return strip;
    }

    void Add(IEnumerable<GuiModelSlotItem> items)
    {
        foreach (var item in items)
            _views.Add((item, CreateInnerView<GuiViewSlotItem, GuiModelSlotItem>(GetTemplate(item), item, _pivotContent)));
    }

    void Remove(IEnumerable<GuiModelSlotItem> items)
    {
        foreach (var item in items)
        {
            var index = _views.FindIndex(tile => tile.Model == item);
            if (index < 0)
                continue;
            RemoveInnerView(_views[index].View);
            _views.RemoveAt(index);
        }
    }
}
