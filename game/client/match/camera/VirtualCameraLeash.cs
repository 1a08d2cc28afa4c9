namespace Game.Match;

/// <summary>Drags a virtual camera along behind the object that it follows, on the same side of the level's walls.</summary>
public class VirtualCameraLeash : Component
{
    const float Distance = 3;
    const float Height = 0.5f;
    const float WallClearance = 0.3f;

    readonly RayHit[] _hits = new RayHit[8];

    public VirtualCamera Camera { get; set; } = null!;

    /// <summary>After the camera rig, before the brain.</summary>
    protected override int Order => 4;

    protected override void Late()
    {
        if (Camera.Priority == 0 || !Camera.Follow.Exists())
            return;

        var anchor = Camera.Follow.Position;
        var side = Vectors.Normalize((Transform.Position - anchor) with { Y = 0 });
        var way = (side == Vector3.Zero ? Vector3.UnitZ : side) * Distance + Vector3.UnitY * Height;
        var free = World.Physics.DistanceToLevel(anchor, way, way.Length() + WallClearance, _hits) - WallClearance;
        Transform.Position = anchor + Vectors.Normalize(way) * Math.Max(free, WallClearance);
    }
}
