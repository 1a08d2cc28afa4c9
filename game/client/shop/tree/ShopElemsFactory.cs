/*
 * Turns an id from the shop's definition tree into an initialized controller: a group node becomes
 * a group, and any other node a tile. Setup has to come before Create, because it supplies the
 * tree, the tabs, the session and the aggregator that Create reads. Groups receive this factory in
 * their own Setup, and the clicks of the tiles made here come out through IntentClick.
 */
namespace Game.Client;

/// <summary>Makes the controllers of groups and tiles from the nodes of the shop's definition.</summary>
public class ShopElemsFactory(
    INotificationChecker badges,
    ManagerLocalization localization,
    IModelPlayerState player,
    IManagerLogicController manager,
    IDefinitionHolder definitions
) : LogicControllerBase
{
    readonly ShopItemBuilder _itemBuilder = new(badges, player, definitions, localization);
    LogicControllerShopTabs _tabs = null!;
    IShopNode _definitionRoot = null!;
    ModelShopSession _session = null!;
    LogicControllerShopItemAggregator _aggregator = null!;

    /// <summary>Carries the id of the clicked tile.</summary>
    public GameEvent<GameEventSimpleArg<string>> IntentClick { get; } = new();

    public void Setup(
        LogicControllerShopTabs tabs,
        IShopNode definitionRoot,
        ModelShopSession session,
        LogicControllerShopItemAggregator aggregator
    )
    {
        _tabs = tabs;
        _definitionRoot = definitionRoot;
        _session = session;
        _aggregator = aggregator;
    }

    public LogicControllerShopElem Create(string id, GuiControllerShopGroup viewContainer)
    {
        if (!_definitionRoot.TryGetNode(id, out var node))
            throw new ArgumentException($"Node:{id} not find in definitions");
        LogicControllerShopElem controller = node is ShopGroupNode group
            ? CreateGroup(group, viewContainer)
            : CreateTile(id, viewContainer);
        // Both branches have called Setup by now, so initialization finds the view container and
        // the data in place.
        controller.Initialize();
        return controller;
    }

    public void RemoveController(LogicControllerShopElem controller)
    {
        manager.RemoveController(controller);
        _tabs.Remove(controller.Id);
    }

    LogicControllerShopGroup CreateGroup(ShopGroupNode node, GuiControllerShopGroup viewContainer)
    {
        var group = manager.CreateController<LogicControllerShopGroup>();
        group.Setup(this, viewContainer, node, _session);
        // Only a group marked as a tab group gets an entry in the tabs.
        if (node.isTabGroup)
            _tabs.Create(node.id, node.tabGroupInfo, group);
        return group;
    }

    LogicControllerShopLeaf CreateTile(string id, GuiControllerShopGroup viewContainer)
    {
        // The definition decides the kind: an id with a ShopAdsItem component becomes an ads tile,
        // which is not connected to the price aggregator.
        LogicControllerShopLeaf tile = definitions.TryGetDataTypedComponent<ShopAdsItem>(id, out _)
            ? manager.CreateController<LogicControllerShopAdsItem>()
            : manager.CreateController<LogicControllerShopItem>().WithPrices(_aggregator);
        // First throws if the session has no item with this id, so the session has to cover the
        // tiles of the definition tree.
        tile.Setup(_session.Items.First(item => item.id == id), viewContainer, _itemBuilder);
        tile.SubscribeAggregator.Redispatch(tile.IntentClick, IntentClick);
        return tile;
    }
}
