using Game.Definitions;

namespace ApplicationSystems.DataModels;

/// <summary>Answers what the shop offers to a player. A client may name any definition, so every command that grants an item asks here.</summary>
static class ShopSale
{
    public static bool IsOnSale(this IDefinitionHolder definitions, IModelPlayerState player, string id) =>
        FindUnpurchased(player, id) is not null
        || definitions.TryGetDataTypedComponent<ShopSetupConstant>(DefinitionConst.definitionShopNew, out var constant)
            && constant.items.Contains(id)
        || definitions.TryGetDataTypedComponent<ShopSetupSelfItems>(DefinitionConst.definitionShopNew, out var self)
            && self.groupItem.Exists(group => group.selfOpenItem == id || group.shopOpenItem == id);

    public static ModelShopItem? FindUnpurchased(IModelPlayerState player, string id) =>
        player.PlayerState.shopItems.Find(item => item.id == id && !item.isPurchased.Value);
}
