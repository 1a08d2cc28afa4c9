namespace Client.Views;

/// <summary>
/// A soft dark disc on the ground below a character, without which he seems to float wherever the sun casts no shadow. It follows him under
/// a jump, grows as long as his body when he lies, tilts with a ramp and shrinks at an edge, which it would stick out of.
/// </summary>
public sealed class GroundShade : Component
{
    const float Width = 2.2f;
    const float WidthAtEdge = 0.8f;

    /// <summary>Metres a second.</summary>
    const float WidthChange = 6;

    /// <summary>The distance from the centre at which the height of the ground is sampled on each side.</summary>
    const float Around = 0.6f;

    const float Unevenness = 0.12f;
    const float Depth = 20;

    /// <summary>Rays start this far above the hips, since those of a ragdoll can be below the ground.</summary>
    const float Above = 0.5f;

    static readonly Quaternion _flat = Rotations.FromEuler(90, 0);

    float _width = Width;

    public Transform Hips { get; set; } = null!;

    public Transform Head { get; set; } = null!;

    public Renderer Disc { get; set; } = null!;

    /// <summary>After the bodies have taken their poses.</summary>
    protected override int Order => 20;

    protected override void Late()
    {
        var hips = Hips.Position;
        var middle = GroundBelow(hips);
        Disc.IsEnabled = middle > float.NegativeInfinity;
        if (!Disc.IsEnabled)
            return;

        var left = GroundBelow(hips - Vector3.UnitX * Around);
        var right = GroundBelow(hips + Vector3.UnitX * Around);
        var back = GroundBelow(hips - Vector3.UnitZ * Around);
        var front = GroundBelow(hips + Vector3.UnitZ * Around);
        var isEven = MathF.Abs(left + right - 2 * middle) < Unevenness && MathF.Abs(back + front - 2 * middle) < Unevenness;
        var up = isEven ? Vector3.Normalize(new(left - right, 2 * Around, back - front)) : Vector3.UnitY;
        var tilt = Quaternion.Normalize(new(Vector3.Cross(Vector3.UnitY, up), 1 + up.Y));
        var change = WidthChange * World.FrameTime;
        _width = isEven ? MathF.Min(_width + change, Width) : MathF.Max(_width - change, WidthAtEdge);

        var lying = (Head.Position - hips) with { Y = 0 };
        var disc = Disc.Transform;
        disc.Set(new(hips.X, middle + 0.03f, hips.Z), tilt * Rotations.Look(lying) * _flat);
        disc.LocalScale = new(_width, _width + 2 * lying.Length(), 1);
    }

    float GroundBelow(Vector3 place) =>
        World.Physics.CastRayNearest(
            place + Vector3.UnitY * Above,
            -Vector3.UnitY,
            Depth,
            Layers.Of(PhysicsLayers.Level),
            out var ground,
            Triggers.Skip
        )
            ? ground.Point.Y
            : float.NegativeInfinity;
}
