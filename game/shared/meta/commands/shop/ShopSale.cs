namespace ApplicationSystems.DataModels;

/// <summary>Answers what the shop offers to a player. A client may name any definition, so every command that grants an item asks here.</summary>
static class ShopSale
{
    /// <summary>How long an ended item can still be bought, because a lost link may have held up the purchase.</summary>
    const long GraceSeconds = 60;

    /// <param name="now">In Unix seconds.</param>
    public static bool IsOnSale(this IDefinitionHolder definitions, IModelPlayerState player, string id, long now) =>
        FindUnpurchased(player, id, now) is not null
        || definitions.TryGetDataTypedComponent<ShopSetupConstant>(DefinitionConst.definitionShopNew, out var constant)
            && constant.items.Contains(id)
        || definitions.TryGetDataTypedComponent<ShopSetupSelfItems>(DefinitionConst.definitionShopNew, out var self)
            && self.groupItem.Exists(group => group.selfOpenItem == id || group.shopOpenItem == id);

    /// <inheritdoc cref="IsOnSale"/>
    public static ModelShopItem? FindUnpurchased(IModelPlayerState player, string id, long now) =>
        player.PlayerState.shopItems.Find(item => item.id == id && !item.isPurchased.Value && now - GraceSeconds < item.endTime);
}
