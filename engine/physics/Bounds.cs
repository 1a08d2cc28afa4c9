using System.Numerics;

namespace Engine;

/// <summary>A box along the axes of the world, or of an object's own space.</summary>
public struct Bounds(Vector3 min, Vector3 max)
{
    /// <summary>The corner with the smallest numbers.</summary>
    public Vector3 Min = min;

    /// <summary>The corner with the greatest numbers.</summary>
    public Vector3 Max = max;

    /// <summary>Holds nothing; grows to whatever is added.</summary>
    public static Bounds Empty => new(new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));

    /// <summary>The centre of the box.</summary>
    public readonly Vector3 Center => (Min + Max) * 0.5f;

    /// <summary>Half its size.</summary>
    public readonly Vector3 Extents => (Max - Min) * 0.5f;

    /// <summary>Half the surface area, for the surface area heuristic.</summary>
    public readonly float HalfArea
    {
        get
        {
            var size = Vector3.Max(Max - Min, Vector3.Zero);
            return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
        }
    }

    /// <summary>The smallest box around two points.</summary>
    public static Bounds Of(Vector3 a, Vector3 b) => new(Vector3.Min(a, b), Vector3.Max(a, b));

    /// <summary>The smallest box around three points.</summary>
    public static Bounds Of(Vector3 a, Vector3 b, Vector3 c) => new(Vector3.Min(Vector3.Min(a, b), c), Vector3.Max(Vector3.Max(a, b), c));

    /// <summary>The smallest box around some points; <see cref="Empty"/> around none.</summary>
    public static Bounds Of(ReadOnlySpan<Vector3> points)
    {
        var box = Empty;
        foreach (var point in points)
            box = box.With(point);
        return box;
    }

    /// <summary>The smallest box that holds this one and a point.</summary>
    public readonly Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    /// <summary>The smallest box that holds both.</summary>
    public readonly Bounds With(in Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The same box with each side moved out by some metres.</summary>
    public readonly Bounds Grown(float by) => new(Min - new Vector3(by), Max + new Vector3(by));

    /// <summary>The box around this one after it was scaled, turned and moved.</summary>
    public readonly Bounds Transform(in Matrix4x4 matrix)
    {
        var center = Vector3.Transform(Center, matrix);
        var half = Extents;
        var reach =
            Vector3.Abs(new Vector3(matrix.M11, matrix.M12, matrix.M13)) * half.X
            + Vector3.Abs(new Vector3(matrix.M21, matrix.M22, matrix.M23)) * half.Y
            + Vector3.Abs(new Vector3(matrix.M31, matrix.M32, matrix.M33)) * half.Z;
        return new Bounds(center - reach, center + reach);
    }

    /// <summary>True if they have a point in common.</summary>
    public readonly bool Touches(in Bounds other) =>
        Vector3.LessThanOrEqualAll(Min, other.Max) && Vector3.LessThanOrEqualAll(other.Min, Max);
}
