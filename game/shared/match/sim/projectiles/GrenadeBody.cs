namespace Game.Match;

/// <summary>
/// A small sphere that flies, bounces off the level and rolls, stepped by the battle. A rigid body would cost twenty times as much.
/// </summary>
public class GrenadeBody : Component
{
    /// <summary>The speed in metres per second below which it stops bouncing.</summary>
    const float MIN_BOUNCE_SPEED = 0.6f;

    readonly Collider[] _met = new Collider[5];
    CapsuleCollider _shell = null!;

    /// <summary>The velocity in metres per second.</summary>
    public Vector3 Velocity { get; set; }

    public void Fly(float seconds)
    {
        // Substeps are shorter than the sphere's size, which prevents tunnelling.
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
            var push = into > MIN_BOUNCE_SPEED ? into * (1 + _shell.Bounce) : into;
            var along = Velocity + normal * into;
            Velocity = Vectors.MoveTowards(along, Vector3.Zero, push * _shell.Friction) + normal * (push - into);
        }
    }
}
