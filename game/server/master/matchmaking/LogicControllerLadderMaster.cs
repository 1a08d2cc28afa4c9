/*
 * Sets up ladders that pick their players from the queue by region, game type and, for standard
 * ladders, rating. CustomInit gives every Regions value its standard ladders, while newbie ladders
 * come only from CreateNewbiesLadder and are kept in _newbies for RestartNewbie. Each new ladder
 * gets its content before Initialize.
 */
namespace MasterServer;

/// <summary>Splits the one queue among independent ladders, two for each region.</summary>
public sealed class LogicControllerLadderMaster(IManagerLogicController managerController) : LogicControllerBase
{
    const int TopOfLowerBand = 3000;

    readonly Dictionary<Regions, LadderNewbies> _newbies = [];

    public void CreateLadderControllerForRegion(Regions region)
    {
        // Both bounds are inclusive, so 3000 falls into the lower band and 3001 into the upper,
        // with no gap or overlap.
        CreateStandardLadder(region, int.MinValue, TopOfLowerBand);
        CreateStandardLadder(region, TopOfLowerBand + 1, int.MaxValue);
    }

    /// <summary>
    /// Callers must keep a region's bands apart, since a rating inside two of them passes both
    /// filters.
    /// </summary>
    public void CreateStandardLadder(Regions region, int minMmr, int maxMmr)
    {
        var ladder = ControllerAggregator.CreateInnerController<LadderPatternMapAndBots>(managerController);
        ladder.SetContent(
            region,
            new PlayersFilterAnd(
                new PlayersFilterRegions(region),
                new PlayersFilterTypeGame(TypePlayers.shooter),
                new PlayersFilterRating(minMmr, maxMmr)
            )
        );
        ladder.Initialize();
    }

    /// <summary>Creates a region's only newbie ladder. At the start there is none.</summary>
    public void CreateNewbiesLadder(Regions region)
    {
        if (_newbies.ContainsKey(region))
            throw new ArgumentException($"{region} has a newbie ladder already.", nameof(region));
        var ladder = ControllerAggregator.CreateInnerController<LadderNewbies>(managerController);
        ladder.SetContent(region, new PlayersFilterAnd(new PlayersFilterRegions(region), new PlayersFilterTypeGame(TypePlayers.newbies)));
        ladder.Initialize();
        // Recorded last, so a setup that throws doesn't leave the region marked as taken.
        _newbies.Add(region, ladder);
    }

    /// <summary>Does nothing if the region has no newbie ladder.</summary>
    public void RestartNewbie(Regions region)
    {
        if (!_newbies.TryGetValue(region, out var ladder))
            return;
        // The same instance starts again, without another SetContent.
        ladder.Dispose();
        ladder.Initialize();
    }

    protected override void CustomInit()
    {
        foreach (var region in Enum.GetValues<Regions>())
            CreateLadderControllerForRegion(region);
    }

    /// <summary>
    /// Otherwise CreateNewbiesLadder would still refuse these regions.
    /// </summary>
    protected override void CustomUninit() => _newbies.Clear();
}
