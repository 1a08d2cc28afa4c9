namespace Game.Match;

/// <summary>
/// Drags a virtual camera along behind the object that it follows, on the same side of the level's walls. Where a wall would push it
/// too close, it swings round to the nearest side that has room.
/// </summary>
public class VirtualCameraLeash : Component
{
    const float Distance = 3;
    const float Height = 0.5f;
    const float WallClearance = 0.3f;

    /// <summary>Closer than this, the followed head would fill the picture.</summary>
    const float LeastDistance = 1.8f;

    const float DegreesBetweenSides = 20;
    const float SwingDegreesPerSecond = 240;

    /// <summary>It gives way to a wall at once, but takes its time to come out again, or it would flicker at the wall's edge.</summary>
    const float ReturnSpeed = 3;

    readonly RayHit[] _hits = new RayHit[8];
    Transform? _followed;

    /// <summary>Where the camera would be without walls. It decides the side, so that a wall that pushes the camera doesn't.</summary>
    Vector3 _end;
    float _reach;

    public VirtualCamera Camera { get; set; } = null!;

    /// <summary>After the camera rig, before the brain.</summary>
    protected override int Order => 4;

    protected override void Late()
    {
        if (Camera.Priority == 0 || !Camera.Follow.Exists())
        {
            _followed = null;
            return;
        }

        var anchor = Camera.Follow.Position;
        if (_followed != Camera.Follow)
        {
            _followed = Camera.Follow;
            _end = Transform.Position;
            _reach = Distance;
        }
        var side = Vectors.Normalize((_end - anchor) with { Y = 0 });
        side = Swing(anchor, side == Vector3.Zero ? Vector3.UnitZ : side);
        _end = anchor + side * Distance;
        _reach = Math.Min(GetRoom(anchor, side), _reach + ReturnSpeed * World.FrameTime);
        Transform.Position = anchor + Vectors.Normalize(WayTo(side)) * _reach;
    }

    /// <summary>Turns towards the nearest side that has room.</summary>
    Vector3 Swing(Vector3 anchor, Vector3 side)
    {
        if (GetRoom(anchor, side) >= LeastDistance)
            return side;
        for (var degrees = DegreesBetweenSides; degrees <= 180; degrees += DegreesBetweenSides)
            foreach (var way in (ReadOnlySpan<float>)[degrees, -degrees])
                if (GetRoom(anchor, Turn(side, way)) >= LeastDistance)
                    return Turn(side, Math.Clamp(way, -SwingDegreesPerSecond * World.FrameTime, SwingDegreesPerSecond * World.FrameTime));
        return side;
    }

    static Vector3 Turn(Vector3 side, float degrees) => Vector3.Transform(side, Rotations.FromEuler(0, degrees));

    static Vector3 WayTo(Vector3 side) => side * Distance + Vector3.UnitY * Height;

    float GetRoom(Vector3 anchor, Vector3 side)
    {
        var way = WayTo(side);
        var free = World.Physics.DistanceToLevel(anchor, way, way.Length() + WallClearance, _hits) - WallClearance;
        return Math.Max(free, WallClearance);
    }
}
