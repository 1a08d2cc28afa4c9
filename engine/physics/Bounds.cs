using System.Numerics;

namespace Engine;

/// <summary>A box along the axes of the world.</summary>
struct Bounds(Vector3 min, Vector3 max)
{
    public Vector3 Min = min;
    public Vector3 Max = max;

    /// <summary>Holds nothing; grows to whatever is added.</summary>
    public static Bounds Empty => new(new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));

    public readonly Vector3 Center => (Min + Max) * 0.5f;

    /// <summary>Half its surface: how likely a query is to run into it.</summary>
    public readonly float HalfArea
    {
        get
        {
            var size = Vector3.Max(Max - Min, Vector3.Zero);
            return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
        }
    }

    public static Bounds Of(Vector3 a, Vector3 b) => new(Vector3.Min(a, b), Vector3.Max(a, b));

    public static Bounds Of(Vector3 a, Vector3 b, Vector3 c) => new(Vector3.Min(Vector3.Min(a, b), c), Vector3.Max(Vector3.Max(a, b), c));

    public readonly Bounds With(in Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public readonly Bounds Grown(float by) => new(Min - new Vector3(by), Max + new Vector3(by));

    public readonly bool Touches(in Bounds other) => Vector3.LessThanOrEqualAll(Min, other.Max) && Vector3.LessThanOrEqualAll(other.Min, Max);
}
