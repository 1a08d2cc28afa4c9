using System.Numerics;

namespace Engine;

/// <summary>Rotations in the world's sense: yaw +90° takes +Z to +X, positive pitch looks down, positive roll takes X to Y.</summary>
public static class Rotations
{
    /// <summary>Turns by roll (z), then pitch (x), then yaw (y), in degrees.</summary>
    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(
            float.DegreesToRadians(degrees.Y),
            float.DegreesToRadians(degrees.X),
            float.DegreesToRadians(degrees.Z)
        );

    /// <summary>Turns by roll, then pitch, then yaw, in degrees.</summary>
    public static Quaternion FromEuler(float pitch, float yaw, float roll = 0) => FromEuler(new Vector3(pitch, yaw, roll));

    /// <summary>Pitch, yaw and roll in degrees, each in 0 to 360; a level view has a pitch of exactly 0.</summary>
    public static Vector3 ToEuler(Quaternion rotation)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        if (MathF.Abs(forward.Y) > 0.999999f)
        {
            // Straight up or down, yaw and roll turn about the same axis: all of it counts as yaw.
            var right = Vector3.Transform(Vector3.UnitX, rotation);
            return new Vector3(forward.Y > 0 ? 270 : 90, Positive(MathF.Atan2(-right.Z, right.X)), 0);
        }
        var pitch = MathF.Asin(Math.Clamp(-forward.Y, -1, 1));
        var yaw = MathF.Atan2(forward.X, forward.Z);
        var up = Vector3.Transform(Vector3.UnitY, rotation);
        var side = Vector3.Transform(Vector3.UnitX, rotation);
        var roll = MathF.Atan2(side.Y, up.Y);
        return new Vector3(Positive(pitch), Positive(yaw), Positive(roll));
    }

    /// <summary>Faces a direction with the head up. A direction of nearly no length gives no rotation.</summary>
    public static Quaternion Look(Vector3 direction)
    {
        var flat = MathF.Sqrt(direction.X * direction.X + direction.Z * direction.Z);
        if (flat <= 0.00001f && MathF.Abs(direction.Y) <= 0.00001f)
            return Quaternion.Identity;
        var yaw = flat <= 0.00001f ? 0 : MathF.Atan2(direction.X, direction.Z);
        return Quaternion.CreateFromYawPitchRoll(yaw, -MathF.Atan2(direction.Y, flat), 0);
    }

    /// <summary>Degrees from one rotation to the other, 0 to 180.</summary>
    public static float Angle(Quaternion a, Quaternion b)
    {
        var dot = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1);
        return dot > 0.999999f ? 0 : float.RadiansToDegrees(2 * MathF.Acos(dot));
    }

    /// <summary>Turns from one rotation towards the other by at most some degrees.</summary>
    public static Quaternion TurnTowards(Quaternion from, Quaternion to, float maxDegrees)
    {
        var angle = Angle(from, to);
        return angle <= maxDegrees ? to : Quaternion.Slerp(from, to, maxDegrees / angle);
    }

    /// <summary>The rotation part of the way from one to the other, along the shorter way, at even speed.</summary>
    public static Quaternion Slerp(Quaternion from, Quaternion to, float part) => Quaternion.Slerp(from, to, Math.Clamp(part, 0, 1));

    /// <summary>As <see cref="Slerp"/>, cheaper and not quite at even speed.</summary>
    public static Quaternion Lerp(Quaternion from, Quaternion to, float part) => Quaternion.Lerp(from, to, Math.Clamp(part, 0, 1));

    static float Positive(float radians)
    {
        var degrees = float.RadiansToDegrees(radians);
        // Noise around zero would read as almost a full turn.
        if (MathF.Abs(degrees) < 0.0001f)
            return 0;
        return degrees < 0 ? degrees + 360 : degrees;
    }
}
