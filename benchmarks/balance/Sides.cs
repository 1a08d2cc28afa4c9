using Game.Core;
using Game.Match;
using Tests.Bots;

namespace Benchmarks.Balance;

/// <summary>Whether both sides of the first arena win equally often when equal teams of bots fight for its points.</summary>
static class Sides
{
    const string Map = "SceneGame_level_1";

    /// <summary>By chance alone, the share of one side among so many matches is off by 2.5 %.</summary>
    const int Matches = 400;

    static readonly int[] _ratings = [500, 1000, 1500, 2000];

    public static void Run()
    {
        var winners = new TeamNumber[Matches];
        Parallel.For(0, Matches, new() { MaxDegreeOfParallelism = Environment.ProcessorCount }, seed => winners[seed] = Play(seed));
        foreach (var seeds in Enumerable.Range(0, Matches).GroupBy(GetRating))
            Console.WriteLine(
                $"bots of {seeds.Key}: first team {seeds.Count(seed => winners[seed] == TeamNumber.First)}, second team {seeds.Count(seed => winners[seed] == TeamNumber.Second)}"
            );
        var share = 100 * winners.Average(GetShareOfFirst);
        Limits.Between($"{Map}, capture point: victories of the first team", share, 45, 55, "%");
    }

    static double GetShareOfFirst(TeamNumber winner) =>
        winner switch
        {
            TeamNumber.First => 1,
            TeamNumber.Second => 0,
            _ => 0.5,
        };

    static int GetRating(int seed) => _ratings[seed / 2 % _ratings.Length];

    static TeamNumber Play(int seed)
    {
        var rating = GetRating(seed);
        using var match = new BotMatch(seed, Map, Constants.Matches.CAPTURE_POINT, BotMatch.Team(rating, -10), BotMatch.Team(rating, -20));
        while (!match.IsOver)
        {
            match.Battle.Step();
            match.Observe();
        }
        return match.Result.IsDraw ? TeamNumber.Default : match.Result.WinnerTeam;
    }
}
