/*
 * Walks the level's hideaways from nearest to farthest and stops at the first that is out of sight
 * of the listed damage dealers. The spot becomes a small defend task made by the tactics center.
 */
namespace Game.Match;

/// <summary>Makes a task of the nearest cover spot that no recent damage dealer sees; fails if there is none.</summary>
public sealed class FindHideawayTask(Parameter<TacticsTaskModel?> tacticTask) : SpotSearchAction
{
    const float Radius = 0.2f;

    readonly List<Transform> _hideaways = [];

    protected override string? Init()
    {
        // Copied into a list of its own, so sorting does not reorder the manager's. Null leaves it
        // empty, and the search then fails.
        _hideaways.AddRange(Agent.Resolve<ManagerHideaways>().GetHideaways ?? []);
        return null;
    }

    protected override void Execute()
    {
        if (Agent.TacticsCenter is { } center && FindSpot() is { } spot)
        {
            tacticTask.Value = center.CreateDefendTask(spot.Position, Radius);
            End(true);
        }
        else
            End(false);
    }

    Transform? FindSpot()
    {
        SortNearestFirst(_hideaways);
        foreach (var spot in _hideaways)
            if (IsHidden(spot))
                return spot;
        return null;
    }

    /// <summary>
    /// With no damage dealers listed, any spot counts as hidden and the nearest one wins.
    /// </summary>
    bool IsHidden(Transform spot)
    {
        foreach (var (dealer, _) in Agent.LastDamageDealers)
            if (Visibility.CheckVisibleCharacterFromPosition(dealer, spot.Position))
                return false;
        return true;
    }
}
