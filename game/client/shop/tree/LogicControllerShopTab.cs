/*
 * Controls one tab of the shop's tab bar, whose badge sums up the badges of its group. Setup has
 * to run before initialization, which creates the tab's view and passes its clicks on through
 * IntentSelect. Selecting the tab also removes the new-item notifications of the group's tiles
 * through shared commands, then refreshes the badges of the tab and the tiles.
 */
using Game.Core.Shared;

namespace Game.Client;

public class LogicControllerShopTab(
    IManagerSharedLogicClient sharedLogic,
    IDefinitionHolder definitions,
    ManagerLocalization localization,
    INotificationChecker badges
) : LogicControllerBase
{
    GuiControllerShopTabs _container = null!;
    GuiControllerShopTab _view = null!;
    LogicControllerShopGroup _group = null!;

    public GameEvent<GameEventSimpleArg<string>> IntentSelect { get; } = new();
    public string TabId { get; private set; } = "";

    public void Setup(string tabId, GuiControllerShopTabs container, LogicControllerShopGroup group)
    {
        TabId = tabId;
        _container = container;
        _group = group;
    }

    public void SetSelect(bool isSelected)
    {
        _view.SetSelected(isSelected);
        if (isSelected)
            RemoveTabNewItemsNotification();
    }

    public void UpdateNotification(bool instantly)
    {
        // The group and its nested groups count along with the tiles: 0 on the group and 2 and 1
        // on its tiles give 3. A sum of 0 turns the mark off.
        var count = _group.GetNodes().Sum(node => badges.GetCount(node.Id));
        _view.SetText(ShopItemBuilder.GetBadgeText(count));
        _view.SetNotification(count > 0, instantly);
    }

    protected override void CustomInit()
    {
        _view = _container.AddOrUpdate<GuiControllerShopTab>(TabId, GuiControllerShopTabs.TabView)!;
        _view.SetId(TabId);
        _view.Set(localization.GetTranslate(definitions.RequireComponent<ShopGroupInfo>(TabId).nameKey), isSelected: false);
        SubscribeAggregator.Redispatch(_view.IntentSelect, IntentSelect);
        _view.SetNotification(false, instantly: true);
    }

    protected override void CustomUninit() => _container.Remove(TabId);

    /// <summary>Stops at the first badge that has another cause, such as an untaken gift.</summary>
    void RemoveTabNewItemsNotification()
    {
        var tiles = _group.GetNodes().OfType<LogicControllerShopLeaf>().ToList();
        // The filter is lazy, so a tile's count is read when the loop reaches it, after the
        // commands for the tiles before it.
        foreach (var tile in tiles.Where(tile => badges.GetCount(tile.Id) > 0))
        {
            var args = new SharedArgsNotification(NotificationType.NewItem, tile.Id);
            if (!sharedLogic.CanExecuteCommand<CmdClientRemoveNotification>(args).IsDone)
                return;
            // An offer that was bought outside the shop has left its mark behind, so there are two when it comes back.
            do sharedLogic.ExecuteCommand<CmdClientRemoveNotification>(args);
            while (sharedLogic.CanExecuteCommand<CmdClientRemoveNotification>(args).IsDone);
            UpdateNotification(instantly: false);
            tiles.ForEach(each => each.UpdateNotificator());
        }
    }
}
