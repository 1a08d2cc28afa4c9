using Engine;

namespace Game.Match;

/// <summary>A piece of a level that is put together when the match begins. Sits on its root.</summary>
public class MapPart : Component
{
    /// <summary>Comes to lie on the way out of the part before.</summary>
    public Transform ConnectorIn { get; set; } = null!;

    /// <summary>The next part goes on from here, the way it points.</summary>
    public Transform ConnectorOut { get; set; } = null!;

    public SpawnPoint? CurrentSpawnPoint { get; set; }

    /// <summary>Metres on the way from in to out.</summary>
    public int Length { get; set; } = 80;
}
