using System.Numerics;

namespace Engine;

/// <summary>Vector arithmetic that never returns NaN.</summary>
public static class Vectors
{
    /// <summary>The vector at length 1, or zero if it is 0.00001 or shorter.</summary>
    public static Vector3 Normalize(Vector3 vector)
    {
        var length = vector.Length();
        return length > 0.00001f ? vector / length : Vector3.Zero;
    }

    /// <summary>The vector at length 1, or zero if it is 0.00001 or shorter.</summary>
    public static Vector2 Normalize(Vector2 vector)
    {
        var length = vector.Length();
        return length > 0.00001f ? vector / length : Vector2.Zero;
    }

    /// <summary>Degrees between two directions, 0 to 180; 0 if one of them is nearly nothing.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        var lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)));
    }

    /// <summary>Degrees between two directions in a plane, 0 to 180; 0 if one of them is nearly nothing.</summary>
    public static float Angle(Vector2 a, Vector2 b) => Angle(new Vector3(a, 0), new Vector3(b, 0));

    /// <summary>Divides axis by axis; where the divisor is 0, gives 0.</summary>
    public static Vector3 Divide(Vector3 a, Vector3 b) => new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);

    /// <summary>Moves from one point towards another by at most a distance.</summary>
    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float max)
    {
        var way = to - from;
        var length = way.Length();
        return length <= max || length == 0 ? to : from + way / length * max;
    }
}
