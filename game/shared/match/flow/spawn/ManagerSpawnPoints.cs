/*
 * Groups the level's spawn points by team and spreads spawns evenly over them. Initialize must run
 * first, as it fills the lists that GetSpawnPoint reads; each answer then raises the chosen
 * point's count, which steers the next choice.
 */
namespace Game.Match;

/// <summary>Hands out each team's spawn points, least used first.</summary>
public class ManagerSpawnPoints(IDefinitionHolder definitionHolder, World world) : IManagerSpawnPoints, IInitializable
{
    /// <summary>
    /// Scratch list of indices, reused between calls. The first point examined clears what the last
    /// call left, since its count is below int.MaxValue.
    /// </summary>
    readonly List<int> _leastUsedPoints = [];
    readonly Dictionary<TeamNumber, List<TeamPlace>> _teamSpawnPoints = [];

    public void Initialize()
    {
        // Every level has a capture-point definition with spawn points, whichever mode is played.
        foreach (var definition in definitionHolder.GetNeeded<DefinitionMatchCapturePoint>(this, "match").spawnPoints)
        {
            if (!_teamSpawnPoints.TryGetValue(definition.teamNumber, out var points))
                _teamSpawnPoints.Add(definition.teamNumber, points = []);
            points.Add(new(definition.Place!));
        }
    }

    public SpawnPlace GetSpawnPoint(TeamNumber team)
    {
        var points = _teamSpawnPoints[team];
        var leastUsed = _leastUsedPoints;
        var min = int.MaxValue;
        // Collects every point that shares the lowest count. With counts 2, 1, 1 the list goes
        // from [0] to [1] to [1, 2], and chance decides between the last two.
        for (var i = 0; i < points.Count; i++)
        {
            if (points[i].SpawnsCount > min)
                continue;
            if (points[i].SpawnsCount < min)
                leastUsed.Clear();
            min = points[i].SpawnsCount;
            leastUsed.Add(i);
        }
        var chosen = points[leastUsed[world.Host.Random.Int(0, leastUsed.Count)]];
        chosen.SpawnsCount++;
        return new(chosen.Place.Position, chosen.Place.Forward);
    }

    sealed class TeamPlace(Transform place)
    {
        public Transform Place { get; } = place;

        public int SpawnsCount { get; set; }
    }
}
