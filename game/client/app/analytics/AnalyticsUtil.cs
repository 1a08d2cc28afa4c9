using ApplicationSystems.DataModels;
using Game.Utilities;

namespace Client;

/// <summary>Rounds a player's counts into the buckets that analytics events report.</summary>
public static class AnalyticsUtil
{
    static readonly (int Below, int Step)[] _matchCountSteps = [(10, 1), (21, 3), (70, 5), (160, 20), (500, 50)];
    static readonly (int Below, int Step)[] _boxCountSteps = [(11, 1), (101, 10), (int.MaxValue, 50)];

    public static int GetMatchCount(IModelPlayerState player) =>
        Utils.ClampBySize(player.PlayerState.statistic.matchCount, _matchCountSteps);

    /// <summary>Estimated from the matches played, not from the boxes opened.</summary>
    public static int GetBoxCount(IModelPlayerState player) => Utils.ClampBySize(player.PlayerState.statistic.matchCount, _boxCountSteps);
}
