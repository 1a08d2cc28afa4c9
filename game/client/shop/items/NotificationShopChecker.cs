/*
 * Works out the badge number of a shop item by asking three small checkers and adding up their
 * answers. The gift and new-item checkers give 0 or 1, while the ticket checker gives the number
 * of tickets held. Each call reads the player's state afresh, so nothing here has to be reset when
 * that state changes.
 */
namespace Game.Client;

public interface INotificationChecker
{
    /// <summary>The number on the badge of a shop item.</summary>
    int GetCount(string shopItemId);
}

/// <summary>Counts untaken gifts, tickets and items that the player has not seen yet.</summary>
public class NotificationShopChecker(IDefinitionHolder definitions, IModelPlayerState player) : INotificationChecker
{
    /// <summary>
    /// The ticket setup is looked up once, when the checker is built. If the shop definition lacks
    /// it, null is passed on and the ticket checker answers 0.
    /// </summary>
    readonly INotificationChecker[] _checkers =
    [
        new ShopCheckIsGift(definitions, player),
        new ShopCheckIsTicket(
            definitions.TryGetDataTypedComponent<ShopSetupSelfItems>(DefinitionConst.definitionShopNew, out var selfItems)
                ? selfItems
                : null,
            player
        ),
        new ShopCheckNewItem(player, definitions),
    ];

    public int GetCount(string shopItemId) => _checkers.Sum(checker => checker.GetCount(shopItemId));

    sealed class ShopCheckIsGift(IDefinitionHolder definitions, IModelPlayerState player) : INotificationChecker
    {
        /// <summary>
        /// A gift that the player's shop items do not contain counts 0, the same as one already
        /// taken.
        /// </summary>
        public int GetCount(string shopItemId) =>
            definitions.TryGetDataTypedComponent<ShopGift>(shopItemId, out _)
            && player.TryGetShopItem(shopItemId, out var item)
            && !item.isPurchased.Value
                ? 1
                : 0;
    }

    sealed class ShopCheckIsTicket(ShopSetupSelfItems? selfItems, IModelPlayerState player) : INotificationChecker
    {
        /// <summary>
        /// The first group whose selfOpenItem is this shop item names the ticket to count. Three
        /// such tickets add 3 to the badge, not 1.
        /// </summary>
        public int GetCount(string shopItemId) =>
            selfItems?.groupItem.Find(group => group.selfOpenItem == shopItemId) is { } group
            && player.TryGetInventoryItem(group.targetItem, out var tickets)
                ? tickets.count.Value
                : 0;
    }

    sealed class ShopCheckNewItem(IModelPlayerState player, IDefinitionHolder definitions) : INotificationChecker
    {
        /// <summary>
        /// Gifts are left out because ShopCheckIsGift counts them. Otherwise an untaken gift with a
        /// NewItem notification would show 2.
        /// </summary>
        public int GetCount(string shopItemId) =>
            !definitions.TryGetDataTypedComponent<ShopGift>(shopItemId, out _)
            && player.TryGetNotification(NotificationType.NewItem, shopItemId, out _)
                ? 1
                : 0;
    }
}
