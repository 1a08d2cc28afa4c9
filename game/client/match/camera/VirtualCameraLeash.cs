namespace Game.Match;

/// <summary>
/// Drags a virtual camera along behind the object that it follows, on the same side of the level's walls. Where a wall would push it
/// close, it swings round to the nearest side that has room.
/// </summary>
public class VirtualCameraLeash : Component
{
    const float Distance = 3;
    const float Height = 0.5f;
    const float WallClearance = 0.3f;

    /// <summary>Closer than this, a followed head fills the picture, so the camera changes its side at once.</summary>
    const float MinRoom = 1;

    /// <summary>With less room, the camera looks for another side.</summary>
    const float WantedRoom = 1.8f;

    /// <summary>Degrees between the sides that the camera can choose from. They are fixed, so that it comes to rest between two walls.</summary>
    const float SideStep = 10;

    /// <summary>
    /// How many sides to the left and right of a side must have room too, so that the swing begins before a corner hides the followed
    /// object.
    /// </summary>
    const int Breadth = 2;

    /// <summary>Half the width that must be free on each side. Neighbouring sides overlap, so that no post is missed between them.</summary>
    const float HalfWidth = 0.2f;

    /// <summary>How fast the camera swings: degrees a second for each degree that is left.</summary>
    const float SwingSpeed = 8;

    const float MaxDegreesPerSecond = 400;

    /// <summary>How quickly the swing begins and ends, a second. If it did so at once, the camera would jerk at a wall's edge.</summary>
    const float SwingSharpness = 20;

    /// <summary>Metres a second. The camera gives way to a wall at once, but takes its time to come out again.</summary>
    const float ReturnSpeed = 3;

    readonly RayHit[] _hits = new RayHit[8];
    readonly Collider[] _walls = new Collider[1];
    Transform? _followed;

    /// <summary>Where the camera would be without walls. It alone decides the side, since a wall may push the camera anywhere.</summary>
    Vector3 _end;
    float _reach;
    float _swing;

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
        if (_followed != Camera.Follow)
        {
            _followed = Camera.Follow;
            _end = Transform.Position;
            _reach = Distance;
            _swing = 0;
        }

        var anchor = _followed.Position;
        var side = float.RadiansToDegrees(MathF.Atan2(_end.X - anchor.X, _end.Z - anchor.Z));
        var seconds = World.FrameTime;
        var turn = FindTurn(anchor, side);
        var speed = Math.Clamp(turn * SwingSpeed, -MaxDegreesPerSecond, MaxDegreesPerSecond);
        _swing = float.Lerp(speed, _swing, MathF.Exp(-SwingSharpness * seconds));
        var next = side + _swing * seconds;
        if (turn != 0 && GetRoom(anchor, next) < MinRoom)
        {
            next = side + turn;
            _swing = 0;
        }
        _end = anchor + WayTo(next);
        _reach = Math.Min(GetRoom(anchor, next), _reach + ReturnSpeed * seconds);
        Transform.Position = anchor + Vectors.Normalize(WayTo(next)) * _reach;
    }

    /// <summary>The degrees from an angle to the nearest side that has room; 0 if the side at this angle has room, or none has.</summary>
    float FindTurn(Vector3 anchor, float angle)
    {
        var here = (int)MathF.Round(angle / SideStep);
        if (HasRoom(anchor, here))
            return 0;
        for (var away = 1; away * SideStep <= 180; away++)
        {
            if (HasRoom(anchor, here + away))
                return (here + away) * SideStep - angle;
            if (HasRoom(anchor, here - away))
                return (here - away) * SideStep - angle;
        }
        return 0;
    }

    bool HasRoom(Vector3 anchor, int side)
    {
        for (var beside = side - Breadth; beside <= side + Breadth; beside++)
        {
            var end = anchor + Vectors.Normalize(WayTo(beside * SideStep)) * WantedRoom;
            if (World.Physics.OverlapCapsule(anchor, end, HalfWidth, Layers.Of(PhysicsLayers.Level), _walls, Triggers.Skip) > 0)
                return false;
        }
        return true;
    }

    float GetRoom(Vector3 anchor, float angle)
    {
        var way = WayTo(angle);
        var free = World.Physics.DistanceToLevel(anchor, way, way.Length() + WallClearance, _hits) - WallClearance;
        return Math.Max(free, WallClearance);
    }

    /// <summary>From the followed object to the camera, if no wall is in the way.</summary>
    static Vector3 WayTo(float angle) => Vector3.Transform(new(0, Height, Distance), Rotations.FromEuler(0, angle));
}
