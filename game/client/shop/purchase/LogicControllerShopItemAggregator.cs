using System.Diagnostics.CodeAnalysis;

namespace Game.Client;

/// <summary>The purchase chain: it picks the handler that can obtain a shop item, and answers what the item costs.</summary>
public class LogicControllerShopItemAggregator(
    ManagerLocalization localization,
    Container context,
    IDefinitionHolder definitions,
    IErrorHandler errorHandler
) : LogicControllerBase
{
    const string NoPrice = "Not SETUP";

    PurchaseRequestTask[] _handlers = [];

    public PurchaseRequestTask GetHandler(string productId) =>
        _handlers.First(handler => handler.CanHandle(productId)).Clone().SetContent(productId);

    public DoCheckAndUseImmediately CreateUseImmediately(Action<bool> setHolder) => context.Make<DoCheckAndUseImmediately>(this, setHolder);

    public bool TryGetPreviewInfo(string definitionId, [NotNullWhen(true)] out ShopPreviewScreen? preview) =>
        definitions.TryGetDataTypedComponent(definitionId, out preview);

    public bool TryGetPrice(string itemId, out string text, out Sprite? icon)
    {
        text = NoPrice;
        icon = null;
        try
        {
            if (definitions.TryGetDataTypedComponent<ShopPrice>(itemId, out var cost))
            {
                icon =
                    !cost.showCount && definitions.TryGetTypedDefinition<DefinitionItem>(cost.price.definitionId, out var currency)
                        ? currency.uiSmallSprite?.Value
                        : null;
                text = cost.showCount ? localization.GetTranslate("key_open") : $"{cost.price.count}";
                return true;
            }
            if (definitions.TryGetDataTypedComponent<ShopGift>(itemId, out _))
            {
                text = localization.GetTranslate("key_gift");
                return true;
            }
            if (definitions.TryGetDataTypedComponent<ShopAdsItem>(itemId, out _))
                text = "";
        }
        catch (Exception exception)
        {
            errorHandler.Process(exception);
        }
        return false;
    }

    public bool TryGetOldPrice(string itemId, out string text)
    {
        text = "";
        if (
            !definitions.TryGetDataTypedComponent<ItemShowcase>(itemId, out var showcase)
            || showcase.profit < 1
            || !definitions.TryGetDataTypedComponent<ShopPrice>(itemId, out var cost)
        )
            return false;
        text = $"{Math.Round(cost.price.count + cost.price.count * (decimal)(showcase.profit / 100f))}";
        return true;
    }

    protected override void CustomInit() =>
        _handlers = [
            context.Make<PurchaseExchangeHandler>(),
            context.Make<PurchaseAdsHandler>(),
            context.Make<PurchaseBoxOpenHandler>(),
            new PurchaseDefaultHandler(),
        ];
}
