/*
 * Fills the tile that its base class creates with a price, an old price and, for grid items, a
 * preview of the content. WithPrices has to be called before initialization, which reads the
 * prices. Later changes of the purchased flag or the ticket count refresh the showcase and the
 * badge, but not the price or the button style set here.
 */
namespace Game.Client;

/// <summary>The tile of an item that is bought, opened for a ticket or taken as a gift.</summary>
public class LogicControllerShopItem(IDefinitionHolder definitions, IModelPlayerState player, IManagerLogicController manager)
    : LogicControllerShopLeaf
{
    LogicControllerShopItemAggregator _prices = null!;

    public LogicControllerShopItem WithPrices(LogicControllerShopItemAggregator prices)
    {
        _prices = prices;
        return this;
    }

    protected override void CustomInit()
    {
        definitions.TryGetDataTypedComponent<SimpleStyle>(DefinitionConst.btnGreen, out var style);
        CreateView(style);
        SubscribeAggregator.Redispatch(View.IntentShowInfo, IntentClick);
        SubscribeAggregator.ListenEvent(Model.isPurchased, (_, _) => Refresh());
        // Price and style are applied together, so the tile keeps what CreateView gave it if
        // either is missing.
        if (_prices.TryGetPrice(Id, out var price, out var icon) && style is not null)
        {
            View.SetPrice(price, icon);
            View.SetButtonStyle(style);
        }
        View.SetOldPrice(_prices.TryGetOldPrice(Id, out var oldPrice), oldPrice);

        // The count is followed if the price asks to show it and the player has an inventory entry
        // for that currency at this point.
        if (
            definitions.TryGetDataTypedComponent<ShopPrice>(Id, out var cost)
            && cost.showCount
            && player.TryGetInventoryItem(cost.price.definitionId, out var tickets)
        )
            SubscribeAggregator.ListenEvent(tickets.count, (_, _) => Refresh());
        if (definitions.RequireComponent<ItemShowcase>(Id).contentType == ItemShowcase.ContentType.ItemsGrid)
            ControllerAggregator
                .StartInnerController<LogicControllerPreviewItemList>(manager, list => list.Setup(View.ContentItemsPreviewDictionary))
                .PreviewItemsSet(definitions.GetContent(Id));
    }

    void Refresh()
    {
        Builder.SetupElemShowcase();
        UpdateNotificator();
    }
}
