using System.Numerics;

namespace Engine;

/// <summary>An axis-aligned rectangle, given by its lower left and upper right corners.</summary>
public readonly record struct Area(Vector2 Min, Vector2 Max)
{
    /// <summary>Width and height.</summary>
    public Vector2 Size => Max - Min;

    /// <summary>The point in its middle.</summary>
    public Vector2 Center => (Min + Max) / 2;

    /// <summary>True if nothing lies in it.</summary>
    public bool IsEmpty => Max.X <= Min.X || Max.Y <= Min.Y;

    /// <summary>True if a point lies in it; its left and lower edge belong to it, the others don't.</summary>
    public bool Contains(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X < Max.X && point.Y < Max.Y;

    /// <summary>The intersection of two areas.</summary>
    public Area And(Area other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));
}
