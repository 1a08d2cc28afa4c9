namespace Game.Match;

/// <summary>The level's cover spots, as they were when the battle started.</summary>
public class ManagerHideaways(World world) : IInitializable
{
    /// <summary>Null if the level has no cover container.</summary>
    public List<Transform>? GetHideaways { get; private set; }

    public void Initialize() => GetHideaways = world.Find<HideawayMapContainer>()?.FindSpots();
}
