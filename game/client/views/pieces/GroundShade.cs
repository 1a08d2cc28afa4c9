using System.Numerics;
using Engine;
using Game.Match;

namespace Client.Views;

/// <summary>
/// A soft dark disc on the ground below a character, without which he seems to float wherever the sun casts no shadow. It follows him under
/// a jump, and grows as long as his body when he lies.
/// </summary>
public sealed class GroundShade : Component
{
    const float Width = 2.2f;
    const float Depth = 20;

    /// <summary>A limp body's hips may lie in the ground.</summary>
    const float Above = 0.5f;

    static readonly Quaternion _flat = Rotations.FromEuler(90, 0);

    public Transform Hips { get; set; } = null!;

    public Transform Head { get; set; } = null!;

    public Renderer Disc { get; set; } = null!;

    /// <summary>After the bodies have taken their poses.</summary>
    protected override int Order => 20;

    protected override void Late()
    {
        var hips = Hips.Position;
        var from = hips + Vector3.UnitY * Above;
        Disc.IsEnabled = World.Physics.CastRayNearest(
            from,
            -Vector3.UnitY,
            Depth,
            Layers.Of(PhysicsLayers.Level),
            out var ground,
            Triggers.Skip
        );
        if (!Disc.IsEnabled)
            return;
        var lying = (Head.Position - hips) with { Y = 0 };
        var disc = Disc.Transform;
        disc.Set(ground.Point + Vector3.UnitY * 0.03f, Rotations.Look(lying) * _flat);
        disc.LocalScale = new(Width, Width + 2 * lying.Length(), 1);
    }
}
