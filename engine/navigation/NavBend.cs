namespace Engine;

/// <summary>A convex corner of the border that a path can bend around.</summary>
struct NavBend
{
    public NavPlace At,
        Before,
        After;
    public int FirstWay,
        Edges;

    /// <summary>True if a straight line from a place is tangent to the corner, as the segments of shortest paths are.</summary>
    public readonly bool IsTangentFrom(NavPlace from)
    {
        var before = NavPlace.Turn(from, At, Before);
        var after = NavPlace.Turn(from, At, After);
        var slack = NavPlace.Distance(from, At);
        return before >= -slack && after >= -slack || before <= slack && after <= slack;
    }
}
