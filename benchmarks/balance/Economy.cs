namespace Benchmarks.Balance;

static class Economy
{
    const int Players = 60;

    public static void Run()
    {
        foreach (var matchesPerDay in new[] { 5, 20 })
        {
            var players = Enumerable
                .Range(1, Players)
                .AsParallel()
                .WithDegreeOfParallelism(3)
                .Select(seed => Collector.Play(matchesPerDay, seed))
                .ToList();
            if (Environment.GetEnvironmentVariable("DUMP") is not null)
                foreach (var p in players.Take(3))
                    Console.WriteLine(p.Dump);
            Console.WriteLine(
                $"{matchesPerDay} a day: after ten {players.Average(p => p.CollectedAfterTen):0.0}, complete {players.Average(p => p.MatchesUntilComplete ?? 999):0} ({players.Count(p => p.MatchesUntilComplete is null)} never), grenades {players.Average(p => p.MatchesWithGrenades ?? 999):0}, comeback {players.Average(p => p.DiamondsAtComeback ?? 0):0} seen {players.Count(p => p.DiamondsAtComeback is not null)} paid {players.Count(p => p.CouldPayComeback)} late upgrades {players.Sum(p => p.LateUpgrades) / (double)Math.Max(1, players.Sum(p => p.LateMatches)):0.000}"
            );
        }
    }
}
