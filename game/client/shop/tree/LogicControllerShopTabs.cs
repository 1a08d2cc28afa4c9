namespace Game.Client;

/// <summary>The shop's tab bar. Choosing a tab scrolls to its group, and scrolling to a group selects its tab.</summary>
public class LogicControllerShopTabs(IManagerLogicController manager) : LogicControllerBase
{
    readonly Dictionary<string, LogicControllerShopTab> _controllers = [];
    readonly List<string> _tabs = [];
    GuiControllerShopNew _window = null!;
    ModelShopSession _session = null!;

    public void Setup(GuiControllerShopNew window, ModelShopSession session)
    {
        _window = window;
        _session = session;
    }

    /// <summary>The tab ids in display order.</summary>
    public IReadOnlyList<string> GetTabs() => _tabs;

    public void Create(string groupId, string tabId, LogicControllerShopGroup group)
    {
        var tab = ControllerAggregator.StartInnerController<LogicControllerShopTab>(manager, tab => tab.Setup(tabId, _window.Tabs, group));
        tab.SubscribeAggregator.ListenEvent(tab.IntentSelect, (_, args) => SetTabSelect(args.value));
        _controllers.Add(groupId, tab);
        _tabs.Add(tabId);
    }

    public void Remove(string groupId)
    {
        if (!_controllers.Remove(groupId, out var tab))
            return;
        _tabs.Remove(tab.TabId);
        ControllerAggregator.RemoveInnerController(tab);

        // The selected tab is gone, as after the last offer was bought.
        if (tab.TabId == _session.SelectedTabId.Value)
            SelectFirstTabSoon();
    }

    /// <summary>Ignores a tab that is not shown.</summary>
    public void SetTabSelect(string tabId)
    {
        if (!_tabs.Contains(tabId))
            return;
        Select(tabId);
        _window.SetShopListCenter(_tabs.IndexOf(tabId), instantly: false);
    }

    /// <summary>Waits one frame, in which the groups are laid out.</summary>
    public void SelectFirstTabSoon() => ProcessAggregator!.RegisterIEnumerateProcessor(SelectFirstTab());

    public void Sorting(IComparer<string> comparer)
    {
        _tabs.Sort(comparer);
        _window.Tabs.Sort(comparer);
    }

    public void UpdateNotification(bool instantly)
    {
        foreach (var tab in _controllers.Values)
            tab.UpdateNotification(instantly);
    }

    protected override void CustomInit() =>
        SubscribeAggregator.ListenEvent(_window.IntentScrollSelectTab, (_, args) => HandleScrollSelectTab(args.value));

    protected override void CustomUninit() => _controllers.Clear();

    IEnumerator SelectFirstTab()
    {
        yield return null;
        if (_tabs is [var first, ..])
            SetTabSelect(first);
    }

    void HandleScrollSelectTab(int index)
    {
        if (_tabs.ElementAtOrDefault(index) is { } tabId && tabId != _session.SelectedTabId.Value)
            Select(tabId);
    }

    void Select(string tabId)
    {
        _session.SelectedTabId.Value = tabId;
        foreach (var tab in _controllers.Values)
            tab.SetSelect(tab.TabId == tabId);
    }
}
