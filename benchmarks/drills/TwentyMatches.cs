namespace Benchmarks.Drills;

/// <summary>
/// One client plays twenty short matches in a row, each on a new game server. Memory is the resident size of the process. The master's
/// rises by a few megabytes with a level managed heap: the runtime recompiles methods as they become hot, and keeps its scratch memory.
/// A single size says little, because it includes freed memory that the C library and the garbage collector have yet to return. So medians
/// of several matches are compared.
/// </summary>
static class TwentyMatches
{
    const int Matches = 20;
    const int MatchesToWarmUp = 5;
    const int MatchesOfMedian = 5;
    const int FightSeconds = 5;

    public static void Run(Site site)
    {
        // Otherwise the C library keeps freed memory for each of many threads. The processes of the drill inherit the variable.
        Environment.SetEnvironmentVariable("MALLOC_ARENA_MAX", "2");
        site.Open();
        var player = site.EnterLobby("client");
        Dictionary<Participant, List<double>> megabytes = new() { [player] = [], [site.Master] = [] };
        for (var match = 1; match <= Matches; match++)
        {
            site.StartMatch(player);
            site.Wait(FightSeconds);
            site.EndMatch(player);
            site.WaitForLobby(player);
            site.Wait(1);
            foreach (var (participant, sizes) in megabytes)
                sizes.Add(participant.Process.Megabytes);
            site.Note($"after match {match, 2}: client {megabytes[player][^1]:0.0} MB, master {megabytes[site.Master][^1]:0.0} MB");
        }
        site.Expect("each match is rewarded once", player.Status.Rewards == Matches, $"{player.Status.Rewards} rewards");
        foreach (var (participant, sizes) in megabytes)
        {
            var warm = Median(sizes[MatchesToWarmUp..(MatchesToWarmUp + MatchesOfMedian)]);
            var last = Median(sizes[^MatchesOfMedian..]);
            site.Expect(
                $"the {participant.Name} stays within 10 % of its memory after the first matches",
                last <= warm * 1.1,
                $"{warm:0} MB in matches {MatchesToWarmUp + 1} to {MatchesToWarmUp + MatchesOfMedian}, {last:0} MB in the last {MatchesOfMedian} ({100 * last / warm - 100:+0.0;-0.0} %)"
            );
        }
    }

    static double Median(IEnumerable<double> sizes) => sizes.Order().ElementAt(MatchesOfMedian / 2);
}
