namespace ApplicationSystems.DataModels;

/// <summary>Buys a shop item for in-game currency, or takes a gift.</summary>
[CommandName(WireNames.CmdClientShopExchange)]
public class CmdClientShopExchange(IDefinitionHolder definitions, IUnixDateTime clock) : PlayerCommand<SharedArgsSimpleString>
{
    public override SlExecutionResult CanExecute(IModelPlayerState context, SharedArgsSimpleString args)
    {
        var id = args.value;
        if (!definitions.IsOnSale(context, id, clock.UtcNow))
            return Error($"{id} not aviable");
        // The master needs up to 10 s to take an offer off the list whose gun or skin the player has got elsewhere. Only what he owns counts
        // here: client and master run all commands in the same order, but not at the same time.
        if (Find<RulesStartStop>(id)?.stop is InventoryItemExist stop && stop.CheckTrigger(new(context.PlayerState, clock, definitions)))
            return Error($"{id} not aviable");
        if (!definitions.TryGetTypedDefinition<DefinitionComponented>(id, out _))
            return BadDefinition($"{id} not DefinitionComponented");
        if (Find<ShopGift>(id) is null && Find<ShopPrice>(id) is null)
            return BadDefinition($"{id} not has ShopPrice and no ShopGift");
        if (Find<ItemList>(id) is not { content: var items })
            return BadDefinition($"{id} not has ItemList");
        if (items.DistinctBy(item => item.itemId).Count() != items.Count)
            return BadDefinition($"{id} names an item twice in its ItemList");
        if (FindPrice(id) is { } price)
        {
            var isOwned = context.PlayerState.TryGetCountItemsFromInventory(price.definitionId, out var owned);
            if (!isOwned || owned < price.count)
                return Lacks(price.definitionId, price.count - owned);
        }
        return new SlExecutionResultExtended(ExecutionResult.Done, context.GetChanges(items));
    }

    protected override SlExecutionResult Apply(IModelPlayerState context, SharedArgsSimpleString args)
    {
        var id = args.value;
        var state = context.PlayerState;
        var items = Find<ItemList>(id)!.content;
        var result = new SlExecutionResultExtended(ExecutionResult.Done, context.GetChanges(items));
        if (FindPrice(id) is { } price)
            state.FindItem(price.definitionId)!.Add(-price.count);
        if (ShopSale.FindUnpurchased(context, id, clock.UtcNow) is { } shopItem)
        {
            shopItem.isPurchased.Value = true;
            // A daily item stays in the list, so that it is not offered again before its day is over.
            if (!IsDaily(id))
                state.shopItems.Remove(shopItem);
        }
        var received = new SharedArgsItemList();
        foreach (var item in items)
        {
            context.TryAddInventoryItem(item.itemId, item.itemCount);
            received.Items.Add(item.itemId, item.itemCount);
        }
        state.notification.Add(new(NotificationType.AddItems, SharedJson.Write(received)));
        return result;
    }

    static SlExecutionResult BadDefinition(string message)
    {
        LoggerSharedLogic.LogError(message);
        return Error(message);
    }

    bool IsDaily(string id) =>
        Find<ShopSetupDaily>(DefinitionConst.definitionShopNew) is { } daily && (daily.items.Contains(id) || daily.giftItems.Contains(id));

    /// <summary>A gift is free, even if it has a price.</summary>
    DefinitionPrice? FindPrice(string id) => Find<ShopGift>(id) is null ? Find<ShopPrice>(id)?.price : null;

    T? Find<T>(string id)
        where T : class => definitions.TryGetDataTypedComponent<T>(id, out var component) ? component : null;
}
