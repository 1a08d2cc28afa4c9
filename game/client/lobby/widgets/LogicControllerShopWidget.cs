/*
 * Keeps the badge equal to the sum of new things over the items the shop offers now. CustomInit
 * subscribes to added and removed notifications and to shop updates, and each of them leads to a
 * full recount in UpdateCount, so no running total can drift.
 */
using Client;

namespace Game.Client;

/// <summary>Shows on the hub's shop button how much is new in the shop, and passes its click on.</summary>
public class LogicControllerShopWidget(IManagerLogicController manager, IDefinitionHolder definitions, IModelPlayerState modelPlayerState)
    : LogicControllerBase
{
    readonly NotificationShopChecker _notificationChecker = new(definitions, modelPlayerState);
    GuiControllerLobbyShopWidget _widget = null!;
    ShopItemsShopItemsActualizer _calculator = null!;

    public GameEvent<GameEventSimpleArg<string>> IntentShopOpen { get; } = new();

    /// <summary>
    /// Has to be called before initialization, because CustomInit subscribes to the widget's event.
    /// </summary>
    public void Setup(GuiControllerLobbyShopWidget widget) => _widget = widget;

    /// <summary>
    /// Items with counts of 2, 0 and 1 give a badge of 3; an empty shop gives 0.
    /// </summary>
    public void UpdateCount() =>
        _widget.SetNotificationCount(_calculator.GetActualItems().Sum(item => _notificationChecker.GetCount(item.id)));

    protected override void CustomInit()
    {
        var state = modelPlayerState.PlayerState;
        SubscribeAggregator.Redispatch(_widget.IntentShopOpen, IntentShopOpen);
        SubscribeAggregator.ListenEvent(state.notification.OnAddItem, (_, _) => UpdateCount());
        SubscribeAggregator.ListenEvent(state.notification.OnRemoveItem, (_, _) => UpdateCount());
        SubscribeAggregator.ListenEvent(state.OnShopActualize, (_, _) => UpdateCount());
        _calculator = ControllerAggregator.CreateInnerController<ShopItemsShopItemsActualizer>(manager);
        _calculator.Initialize();
        // The events report only later changes, so the first count is made here.
        UpdateCount();
    }
}
