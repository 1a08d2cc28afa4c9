/*
 * Builds a strip of tabs from a model and keeps it in step. GUIViewTabsContainer listens to the
 * model's tab collection, asks its ViewTabResolver for a template name and creates an inner view
 * per tab, remembered by the tab's ID. Each GUIViewTab then binds the components on its own object
 * to the tab's model. GuiViewComponentTabs attaches a strip that already stands in a template to
 * the view on the same object.
 */
using Engine;

namespace EngineCore.GuiSystem;

/// <summary>Says which template a tab is made from.</summary>
public abstract class ViewTabResolver : Component
{
    public abstract string GetTabView(GUIModelTab modelTab);
}

public class SimpleViewTabResolver : ViewTabResolver
{
    public string TabViewName { get; set; } = "";

    public override string GetTabView(GUIModelTab modelTab) => TabViewName;
}

public class GUIViewTab : GuiViewShooterBase<GUIModelTab>
{
    /// <summary>
    /// Looked up at first use and then kept; the object must carry this component.
    /// </summary>
    GuiViewComponentContainer ComponentContainer => field ??= Object.Get<GuiViewComponentContainer>()!;

    protected override void CustomInit()
    {
        base.CustomInit();
        ComponentContainer.Init(ViewModel.ComponentContainer, ProcessAggregator);
    }

    private protected override void ReleaseComponents() => ComponentContainer.Uninit();
}

/// <summary>Shows the tabs in the order in which they were added.</summary>
public class GUIViewTabsContainer : GuiViewShooterBase<GUIModelTabsContainer>
{
    /// <summary>
    /// Keyed by the value of the tab's ID, which must be unique, as Add throws on a key already
    /// present, and must not change while the tab is shown, as Remove looks the view up by it.
    /// </summary>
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
        // The tabs to take down come from the event's arguments, not from the model's collection.
        SubscribeAggregator.ListenEvent(ViewModel.Tabs.OnClear, (_, args) =>
        {
            foreach (var tab in args.Value.Values)
                Remove(tab);
        });
        // The listeners hear of later changes only; tabs already in the model are added here.
        AddAll(ViewModel.TabsList);
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        // Without this, binding again to a model with the same IDs would make Add throw.
        _tabs.Clear();
    }

    void AddAll(IEnumerable<GUIModelTab> tabs)
    {
        foreach (var tab in tabs)
            Add(tab);
    }

    void Add(GUIModelTab tab) =>
        _tabs.Add(tab.ID.Value, CreateInnerView<GUIViewTab, GUIModelTab>(new ViewDescription(ViewTabResolver.GetTabView(tab)), tab, TabsPivot));

    void Remove(GUIModelTab tab)
    {
        _tabs.Remove(tab.ID.Value, out var view);
        RemoveInnerView(view!);
    }
}

/// <summary>Makes a strip that stands in the template a part of the view.</summary>
public class GuiViewComponentTabs : GuiViewComponentBase<ModelComponentTabs>
{
    public GUIViewTabsContainer Tabs { get; set; } = null!;

    GuiComponentedView View => Object.Get<GuiComponentedView>()!;

    protected override void CustomInit() => View.AddInnerView(Tabs, Model.Tabs!);

    protected override void CustomUninit()
    {
        // A strip that is no longer inited is not removed a second time.
        if (Tabs.IsInited)
            View.RemoveInnerView(Tabs);
    }
}
