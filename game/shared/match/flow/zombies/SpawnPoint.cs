using Game.Utilities;

namespace Game.Match;

/// <summary>A circular spawn area. Characters face its forward direction.</summary>
public class SpawnPoint : Component
{
    public float Radius { get; set; } = 2;

    public SpawnPlace GetSpawnPoint() =>
        new(Utils.GetCircleRandomPosition(World.Host.Random, Transform.Position, Radius), Transform.Forward);
}
