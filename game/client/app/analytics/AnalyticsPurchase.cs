using ApplicationSystems;
using ApplicationSystems.DataModels;
using Game.Core;
using Game.Utilities;
using Keys = Game.Core.Constants.Analytics.EventKeys;

namespace Client;

/// <summary>Reports upgrades, purchases and opened offers.</summary>
public class AnalyticsPurchase(IAnalyticsManager analytics, IModelPlayerState player) : IAnalyticsPurchase
{
    const int CurrencyStep = 100;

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
        data[Keys.HARD_CURRENCY] = GetRounded(DefinitionConst.hard);
        data[Keys.SOFT_CURRENCY] = GetRounded(DefinitionConst.soft);
    }

    /// <summary>A missing currency counts as 0: a failure here would keep an applied upgrade from being sent to the master.</summary>
    int GetRounded(string currency)
    {
        player.PlayerState.TryGetCountItemsFromInventory(currency, out var count);
        return Utils.ClampBySize(count, CurrencyStep);
    }
}
