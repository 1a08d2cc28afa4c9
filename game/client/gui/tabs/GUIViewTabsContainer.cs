/*
 * Mirrors the model's tabs as inner views under TabsPivot, keyed by tab id. CustomInit listens for
 * additions, removals and clearing, then builds the tabs that exist already. TabsPivot and
 * ViewTabResolver must be set before the first tab is built.
 */
namespace EngineCore.GuiSystem;

/// <summary>Shows the tabs in the order in which they were added.</summary>
public class GUIViewTabsContainer : GuiViewShooterBase<GUIModelTabsContainer>
{
    readonly Dictionary<string, GUIViewTab> _tabs = [];

    public IReadOnlyDictionary<string, GUIViewTab> Tabs => _tabs;

    public SceneObject TabsPivot { get; set; } = null!;

    public ViewTabResolver ViewTabResolver { get; set; } = null!;

    protected override void CustomInit()
    {
        base.CustomInit();
        SubscribeAggregator.ListenEvent(ViewModel.Tabs.OnAddRange, (_, args) => AddAll(args.Value.Values));
        SubscribeAggregator.ListenEvent(ViewModel.Tabs.OnAddItem, (_, args) => Add(args.Value));
        SubscribeAggregator.ListenEvent(ViewModel.Tabs.OnRemoveItem, (_, args) => Remove(args.Value));
        SubscribeAggregator.ListenEvent(
            ViewModel.Tabs.OnClear,
            (_, args) =>
            {
                foreach (var tab in args.Value.Values)
                    Remove(tab);
            }
        );
        // Reads the list rather than the dictionary, because only a list guarantees the order of
        // adding.
        AddAll(ViewModel.TabsList);
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        _tabs.Clear();
    }

    void AddAll(IEnumerable<GUIModelTab> tabs)
    {
        foreach (var tab in tabs)
            Add(tab);
    }

    /// <summary>
    /// The id must be set and unique by now: a second view under the same id makes the dictionary
    /// throw.
    /// </summary>
    void Add(GUIModelTab tab) =>
        _tabs.Add(
            tab.ID.Value,
            CreateInnerView<GUIViewTab, GUIModelTab>(new ViewDescription(ViewTabResolver.GetTabView(tab)), tab, TabsPivot)
        );

    void Remove(GUIModelTab tab)
    {
        // Takes the view out of the dictionary in the same step that finds it for release.
        _tabs.Remove(tab.ID.Value, out var view);
        RemoveInnerView(view!);
    }
}
