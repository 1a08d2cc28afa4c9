/*
 * Plays simulated months with Collector, for 60 seeds at 5 and then at 20 matches a day, and holds
 * averages and medians of the results against fixed limits. The months run in parallel and are
 * gathered in a list before the first check. Median counts a goal that was not reached as the
 * player's full number of matches, and of 60 sorted values it takes the 31st.
 */
namespace Benchmarks.Balance;

/// <summary>How long the rewards between matches last, for players with little and with much time.</summary>
static class Economy
{
    const int Players = 60;

    public static void Run()
    {
        foreach (var matchesPerDay in new[] { 5, 20 })
        {
            Console.WriteLine($"{Players} players with {matchesPerDay} matches a day for {Collector.Days} days:");
            var players = Enumerable.Range(1, Players).AsParallel().Select(seed => Collector.Play(matchesPerDay, seed)).ToList();
            var first = $"in the first {Collector.FirstMatches} matches";
            Limits.AtLeast($"guns and skins owned {first}", players.Average(player => player.FirstCollected), 5.3, "");
            Limits.AtLeast($"upgrades {first}", players.Average(player => player.FirstUpgrades), 9.5, "");
            Limits.Between("every gun and skin is owned after", Median(players, player => player.MatchesUntilComplete), 95, 125, "matches");
            Limits.AtLeast("six grenades a match last for", Median(players, player => player.MatchesWithGrenades), 35, "matches");
            var offered = players.Where(player => player.HasPaidComeback is not null).ToList();
            Limits.AtLeast(
                $"of the {offered.Count} who see \"Comeback\", can pay for it before it ends",
                100.0 * offered.Count(player => player.HasPaidComeback == true) / offered.Count,
                90,
                "%"
            );
            // At 5 matches a day the month ends with match 150, so nobody has late matches and the
            // check is skipped. Both numbers are summed over the players first, as a single one
            // may have no late upgrades to divide by.
            if (players.Sum(player => player.LateMatches) is > 0 and var lateMatches)
                Limits.AtMost(
                    $"after {Collector.MatchesUntilLate} matches, each further upgrade takes",
                    (double)lateMatches / players.Sum(player => player.LateUpgrades),
                    10,
                    "matches"
                );
        }
    }

    /// <summary>Who did not get there counts with all the matches of the month.</summary>
    static int Median(List<Collector> players, Func<Collector, int?> matches) =>
        players.Select(player => matches(player) ?? player.Matches).Order().ElementAt(players.Count / 2);
}
