using System.Numerics;

namespace Engine;

/// <summary>
/// Emits particles in world space, which face the camera unless told otherwise. They are simulated only while visible, and catch up when
/// seen again.
/// </summary>
public sealed class ParticleEmitter : Renderer
{
    // The longest integration step.
    const float LongestStep = 0.05f;

    // How far below the emitter the ground is looked for, and how far above it flat particles lie.
    const float GroundDepth = 10;
    const float GroundClearance = 0.05f;

    // Pictures of fire and smoke leave a clear margin.
    const float FilledPart = 0.75f;

    Particle[] _particles = [];
    int _count;
    double _start;
    double _end = double.NegativeInfinity;
    double _seen;
    float _due;
    float _ground = float.NegativeInfinity;
    uint _random;

    struct Particle
    {
        public Vector3 Position;
        public Vector3 Speed;
        public float Size;
        public float Age;
        public float Life;
    }

    /// <summary>The emission time of one play, in seconds.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>True if it emits until it is stopped.</summary>
    public bool Loops { get; set; }

    /// <summary>True if it plays as soon as it is enabled.</summary>
    public bool PlaysAtOnce { get; set; }

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>Particles at the very beginning of a play.</summary>
    public int Burst { get; set; }

    /// <summary>The particle limit; nothing is emitted beyond it.</summary>
    public int MaxParticles { get; set; } = 100;

    /// <summary>Seconds that a particle lives, at least and at most.</summary>
    public Vector2 Life { get; set; } = new(0.5f, 1);

    /// <summary>Metres a second, at least and at most.</summary>
    public Vector2 Speed { get; set; } = new(1, 2);

    /// <summary>Size in metres at birth, at least and at most.</summary>
    public Vector2 Size { get; set; } = new(0.1f, 0.2f);

    /// <summary>How many times its first size a particle has at its end.</summary>
    public float Growth { get; set; } = 1;

    /// <summary>The half-angle of the emission cone around the object's forward direction; 180 emits in all directions.</summary>
    public float Spread { get; set; } = 20;

    /// <summary>Metres around the object within which particles begin.</summary>
    public float Radius { get; set; }

    /// <summary>The downward acceleration in metres per second squared; a negative value makes particles rise.</summary>
    public float Gravity { get; set; }

    /// <summary>The part of its speed that a particle loses in a second, 0 to 1.</summary>
    public float Drag { get; set; }

    /// <summary>How large a particle is drawn at most, for each metre between it and the eye. It keeps near ones from filling the picture.</summary>
    public float MaxSizeByDistance { get; set; } = float.PositiveInfinity;

    /// <summary>How many times as long as wide a particle is. Beyond 1, its long side lies along its flight.</summary>
    public float Stretch { get; set; } = 1;

    /// <summary>True if particles lie flat, on the ground if there is any, and face up.</summary>
    public bool IsFlat { get; set; }

    /// <summary>
    /// The layers of the ground. Particles stay above what was below the emitter when it began to play, so that it does not cut them
    /// off. With 0 there is no ground.
    /// </summary>
    public int GroundLayers { get; set; }

    /// <summary>Colours over a particle's life.</summary>
    public Gradient Colors { get; set; } = new(Color.White, Color.White.Fade(0));

    /// <summary>True while it emits or some particles may still be alive.</summary>
    public bool IsPlaying => IsRunning && World.GameTime < _end + Life.Y;

    /// <summary>Begins anew, and with it all emitters below this object. Living particles live on.</summary>
    public void Play() =>
        ForAllBelow(
            Transform,
            static emitter =>
            {
                if (emitter.World.GameTime >= emitter._end + emitter.Life.Y)
                    emitter._count = 0;
                emitter._start = emitter._seen = emitter.World.GameTime;
                emitter._end = emitter.Loops ? double.PositiveInfinity : emitter._start + emitter.Duration;
                emitter._due = emitter.Burst;
                emitter.FindGround();
            }
        );

    /// <summary>Stops emitting, here and in the emitters below. Live particles finish their lifetime.</summary>
    public void Stop() => ForAllBelow(Transform, static emitter => emitter._end = Math.Min(emitter._end, emitter.World.GameTime));

    static void ForAllBelow(Transform transform, Action<ParticleEmitter> act)
    {
        for (var i = 0; i < transform.Object.Components.Count; i++)
            if (transform.Object.Components[i] is ParticleEmitter emitter)
                act(emitter);
        for (var i = 0; i < transform.Children.Count; i++)
            ForAllBelow(transform.Children[i], act);
    }

    /// <inheritdoc/>
    public override Bounds Bounds
    {
        get
        {
            var fall = MathF.Abs(Gravity) * Life.Y * Life.Y / 2;
            var reach = Radius + Speed.Y * Life.Y + fall + Size.Y * MathF.Max(1, Growth) * MathF.Max(1, Stretch);
            var box = new Bounds(Transform.Position, Transform.Position).Grown(reach);
            // Some may have stayed behind when the object moved.
            for (var i = 0; i < _count; i++)
                box = box.With(_particles[i].Position);
            return box;
        }
    }

    /// <inheritdoc/>
    protected internal override void Enabled()
    {
        base.Enabled();
        if (PlaysAtOnce)
            Play();
    }

    /// <inheritdoc/>
    protected internal override void Disabled()
    {
        base.Disabled();
        _end = double.NegativeInfinity;
        _count = 0;
    }

    internal override void Draw(DrawList list, in View view)
    {
        if (!IsPlaying)
            return;
        CatchUp();
        if (_count == 0)
            return;
        var right = IsFlat ? Vector3.UnitX : Vector3.Transform(Vector3.UnitX, view.Rotation);
        var up = IsFlat ? Vector3.UnitZ : Vector3.Transform(Vector3.UnitY, view.Rotation);
        list.BeginLoose();
        for (var i = 0; i < _count; i++)
        {
            ref var particle = ref _particles[i];
            var age = particle.Age / particle.Life;
            var color = Colors.At(age);
            var half = particle.Size * (1 + (Growth - 1) * age) / 2;
            if (MaxSizeByDistance < float.PositiveInfinity)
                half = MathF.Min(half, MaxSizeByDistance * Vector3.Distance(particle.Position, view.Position) / 2);
            var x = right * half;
            var y = up * half;
            if (Stretch > 1)
            {
                var along = Vectors.Normalize(particle.Speed);
                x = along * (half * Stretch);
                y = Vectors.Normalize(Vector3.Cross(along, particle.Position - view.Position)) * half;
            }
            var center = particle.Position;
            if (_ground > float.NegativeInfinity)
                center.Y = IsFlat ? _ground + GroundClearance : MathF.Max(center.Y, _ground + half * FilledPart);
            list.AddQuad(
                new Vertex(center - x - y, color, new Vector2(0, 1)),
                new Vertex(center - x + y, color, new Vector2(0, 0)),
                new Vertex(center + x + y, color, new Vector2(1, 0)),
                new Vertex(center + x - y, color, new Vector2(1, 1))
            );
        }
        // Flat particles count as farther away, so that they are drawn behind what stands on them.
        var behind = IsFlat ? Vector3.Transform(Vector3.UnitZ, view.Rotation) * (Size.Y * MathF.Max(1, Growth) / 2) : default;
        list.EndLoose(Material, null, Transform.Position + behind);
    }

    void FindGround() =>
        _ground =
            GroundLayers != 0
            && World.Physics.CastRayNearest(Transform.Position, -Vector3.UnitY, GroundDepth, GroundLayers, out var hit, Triggers.Skip)
                ? hit.Point.Y
                : float.NegativeInfinity;

    void CatchUp()
    {
        if (_particles.Length != MaxParticles)
        {
            Array.Resize(ref _particles, MaxParticles);
            _count = Math.Min(_count, MaxParticles);
        }
        if (_random == 0)
            _random = (uint)Object.Id * 2654435761;
        var now = World.GameTime;
        if (_seen < now - Life.Y)
        {
            // Particles emitted before this time have expired.
            _seen = now - Life.Y;
            _count = 0;
            _due = 0;
        }
        while (_seen < now || _due >= 1)
        {
            var step = (float)Math.Min(now - _seen, LongestStep);
            Move(step);
            if (_seen < _end)
                _due += Rate * (float)Math.Min(step, _end - _seen);
            _seen = now - _seen <= LongestStep ? now : _seen + step;
            for (; _due >= 1; _due--)
                Throw(Between(new Vector2(0, step)));
        }
    }

    void Move(float seconds)
    {
        var kept = 0;
        var drag = MathF.Pow(1 - Math.Clamp(Drag, 0, 1), seconds);
        for (var i = 0; i < _count; i++)
        {
            var particle = _particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
                continue;
            particle.Speed.Y -= Gravity * seconds;
            particle.Speed *= drag;
            particle.Position += particle.Speed * seconds;
            _particles[kept++] = particle;
        }
        _count = kept;
    }

    void Throw(float age)
    {
        if (_count == _particles.Length)
            return;
        var off = float.DegreesToRadians(Between(new Vector2(0, Math.Clamp(Spread, 0, 180))));
        var around = Between(new Vector2(0, MathF.Tau));
        var direction = Vector3.Transform(
            new Vector3(MathF.Sin(off) * MathF.Cos(around), MathF.Sin(off) * MathF.Sin(around), MathF.Cos(off)),
            Transform.Rotation
        );
        var start =
            new Vector3(Between(new Vector2(-1, 1)), Between(new Vector2(-1, 1)), Between(new Vector2(-1, 1))) * (Radius / MathF.Sqrt(3));
        var speed = direction * Between(Speed);
        _particles[_count++] = new Particle
        {
            Position = Transform.Position + start + speed * age,
            Speed = speed,
            Size = Between(Size),
            Age = age,
            Life = MathF.Max(Between(Life), 0.001f),
        };
    }

    float Between(Vector2 range)
    {
        // These numbers affect only appearance, so each emitter has its own small generator.
        _random ^= _random << 13;
        _random ^= _random >> 17;
        _random ^= _random << 5;
        return range.X + (range.Y - range.X) * (_random >> 8) / (1 << 24);
    }
}
