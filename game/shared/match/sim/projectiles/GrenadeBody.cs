using System.Numerics;
using Engine;

namespace Game.Match;

/// <summary>
/// Something small and round that flies, bounces off the level and rolls to rest, by the battle's steps. A rigid body would do the same
/// at twenty times the price.
/// </summary>
public class GrenadeBody : Component
{
    /// <summary>Metres a second below which it doesn't bounce any more.</summary>
    const float LEAST_BOUNCE = 0.6f;

    readonly Collider[] _met = new Collider[5];
    CapsuleCollider _shell = null!;

    /// <summary>Metres a second.</summary>
    public Vector3 Velocity { get; set; }

    public void Fly(float seconds)
    {
        // No part of the way is longer than the shell is wide: none leads through a wall.
        var parts = 2 + (int)(Velocity.Length() * seconds / _shell.Radius);
        for (var part = 0; part < parts; part++)
        {
            var fall = World.Physics.Gravity * (seconds / parts);
            Transform.Position += (Velocity + fall / 2) * (seconds / parts);
            Velocity += fall;
            MeetLevel();
        }
    }

    protected override void Woken() => _shell = Object.Get<CapsuleCollider>()!;

    void MeetLevel()
    {
        var count = World.Physics.OverlapSphere(
            Transform.Position,
            _shell.Radius,
            Layers.Of(PhysicsLayers.ServerLevel),
            _met,
            Triggers.Skip
        );
        foreach (var collider in _met.AsSpan(0, count))
        {
            if (!_shell.Penetrates(collider, out var normal, out var distance))
                continue;
            Transform.Position += normal * distance;
            var into = -Vector3.Dot(Velocity, normal);
            if (into <= 0)
                continue;
            var push = into > LEAST_BOUNCE ? into * (1 + _shell.Bounce) : into;
            var along = Velocity + normal * into;
            Velocity = Vectors.MoveTowards(along, Vector3.Zero, push * _shell.Friction) + normal * (push - into);
        }
    }
}
