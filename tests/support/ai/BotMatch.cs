using Tests.Simulation;

namespace Tests.Bots;

/// <summary>A match of bots alone under the shipped rules, which notes where they get stuck and who takes which point.</summary>
public sealed class BotMatch : IDisposable
{
    /// <summary>More than the longest match and its last chance.</summary>
    const double LongestSeconds = 700;

    readonly List<BotWatch> _watches = [];

    public BotMatch(int seed, string map, string mode, IReadOnlyList<DefinitionParamsAi> first, IReadOnlyList<DefinitionParamsAi> second)
    {
        Battle = new(seed, new() { matchType = mode, mapName = map });
        foreach (var (one, other) in first.Zip(second))
        {
            // Whoever is created first also shoots first within a step, so the sides take turns from seed to seed.
            if (seed % 2 == 0)
                Battle.AddBot(one, TeamNumber.First);
            Battle.AddBot(other, TeamNumber.Second);
            if (seed % 2 != 0)
                Battle.AddBot(one, TeamNumber.First);
        }
        foreach (var (_, character) in Battle.Get<ManagerControllerCharacters>().Controllers)
            _watches.Add(new(character));
        if (Battle.Battle.Container.TryResolve<ManagerNetworkModelsCapturePoints>() is not { } points)
            return;
        foreach (var (_, point) in points.Models)
        {
            Points.Add(point.DefinitionID);
            point.TeamOwner.OnValueChanged.AddSubscription((_, owner) => Captures.Add((point.DefinitionID, owner.Value)));
        }
    }

    public ServerBattle Battle { get; }

    public List<string> Points { get; } = [];

    public HashSet<(string Point, TeamNumber Team)> Captures { get; } = [];

    public IReadOnlyList<BotWatch> Watches => _watches;

    public ManagerNetworkModelMatchResult Result => Battle.Get<ManagerNetworkModelMatchResult>();

    public double Seconds { get; private set; }

    public bool IsOver => Result.MatchIsCompleted.Value || Seconds > LongestSeconds;

    /// <summary>Copies of the five authored records nearest to a rating, with ids from the given one downwards.</summary>
    public static List<DefinitionParamsAi> Team(int rating, int firstID)
    {
        var team = DefinitionBotsBalance
            .LoadAuthored(ServerBattle.Library)
            .bots.OrderBy(bot => Math.Abs(bot.BaseMMR - rating))
            .Take(5)
            .ToList();
        foreach (var bot in team)
            bot.id = firstID--;
        return team;
    }

    /// <summary>To be called after each step of the battle.</summary>
    public void Observe()
    {
        Seconds += World.FixedStep;
        foreach (var watch in _watches)
            watch.Observe();
    }

    public void Dispose() => Battle.Dispose();
}
