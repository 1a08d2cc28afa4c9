namespace Engine;

/// <summary>A corner that a way can bend around, between two stretches of border.</summary>
struct NavBend
{
    public NavPlace At,
        Before,
        After;
    public int FirstWay,
        Ways;

    /// <summary>True if a straight way from a place only brushes the corner there, as the shortest ways do.</summary>
    public readonly bool IsTangentFrom(NavPlace from)
    {
        var before = NavPlace.Turn(from, At, Before);
        var after = NavPlace.Turn(from, At, After);
        var slack = NavPlace.Distance(from, At);
        return before >= -slack && after >= -slack || before <= slack && after <= slack;
    }
}
