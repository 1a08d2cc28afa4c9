/*
 * Each report fills a dictionary obtained from the analytics manager and hands it back to the
 * manager to be sent under the event's name. The two shop events begin in StartShopEvent, which
 * adds the match count and the currencies, while an upgrade adds the currencies alone. The
 * player's state is only read, and its figures go out rounded.
 */
using Keys = Game.Core.Constants.Analytics.EventKeys;

namespace Client;

/// <summary>Reports upgrades, purchases and opened offers.</summary>
public class AnalyticsPurchase(IAnalyticsManager analytics, IModelPlayerState player) : IAnalyticsPurchase
{
    public void SendUpgradeItem(string itemDefinitionId, int level)
    {
        var data = analytics.GetDataContainer;
        AddCurrencies(data);
        data[Keys.InventoryItemId] = itemDefinitionId;
        data[Keys.ItemLVL] = level;
        analytics.SendEvent(Constants.Analytics.armoryUpgrade, data);
    }

    public void SendShopPurchaseItem(string itemDefinitionId)
    {
        var data = StartShopEvent();
        data[Keys.InventoryItemId] = itemDefinitionId;
        analytics.SendEvent(Constants.Analytics.shopPurchase, data);
    }

    public void SendOpenOfferWindow(string offerId, string location)
    {
        var data = StartShopEvent();
        data[Keys.ShopItemId] = offerId;
        data["location"] = location;
        analytics.SendEvent(Constants.Analytics.openOffer, data);
    }

    Dictionary<string, object?> StartShopEvent()
    {
        var data = analytics.GetDataContainer;
        data[Keys.MatchCount] = AnalyticsUtil.GetMatchCount(player);
        AddCurrencies(data);
        return data;
    }

    void AddCurrencies(Dictionary<string, object?> data)
    {
        // The amounts are rounded in steps of 100, and a currency that the player has never had is
        // reported as 0.
        data[Keys.HARD_CURRENCY] = AnalyticsUtil.GetRoundedCurrency(player, DefinitionConst.hard);
        data[Keys.SOFT_CURRENCY] = AnalyticsUtil.GetRoundedCurrency(player, DefinitionConst.soft);
    }
}
