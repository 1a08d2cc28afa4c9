namespace Game.Match;

/// <summary>Every object below this one marks a spot for bots.</summary>
public abstract class SpotContainer : Component
{
    /// <summary>Depth first with parents before children, inactive objects included.</summary>
    public List<Transform> FindSpots()
    {
        List<Transform> spots = [];
        Collect(Transform, spots);
        return spots;
    }

    static void Collect(Transform parent, List<Transform> spots)
    {
        foreach (var child in parent.Children)
        {
            spots.Add(child);
            Collect(child, spots);
        }
    }
}

/// <summary>Holds the level's cover spots. A level has at most one.</summary>
public class HideawayMapContainer : SpotContainer;

/// <summary>Holds spots with a long view. A level may have several.</summary>
public class SniperPositionsContainer : SpotContainer;
