using Game.Core.Shared;

namespace Game.Client;

/// <summary>Buys for in-game currency or takes a gift. It reports the local check and does not wait for the master.</summary>
public class PurchaseExchangeHandler(IDefinitionHolder definitions, IManagerSharedLogicClient sharedLogic, IAnalyticsPurchase analytics)
    : PurchaseRequestTask
{
    public override bool CanHandle(string productId) =>
        definitions.TryGetDataTypedComponent<ShopPrice>(productId, out _)
        || definitions.TryGetDataTypedComponent<ShopGift>(productId, out _);

    public override PurchaseRequestTask Clone() => new PurchaseExchangeHandler(definitions, sharedLogic, analytics);

    protected override IEnumerator Execute()
    {
        var check = sharedLogic.CanExecuteCommand<CmdClientShopExchange>(Args);
        if (check.IsDone)
        {
            sharedLogic.ExecuteCommand<CmdClientShopExchange>(Args);
            analytics.SendShopPurchaseItem(ProductId);
        }
        Result = check;
        yield break;
    }
}
