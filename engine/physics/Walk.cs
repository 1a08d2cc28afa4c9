using System.Numerics;

namespace Engine;

/// <summary>
/// The collide-and-slide state of one <see cref="Mover"/> move. Nothing is kept between moves, so a replay gives the same result.
/// </summary>
ref struct Walk
{
    /// <summary>Feet within this distance of the ground count as grounded.</summary>
    const float Near = 0.02f;

    /// <summary>Contacts within this distance of each other count as one.</summary>
    const float Same = 1e-4f;

    /// <summary>A contact whose normal has a smaller Y supports the body only while it is climbing.</summary>
    const float Lean = 0.5f;

    const int MaxTurns = 6;

    /// <summary>The contact that stopped a sweep.</summary>
    struct Touch
    {
        /// <summary>The fraction of the move at which the contact happens.</summary>
        public float Part;

        /// <summary>The contact normal, from the obstacle to the body.</summary>
        public Vector3 Normal;

        /// <summary>The normal of the most level face at the contact.</summary>
        public Vector3 Face;

        public Vector3 Point;
    }

    readonly ReadOnlySpan<Obstacle> _obstacles;
    readonly float _radius;

    /// <summary>The capsule's radius plus its skin width.</summary>
    readonly float _reach;

    readonly float _height;
    readonly float _step;

    /// <summary>The smallest Y of a ground normal that the body can stand on.</summary>
    readonly float _flat;

    readonly Vector3 _displacement;
    Vector3 _feet;

    /// <summary>True at first, because a climb may have begun in an earlier move.</summary>
    bool _isClimbing = true;

    public Walk(Mover mover, Vector3 feet, Vector3 displacement)
    {
        _radius = mover.Radius;
        _reach = _radius + mover.Skin;
        _height = MathF.Max(mover.Height, 2 * _radius);
        _step = mover.StepHeight;
        var limit = float.DegreesToRadians(Math.Clamp(mover.SlopeLimit, 0, 80));
        _flat = MathF.Cos(limit);
        _displacement = displacement;
        _feet = feet;

        // Sliding may deflect the motion in any direction.
        var aside = displacement.Length() + _reach;
        var up = _step + _reach - _radius + MathF.Tan(limit) * aside;
        var box = Bounds.Of(feet, feet + new Vector3(0, displacement.Y, 0));
        _obstacles = mover.Object.Scene.Physics.ObstaclesIn(
            new Bounds(box.Min - new Vector3(aside, up, aside), box.Max + new Vector3(aside, up + _height, aside)),
            mover.Object.Scene.Physics.SolidTo(mover.Object.Layer)
        );
    }

    readonly Vector3 Low => _feet + new Vector3(0, _radius, 0);

    readonly Vector3 High => _feet + new Vector3(0, _height - _radius, 0);

    /// <summary>Performs the move and returns the new foot position.</summary>
    public Vector3 Go()
    {
        if (_obstacles.IsEmpty)
            return _feet + _displacement;

        // Depenetrates first, in case the body was placed in a wall or right on the ground.
        _feet += PhysicsSpace.ComputePenetration(Low, High, _reach, _obstacles);

        var level = new Vector3(_displacement.X, 0, _displacement.Z);
        if (_displacement.Y > 0)
        {
            Glide(new Vector3(0, _displacement.Y, 0));
            Stride(level, Vector3.UnitY, isOnFoot: false);
            return _feet;
        }
        var isOnFoot = Sweep(Low, High, new Vector3(0, -Near, 0), out var ground) && IsFooting(ground, _feet);
        _isClimbing = false;
        Stride(level, isOnFoot ? ground.Face : Vector3.UnitY, isOnFoot);
        if (!isOnFoot || !StepDown(_step + MathF.Max(0, -Climb(level, ground.Face))))
            Glide(new Vector3(0, _displacement.Y, 0));
        return _feet;
    }

    /// <summary>The horizontal part of the move, which follows the ground and slides along walls.</summary>
    void Stride(Vector3 level, Vector3 ground, bool isOnFoot)
    {
        var left = level;
        var wall = Vector3.Zero;
        for (var turns = 0; turns < MaxTurns && left != Vector3.Zero; turns++)
        {
            // Downhill it goes level too; the feet follow the ground at the end.
            var way = left with
            {
                Y = MathF.Max(0, Climb(left, ground)),
            };
            if (!Sweep(Low, High, way, out var touch))
            {
                _feet += way;
                return;
            }
            _feet += way * touch.Part;
            left *= 1 - touch.Part;
            if (touch.Normal.Y >= _flat)
            {
                ground = touch.Normal;
                continue;
            }
            if (isOnFoot && StepUp(ref left, ref touch) && left == Vector3.Zero)
                return;
            var side = Vectors.Normalize(touch.Normal with { Y = 0 });
            left -= side * Vector3.Dot(left, side);
            // Stops in a corner between two walls; sliding on or back would make the body jitter.
            if (side == Vector3.Zero || Vector3.Dot(left, wall) < 0 || Vector3.Dot(left, level) <= 0)
                return;
            wall = side;
        }
    }

    /// <summary>The height gained by a horizontal move along a slope.</summary>
    static float Climb(Vector3 level, Vector3 ground) => -(ground.X * level.X + ground.Z * level.Z) / ground.Y;

    /// <summary>
    /// Steps onto a low obstacle: sweeps the raised body forward, then down. A wall above the step becomes the new contact.
    /// </summary>
    bool StepUp(ref Vector3 left, ref Touch touch)
    {
        var lift = new Vector3(0, _step, 0);
        var isStopped = Sweep(Vector3.Min(Low + lift, High), High, left, out var wall);
        var way = left * wall.Part;
        if (!Sweep(Low + way + lift, Low + way + lift, -lift, out var ground))
            return false;
        var rise = new Vector3(0, _step * (1 - ground.Part), 0);
        if (ground.Face.Y < _flat || ground.Point.Y > _feet.Y + _step || Sweep(High + way, High + way, rise, out _))
            return false;
        _feet += way + rise;
        _isClimbing = true;
        left -= way;
        if (isStopped)
            touch = wall;
        else
            left = Vector3.Zero;
        return true;
    }

    /// <summary>Puts the feet back on the ground if it is not too far below.</summary>
    bool StepDown(float max)
    {
        var down = new Vector3(0, -max, 0);
        if (!Sweep(Low, High, down, out var ground) || !IsFooting(ground, _feet + down * ground.Part))
            return false;
        _feet += down * ground.Part;
        return true;
    }

    /// <summary>The vertical part of the move, which slides along obstacles until it finds footing.</summary>
    void Glide(Vector3 left)
    {
        for (var turns = 0; turns < MaxTurns && left != Vector3.Zero; turns++)
        {
            if (!Sweep(Low, High, left, out var touch))
            {
                _feet += left;
                return;
            }
            _feet += left * touch.Part;
            if (left.Y <= 0 && IsFooting(touch, _feet))
                return;
            left *= 1 - touch.Part;
            left -= touch.Normal * Vector3.Dot(left, touch.Normal);
        }
    }

    /// <summary>
    /// True if feet can stand there: on flat enough ground, or on the edge of a step with the one below it under them. On the
    /// edge of a cliff they slip.
    /// </summary>
    readonly bool IsFooting(in Touch ground, Vector3 feet)
    {
        if (ground.Normal.Y >= _flat)
            return true;
        if (ground.Face.Y < _flat || ground.Normal.Y < Lean && !_isClimbing)
            return false;
        foreach (ref readonly var obstacle in _obstacles)
            if (obstacle.Cast(feet + new Vector3(0, _radius, 0), -Vector3.UnitY) <= _radius + _step)
                return true;
        return false;
    }

    /// <summary>Moves a capsule until it comes within the skin of something that it moves towards.</summary>
    readonly bool Sweep(Vector3 low, Vector3 high, Vector3 way, out Touch touch)
    {
        touch = new Touch { Part = 1 };
        var length = way.Length();
        if (length == 0)
            return false;
        var isMet = false;
        var closest = 0f;
        var same = Same / length;
        var swept = Bounds.Of(low, high).With(Bounds.Of(low + way, high + way)).Grown(_reach);
        foreach (ref readonly var obstacle in _obstacles)
        {
            if (!obstacle.Bounds.Touches(swept) || obstacle.IsBehind(low, high))
                continue;
            var part = obstacle.Stop(low, high, way, _reach, touch.Part + same, out var normal, out var point);
            if (part >= 1)
                continue;
            var closing = -Vector3.Dot(normal, way);
            var face = obstacle.FaceUnder(point);
            if (!isMet || part < touch.Part - same)
            {
                touch = new Touch
                {
                    Part = part,
                    Normal = normal,
                    Face = face,
                    Point = point,
                };
                closest = closing;
            }
            else
            {
                // Of two simultaneous contacts, the more head-on one stops the body and the flatter one supports it.
                if (closing > closest)
                {
                    touch.Normal = normal;
                    touch.Point = point;
                    closest = closing;
                }
                touch.Part = MathF.Min(touch.Part, part);
                if (face.Y > touch.Face.Y)
                    touch.Face = face;
            }
            isMet = true;
        }
        return isMet;
    }
}
