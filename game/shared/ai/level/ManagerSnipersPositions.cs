namespace Game.Match;

/// <summary>The level's sniper spots, as they were when the battle started.</summary>
public class ManagerSnipersPositions(World world) : IInitializable, IDisposable
{
    /// <summary>Shared by all bots, each of which sorts it in place.</summary>
    public List<Transform> SnipersPositions { get; } = [];

    public void Initialize()
    {
        List<SniperPositionsContainer> containers = [];
        world.FindAll(containers);
        foreach (var container in containers)
            SnipersPositions.AddRange(container.FindSpots());
    }

    public void Dispose() => SnipersPositions.Clear();
}
