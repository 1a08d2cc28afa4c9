/*
 * Builds the list of shop items in a fixed order: constant ones, those in the player's state, then
 * one per ticket group. CustomInit must run first, because it loads the definition that supplies
 * the first and last parts.
 */
namespace Game.Client;

public interface IShopItemsCalculator
{
    /// <summary>The shop items to show now.</summary>
    List<ModelShopItem> GetActualItems();
}

/// <summary>Joins the constant items, the player's timed items and the items that depend on his tickets.</summary>
public class ShopItemsShopItemsActualizer(IDefinitionHolder definitionHolder, IModelPlayerState modelPlayerState)
    : LogicControllerBase,
        IShopItemsCalculator
{
    /// <summary>
    /// Null until CustomInit finds the definition. While it is null, GetActualItems returns just
    /// the player's own items.
    /// </summary>
    DefinitionShopNew? _definitionShop;

    public List<ModelShopItem> GetActualItems()
    {
        var state = modelPlayerState.PlayerState;
        List<ModelShopItem> items = [];
        if (_definitionShop?.TryGetTypedComponent<ShopSetupConstant>(out var constant) == true)
            items.AddRange(constant.items.Select(CreateDefault));
        items.AddRange(state.shopItems);
        // Each group yields one item: selfOpenItem with at least one ticket, shopOpenItem with
        // none. A ticket missing from the state compares as null > 0, which is false, so it counts
        // as none.
        if (_definitionShop?.TryGetTypedComponent<ShopSetupSelfItems>(out var selfItems) == true)
            foreach (var group in selfItems.groupItem)
                items.Add(CreateDefault(state.FindItem(group.targetItem)?.count.Value > 0 ? group.selfOpenItem : group.shopOpenItem));
        return items;
    }

    protected override void CustomInit() => definitionHolder.TryGetTypedDefinition(DefinitionConst.definitionShopNew, out _definitionShop);

    static ModelShopItem CreateDefault(string id) => new() { id = id, endTime = long.MaxValue };
}
