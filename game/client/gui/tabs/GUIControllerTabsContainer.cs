/*
 * Keeps tab controllers by id beside the view model, where TabsList gives the order for Move and
 * Tabs answers ExistTab. AddTab and RemoveTab change all three together, so they must stay in
 * step. A click on an unselected tab only goes out as OnTabClick; SelectTab and Unselect change
 * the selection, telling the old tab first.
 */
namespace EngineCore.GuiSystem;

/// <summary>A strip of tabs of which at most one is selected. A click selects nothing by itself: the screen decides.</summary>
public class GUIControllerTabsContainer : GuiControllerShooterBase<GUIModelTabsContainer>
{
    readonly Dictionary<string, ITabController> _tabControllers = [];

    /// <summary>Another tab than the selected one was clicked.</summary>
    public GameEvent<TabEventArgs> OnTabClick { get; } = new();

    public T AddTab<T, TModel>(string id)
        where T : GUIControllerBase<TModel>, ITabController, new()
        where TModel : GUIModelTab, new()
    {
        if (ExistTab(id))
            throw new ArgumentException($"{GetType().Name} has a tab {id} already", nameof(id));
        var tab = CreateInnerController<T, TModel>();
        tab.SetID(id);
        SubscribeAggregator.ListenEvent(tab.OnClick, HandleClick);
        _tabControllers.Add(id, tab);
        ViewModel.TabsList.Add(tab.TabModel);
        // Comes last because views build the tab on this add event, when its id and controller are
        // already in place.
        ViewModel.Tabs.Add(id, tab.TabModel);
        return tab;
    }

    public ITabController GetTab(string id) => _tabControllers[id];

    public bool ExistTab(string id) => ViewModel.Tabs.ContainsKey(id);

    public void SelectTab(string tabID)
    {
        // Looked up first, so an unknown id throws before the old selection is lost.
        var tab = GetTab(tabID);
        Deselect();
        tab.ChangeSelected(true);
        ViewModel.SelectedTab.Value = tab.TabModel;
    }

    public void Unselect()
    {
        Deselect();
        ViewModel.SelectedTab.Value = null;
    }

    public void Next() => Move(1);

    public void Back() => Move(-1);

    /// <summary>Moves the selection by some tabs, clamped to the first and last.</summary>
    public void Move(int steps)
    {
        if (ViewModel.SelectedTab.Value is not { } selected)
            return;
        var tabs = ViewModel.TabsList;
        // With three tabs and the last selected, a step of 1 gives index 3, clamped to 2: the same
        // tab, so nothing is selected again.
        var next = tabs[Math.Clamp(tabs.IndexOf(selected) + steps, 0, tabs.Count - 1)];
        if (next != selected)
            SelectTab(next.ID.Value);
    }

    public void RemoveTab(string tabID)
    {
        var tab = GetTab(tabID);
        // Must precede the removals, since Deselect finds the selected tab's controller by id.
        if (ViewModel.SelectedTab.Value == tab.TabModel)
            Unselect();
        SubscribeAggregator.UnsubscribeEvent(tab.OnClick, HandleClick);
        _tabControllers.Remove(tabID);
        ViewModel.TabsList.Remove(tab.TabModel);
        ViewModel.Tabs.Remove(tabID);
        RemoveInnerController(tab);
    }

    public void RemoveAll()
    {
        // Copies the ids because RemoveTab takes entries out of the dictionary.
        foreach (var id in _tabControllers.Keys.ToArray())
            RemoveTab(id);
    }

    protected override void CustomUninit()
    {
        base.CustomUninit();
        _tabControllers.Clear();
    }

    void Deselect()
    {
        if (ViewModel.SelectedTab.Value is { } selected)
            GetTab(selected.ID.Value).ChangeSelected(false);
    }

    void HandleClick(object sender, TabEventArgs args)
    {
        // With nothing selected the left side is null, so a click on any tab with an id passes.
        if (ViewModel.SelectedTab.Value?.ID.Value != args.Model.ID.Value)
            OnTabClick.Dispatch(sender, args);
    }
}
