namespace ApplicationSystems.DataModels;

/// <summary>
/// Replaces the player's timed shop items with the master's new list. The list may have been computed before a purchase, so an item
/// that stays keeps the player's own purchase flag, and an offer that arrives as purchased is not put on sale again.
/// </summary>
[CommandName(WireNames.CmdClientShopItemsActualize)]
public class CmdClientShopItemsActualize(IDefinitionHolder definitions) : PlayerCommand<SharedArgsShopItems>
{
    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsShopItems args)
    {
        var state = context.PlayerState;
        foreach (var ended in state.shopItems.FindAll(item => !args.shopItems.Exists(item.IsSameOffer)))
        {
            state.shopItems.Remove(ended);
            foreach (var notification in state.notification.FindAll(notification => Announces(notification, ended)))
                state.notification.Remove(notification);
        }

        var added = args
            .shopItems.FindAll(item => !state.shopItems.Exists(item.IsSameOffer) && !IsPurchasedOffer(item))
            .ConvertAll(item => item.Copy());
        if (added.Count > 0)
            state.shopItems.AddRange(added);
        foreach (var item in added)
        {
            state.notification.Add(new(NotificationType.NewItem, item.id));
            if (definitions.TryGetDataTypedComponent<ShopPreviewScreen>(item.id, out var preview) && preview.addOfferNotify)
                state.notification.Add(new(NotificationType.OfferPopup, item.id));
        }
        state.OnShopActualize.Dispatch(this, GameEventArgs.Empty);
        return Done();
    }

    static bool IsPurchasedOffer(ModelShopItem item) => item.isPurchased.Value && item.processor != Processor.Daily;

    static bool Announces(ModelNotification notification, ModelShopItem item) =>
        notification.notificationTargetData == item.id
        && notification.NotificationType is NotificationType.OfferPopup or NotificationType.NewItem;
}
