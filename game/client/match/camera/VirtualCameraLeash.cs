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
    const float LeastRoom = 1.8f;

    /// <summary>
    /// How many degrees to the left and right of a side must have room too, so that the swing begins before a corner hides the followed
    /// object.
    /// </summary>
    const float Breadth = 20;

    const float SwingDegreesPerSecond = 240;

    /// <summary>How quickly the swing begins and ends, a second. If it did so at once, the camera would tremble at a wall's edge.</summary>
    const float SwingSharpness = 20;

    /// <summary>Metres a second. The camera gives way to a wall at once, but takes its time to come out again.</summary>
    const float ReturnSpeed = 3;

    readonly RayHit[] _hits = new RayHit[8];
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
        var side = Vectors.Normalize((_end - anchor) with { Y = 0 });
        if (side == Vector3.Zero)
            side = Vector3.UnitZ;
        var seconds = World.FrameTime;
        var turn = FindTurn(anchor, side);
        if (turn != 0 && GetRoom(anchor, side) < MinRoom)
        {
            // No swing would be fast enough.
            side = Turn(side, turn);
            _swing = 0;
        }
        else
        {
            _swing = float.Lerp(MathF.Sign(turn) * SwingDegreesPerSecond, _swing, MathF.Exp(-SwingSharpness * seconds));
            side = Turn(side, _swing * seconds);
        }
        _end = anchor + side * Distance;
        _reach = Math.Min(GetRoom(anchor, side), _reach + ReturnSpeed * seconds);
        Transform.Position = anchor + Vectors.Normalize(WayTo(side)) * _reach;
    }

    /// <summary>The degrees from this side to the nearest one that has room, and 0 if this one has room or none has.</summary>
    float FindTurn(Vector3 anchor, Vector3 side)
    {
        if (HasRoom(anchor, side))
            return 0;
        for (var degrees = Breadth; degrees <= 180; degrees += Breadth)
        {
            if (HasRoom(anchor, Turn(side, degrees)))
                return degrees;
            if (HasRoom(anchor, Turn(side, -degrees)))
                return -degrees;
        }
        return 0;
    }

    bool HasRoom(Vector3 anchor, Vector3 side) =>
        GetRoom(anchor, side) >= LeastRoom
        && GetRoom(anchor, Turn(side, Breadth)) >= LeastRoom
        && GetRoom(anchor, Turn(side, -Breadth)) >= LeastRoom;

    float GetRoom(Vector3 anchor, Vector3 side)
    {
        var way = WayTo(side);
        var free = World.Physics.DistanceToLevel(anchor, way, way.Length() + WallClearance, _hits) - WallClearance;
        return Math.Max(free, WallClearance);
    }

    static Vector3 WayTo(Vector3 side) => side * Distance + Vector3.UnitY * Height;

    static Vector3 Turn(Vector3 side, float degrees) => Vector3.Transform(side, Rotations.FromEuler(0, degrees));
}
