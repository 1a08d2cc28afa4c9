using System.Numerics;

namespace Engine;

/// <summary>
/// A camera pose that a <see cref="CameraBrain"/> can adopt. The one with the highest priority is live, the most recent among equals. It
/// can follow a target or ride a <see cref="CameraDolly"/>.
/// </summary>
public sealed class VirtualCamera : Component
{
    /// <summary>The highest one is live.</summary>
    public int Priority
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (IsRunning)
                World.Visuals.Raise(this);
        }
    }

    /// <summary>Vertical field of view in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>What it belongs to. It moves along only with a <see cref="FollowOffset"/>.</summary>
    public Transform? Follow { get; set; }

    /// <summary>Where it stands, seen from what it follows: right, up and forward of it, upright. Null leaves it where it is.</summary>
    public Vector3? FollowOffset { get; set; }

    /// <summary>What it turns to; null leaves its rotation as it is. At a <see cref="CameraTargetGroup"/> it opens up until all of it shows.</summary>
    public Transform? LookAt { get; set; }

    /// <summary>Updates its pose and returns its field of view for a picture of this width over height.</summary>
    internal float Aim(float aspect)
    {
        if (Object.Get<CameraDolly>() is { Path: not null } dolly)
            Transform.Position = dolly.Path.At(dolly.PathPosition);
        else if (FollowOffset is { } offset && Follow.Exists())
            Transform.Position = Follow.Position + Vector3.Transform(offset, Rotations.FromEuler(0, Follow.Euler.Y));
        if (!LookAt.Exists())
            return FieldOfView;
        var group = LookAt.Object.Get<CameraTargetGroup>();
        group?.Gather();
        Transform.LookAt(LookAt.Position);
        if (group is null)
            return FieldOfView;
        var half = MathF.Atan2(group.Radius, Vector3.Distance(Transform.Position, LookAt.Position));
        var angle = Math.Clamp(float.RadiansToDegrees(half) * 2, FieldOfView, Math.Max(FieldOfView, 100));
        // A picture narrower than 4:3 shows as much to the sides as that one.
        var widening = MathF.Max(1, Canvas.MinWidth / Canvas.MinHeight / aspect);
        return float.RadiansToDegrees(MathF.Atan(MathF.Tan(float.DegreesToRadians(angle / 2)) * widening)) * 2;
    }

    /// <inheritdoc/>
    protected internal override void Enabled() => World.Visuals.Add(this);

    /// <inheritdoc/>
    protected internal override void Disabled() => World.Visuals.Remove(this);
}
