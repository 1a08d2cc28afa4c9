using Game.Utilities;

namespace Client;

/// <summary>Rounds a player's counts into the buckets that analytics events report.</summary>
public static class AnalyticsUtil
{
    const int CurrencyStep = 100;

    static readonly (int Below, int Step)[] _matchCountSteps = [(10, 1), (21, 3), (70, 5), (160, 20), (500, 50)];
    static readonly (int Below, int Step)[] _boxCountSteps = [(11, 1), (101, 10), (int.MaxValue, 50)];

    /// <summary>Returns 0 for a currency that the player has never had, since a report must not fail the action that it is about.</summary>
    public static int GetCurrency(IModelPlayerState player, string currency)
    {
        player.PlayerState.TryGetCountItemsFromInventory(currency, out var count);
        return count;
    }

    /// <inheritdoc cref="GetCurrency"/>
    public static int GetRoundedCurrency(IModelPlayerState player, string currency) =>
        Utils.ClampBySize(GetCurrency(player, currency), CurrencyStep);

    public static int GetMatchCount(IModelPlayerState player) =>
        Utils.ClampBySize(player.PlayerState.statistic.matchCount, _matchCountSteps);

    /// <summary>Estimated from the matches played, not from the boxes opened.</summary>
    public static int GetBoxCount(IModelPlayerState player) => Utils.ClampBySize(player.PlayerState.statistic.matchCount, _boxCountSteps);
}
