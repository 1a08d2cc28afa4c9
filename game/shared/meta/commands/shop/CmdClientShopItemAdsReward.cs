/*
 * Lets a player claim a shop item in return for an advert. CanExecute demands both the advert and
 * item-list components, a current sale and an elapsed timer. Apply then restarts the timer in the
 * player's state and adds the listed items to the inventory.
 */
namespace ApplicationSystems.DataModels;

/// <summary>Grants a shop item for watching an advert. All such items share one timer.</summary>
[CommandName(WireNames.CmdClientShopItemAdsReward)]
public class CmdClientShopItemAdsReward(IDefinitionHolder definitions, IUnixDateTime clock) : PlayerCommand<SharedArgsSimpleString>
{
    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsSimpleString args)
    {
        if (!definitions.TryGetDataTypedComponent<ShopAdsItem>(args.value, out _))
            return Error($"Item:{args.value} has't ShopAdsItem");
        if (!definitions.TryGetDataTypedComponent<ItemList>(args.value, out _))
            return Error($"{args.value} not has ItemList");
        if (!definitions.IsOnSale(context, args.value, clock.UtcNow))
            return Error($"{args.value} not aviable");
        // With 1000 stored, a clock of 990 refuses with 10 seconds left, 1000 still refuses with
        // 0, and 1001 passes.
        var secondsLeft = context.PlayerState.adsRewards.nextRewardedTime - clock.UtcNow;
        return secondsLeft < 0
            ? Done()
            : new SlExecutionResultExtended(ExecutionResult.NoResources, new ResultNoTime(secondsLeft), "noTimeReload");
    }

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleString args)
    {
        // Apply ignores both lookup results and relies on the checks in CanExecute; a missing
        // component would throw below.
        definitions.TryGetDataTypedComponent<ShopAdsItem>(args.value, out var advert);
        definitions.TryGetDataTypedComponent<ItemList>(args.value, out var items);
        context.PlayerState.adsRewards.nextRewardedTime = clock.UtcNow + advert!.rechargeSec;
        foreach (var item in items!.content)
            context.TryAddInventoryItem(item.itemId, item.itemCount);
        return Done();
    }
}
