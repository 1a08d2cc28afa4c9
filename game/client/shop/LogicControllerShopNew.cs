/*
 * Carries the player's shop items into tiles and clicks on tiles into purchases. Setup must come
 * before the start, because the purchase queue that is built there takes the aggregator. Open
 * starts the tabs, the tile factory and the tree, and from then on events of the player's state
 * lead to HandleActualize, which applies only the differences to the session's item list. A click
 * goes to the preview screen or straight to the purchase queue, and the result arrives in
 * HandlePurchaseEnd, possibly after the window has closed.
 */
using Game.Core.Shared;

namespace Game.Client;

/// <summary>Opens the shop window, keeps its tiles in step with the player's shop items and turns clicks into purchases.</summary>
public class LogicControllerShopNew(
    Container container,
    GUIManager guiManager,
    IDefinitionHolder definitions,
    IModelPlayerState player,
    ManagerGuiToast toasts
) : LogicControllerBase
{
    const float SecondsBeforeLock = 1;

    readonly ManagerShopLogicController _manager = new(container);
    readonly ModelShopSession _session = new();
    readonly OwnedDialog<GuiControllerShopNew> _window = new();
    LogicControllerPreviewScreen? _previewScreen;
    LogicControllerShopItemAggregator _aggregator = null!;
    PreviewListener _previewListener = null!;
    PurchaseQueue _purchases = null!;
    StringListComparer _order = null!;
    LogicControllerShopTabs _tabs = null!;
    ShopElemsFactory _factory = null!;
    LogicControllerShopTree _tree = null!;

    public GameEvent<GameEventArgs> IntentExit { get; } = new();

    /// <summary>The source of the items to show. Set it before the start to replace the player's real items.</summary>
    public IShopItemsCalculator? Calculator { get; set; }

    /// <param name="previewScreen">Without one, every tile buys at once.</param>
    public void Setup(LogicControllerPreviewScreen? previewScreen, LogicControllerShopItemAggregator aggregator)
    {
        _previewScreen = previewScreen;
        _aggregator = aggregator;
    }

    public void Open()
    {
        Close();
        var window = _window.Open(guiManager, GUIMap.ViewShopNew, ShowDialogOptions.DefaultDialogOption);
        _window.Subscriptions.Redispatch(window.IntentBack, IntentExit);
        var root = definitions.GetShopRoot();
        // The order matters: the factory is set up with the tabs, and the tree with the factory.
        _tabs = Start<LogicControllerShopTabs>(tabs => tabs.Setup(window, _session));
        _factory = Start<ShopElemsFactory>(factory => factory.Setup(_tabs, root, _session, _aggregator));
        _window.Subscriptions.ListenEvent(_factory.IntentClick, (_, args) => HandleTileClick(args.value));
        _tree = Start<LogicControllerShopTree>(tree => tree.Setup(window, root, _factory));
        _window.Subscriptions.ListenEvent(player.PlayerState.OnShopActualize, (_, _) => HandleActualize());

        // An offer's popup can sell an item over the open shop. Every purchase leaves such a notification.
        _window.Subscriptions.ListenEvent(
            player.PlayerState.notification.OnAddItem,
            (_, args) =>
            {
                if (args.Value.NotificationType == NotificationType.AddItems)
                    HandleActualize();
            }
        );
        // The session's list is empty here, so this first pass counts every current item as added
        // and builds all the tiles.
        HandleActualize();
        _tabs.SelectFirstTabSoon();
        ShowTopBar();
        _window.Subscriptions.ListenEvent(player.PlayerState.inventory.OnAddItem, (_, _) => ShowTopBar());
    }

    public void Close()
    {
        // Before the first opening the controller fields are still null, so this check also
        // protects the removals below.
        if (_window.Current is null)
            return;
        ControllerAggregator.RemoveInnerController(_tree);
        ControllerAggregator.RemoveInnerController(_tabs);
        ControllerAggregator.RemoveInnerController(_factory);
        CloseWindow();
    }

    protected override void CustomInit()
    {
        _manager.Initialize();
        _order = new(definitions.GetShopRoot());
        Calculator ??= Start<ShopItemsShopItemsActualizer>(_ => { });
        _previewListener = new(Purchase);
        _purchases = new(ProcessAggregator!, _aggregator, SetHoverLock);
        ProcessAggregator!.RegisterIEnumerateProcessor(LockSlowPurchases());
    }

    protected override void CustomUninit()
    {
        _previewScreen?.Close(_previewListener);
        CloseWindow();
        _manager.Dispose();
    }

    T Start<T>(Action<T> setUp)
        where T : class, ILogicController => ControllerAggregator.StartInnerController(_manager, setUp);

    void CloseWindow()
    {
        // Items left in the list would not count as added at the next opening and would get no
        // tiles.
        _session.Items.Clear();
        _window.Close();
    }

    void ShowTopBar()
    {
        var topBar = ((DefinitionShopNew)definitions[DefinitionConst.definitionShopNew]).topBarItems;
        // A lookup that yields no ModelItem is dropped, so the bar is built again whenever the
        // inventory gains an item.
        _window.Current!.SetTopPanelItems([.. topBar.Select(player.PlayerState.FindItem).OfType<ModelItem>()]);
    }

    void HandleActualize()
    {
        var (removed, added) = _session.Items.Actualize(Calculator!.GetActualItems(), sortByActual: false);
        // One purchase can lead here several times, through the events and through its end; the
        // later calls find no difference and stop.
        if (removed.Count + added.Count == 0)
            return;
        foreach (var item in removed)
            _tree.Remove(item.id);
        foreach (var item in added)
            _tree.AddNode(item.id);
        // Only a removal can empty a group, and only an addition can break the order, so each step
        // runs just for its own case.
        if (removed.Count > 0)
            _tree.RemoveEmptyGroups();
        if (added.Count > 0)
        {
            _tree.Sorting(_order);
            _tabs.Sorting(_order);
        }
        _tree.UpdateGroupTimers();
        _tabs.UpdateNotification(instantly: true);
    }

    void HandleTileClick(string itemId)
    {
        if (_previewScreen is not null && _aggregator.TryGetPreviewInfo(itemId, out _))
            _previewScreen.Open(itemId, _previewListener);
        else
            Purchase(itemId);
    }

    void Purchase(string itemId) => _purchases.Start(itemId, locksAtOnce: false, HandlePurchaseEnd);

    void HandlePurchaseEnd(SlExecutionResult? result)
    {
        _previewScreen?.Close(_previewListener);
        var missing = toasts.ReportFailure(result);
        // The preview and the failure message are dealt with in any case, but the tree and the
        // tabs may be touched only while the window is open.
        if (_window.Current is null)
            return;
        HandleActualize();
        // A player who lacks this currency is taken to the tab where he can exchange for it.
        if (missing == DefinitionConst.soft)
            _tabs.SetTabSelect(DefinitionConst.shopTabExchange);
        _tabs.UpdateNotification(instantly: false);
    }

    void SetHoverLock(bool isLocked)
    {
        _window.Current?.SetHoverLock(isLocked);
        _previewScreen?.SetHoverLock(_previewListener, isLocked);
    }

    IEnumerator LockSlowPurchases()
    {
        // Time adds up only while a purchase is working and drops to 0 once none is. With frames
        // of 0.25 s, the fourth busy frame reaches 1 and locks. The lock is then set again on each
        // busy frame, which also covers a window opened in the meantime. This loop never unlocks;
        // the purchase queue holds SetHoverLock too.
        for (var busySeconds = 0f; ; busySeconds = _purchases.IsWorking ? busySeconds + ProcessAggregator!.DeltaTime : 0)
        {
            if (busySeconds >= SecondsBeforeLock)
                SetHoverLock(true);
            yield return null;
        }
    }
}
