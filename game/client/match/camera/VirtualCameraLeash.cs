namespace Game.Match;

/// <summary>Keeps a virtual camera on the same side of the level's walls and ceilings as the object that it follows.</summary>
public class VirtualCameraLeash : Component
{
    const float WallClearance = 0.3f;

    readonly RayHit[] _hits = new RayHit[8];

    public VirtualCamera Camera { get; set; } = null!;

    /// <summary>If set, the camera is dragged along at this horizontal distance (X) and height (Y).</summary>
    public Vector2? Offset { get; set; }

    /// <summary>After the camera rig, before the brain.</summary>
    protected override int Order => 4;

    protected override void Late()
    {
        if (Camera.Priority == 0 || !Camera.Follow.Exists())
            return;

        var anchor = Camera.Follow.Position;
        var way = Transform.Position - anchor;
        if (Offset is { } offset)
        {
            var side = Vectors.Normalize(way with { Y = 0 });
            way = (side == Vector3.Zero ? Vector3.UnitZ : side) * offset.X + Vector3.UnitY * offset.Y;
        }
        var free = World.Physics.DistanceToLevel(anchor, way, way.Length() + WallClearance, _hits) - WallClearance;
        Transform.Position = anchor + Vectors.Normalize(way) * Math.Max(free, WallClearance);
    }
}
