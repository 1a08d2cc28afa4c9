/*
 * Wraps another analytics manager and enriches chosen events on their way through. SendEvent
 * compares the key with a fixed list, has FillBaseInfo complete the data if it matches, and then
 * passes the event on either way. Other code can call FillBaseInfo itself for events that are not
 * on the list.
 */
namespace Client;

public interface IAnalyticsFiller
{
    /// <summary>Adds those of the player's base fields that the data lacks.</summary>
    void FillBaseInfo(Dictionary<string, object?> data);
}

/// <summary>Adds the player's base fields, such as his match count, to the events listed here, and forwards all events.</summary>
public class AnalyticsFiller(IModelPlayerState player, IDefinitionHolder definitions, IAnalyticsManager inner)
    : IAnalyticsManager,
        IAnalyticsFiller
{
    /// <summary>
    /// Keys are compared exactly, including case. A new event gets the base fields through
    /// SendEvent only if its key is added here.
    /// </summary>
    static readonly string[] _filledEvents =
    [
        Constants.Analytics.ENTER_LOBBY,
        Constants.Analytics.ENTER_GAME,
        AnalyticsArmory.OpenedEvent,
        Constants.Analytics.ADVERTISEMENT_VIDEO_WATCHED,
        "shop_Open",
        Constants.Analytics.openOffer,
        Constants.Analytics.PLAYER_BATTLE_FINISH,
        Constants.Analytics.showOffer,
        Constants.Analytics.armoryUpgrade,
        Constants.Analytics.showRateUs,
        Constants.Analytics.shopAddItem,
        Constants.Analytics.shopPurchase,
    ];

    public Dictionary<string, object?> GetDataContainer => inner.GetDataContainer;

    public void SendEvent(string eventKey, Dictionary<string, object?> data, Dictionary<Type, IAnalyticsEventResolver>? resolvers = null)
    {
        // The fields go into the caller's own dictionary, not into a copy.
        if (_filledEvents.Contains(eventKey))
            FillBaseInfo(data);
        inner.SendEvent(eventKey, data, resolvers);
    }

    public void SendCrashReport(string error, string stacktrace) => inner.SendCrashReport(error, stacktrace);

    public void FillBaseInfo(Dictionary<string, object?> data)
    {
        // Before the player's state is loaded, the event still goes out, only without the base
        // fields.
        if (player.PlayerState is not { } state)
        {
            LoggerApplication.LogDebug("Players state is not loaded!");
            return;
        }
        data.TryAdd(Constants.Analytics.EventKeys.MatchCount, AnalyticsUtil.GetMatchCount(player));
        data.TryAdd(Constants.Analytics.EventKeys.AnyDonate, state.statistic.isAnyDonate);
        data.TryAdd(Constants.Analytics.EventKeys.BoxCount, AnalyticsUtil.GetBoxCount(player));
        // Counts inventory entries whose definition is a weapon: three weapons and two skins give
        // 3.
        data.TryAdd(
            Constants.Analytics.EventKeys.OpenWeapons,
            state.inventory.Count(item => definitions.TryGetTypedDefinition<DefinitionWeapon>(item.definitionId, out _))
        );
    }
}
