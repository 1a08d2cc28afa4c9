namespace Game.Match;

/// <summary>A search among the level's marked spots, whose result is a private defend task.</summary>
public abstract class SpotSearchAction : AiAction
{
    Comparison<Transform>? _nearestFirst;

    protected ManagerCheckVisibleServer Visibility => Agent.Resolve<ManagerCheckVisibleServer>();

    protected void SortNearestFirst(List<Transform> spots) =>
        spots.Sort(_nearestFirst ??= (a, b) => DistanceSquaredTo(a).CompareTo(DistanceSquaredTo(b)));

    protected float DistanceSquaredTo(Transform spot) => Vector3.DistanceSquared(spot.Position, Agent.Position);
}
