using System.Numerics;

namespace Engine;

/// <summary>
/// A convex piece of a collider in world space: a triangle, a box, a sphere or a capsule. It answers distance queries from a segment, and
/// ray casts.
/// </summary>
partial struct Obstacle
{
    enum Kind : byte
    {
        Triangle,
        Box,
        Round,
    }

    const float Nothing = 1e-6f;

    Kind _kind;

    /// <summary>A triangle's first corner, a box's centre, or one end of a capsule.</summary>
    Vector3 _a;

    /// <summary>A triangle's second corner, a box's X axis, or the other end of a capsule.</summary>
    Vector3 _b;

    /// <summary>A triangle's third corner, or a box's Y axis.</summary>
    Vector3 _c;

    /// <summary>A triangle's normal, or a box's Z axis.</summary>
    Vector3 _n;

    /// <summary>A box's half extents.</summary>
    Vector3 _half;

    /// <summary>The radius of a sphere or capsule.</summary>
    float _radius;

    public Bounds Bounds;

    /// <summary>The shape's index within its collider.</summary>
    public int Index;

    public static Obstacle Triangle(Vector3 a, Vector3 b, Vector3 c) =>
        new()
        {
            _kind = Kind.Triangle,
            _a = a,
            _b = b,
            _c = c,
            _n = Vector3.Normalize(Vector3.Cross(b - a, c - a)),
            Bounds = Bounds.Of(a, b, c),
        };

    public static Obstacle Box(Vector3 center, Quaternion rotation, Vector3 half)
    {
        var x = Vector3.Transform(Vector3.UnitX, rotation);
        var y = Vector3.Transform(Vector3.UnitY, rotation);
        var z = Vector3.Transform(Vector3.UnitZ, rotation);
        var reach = Vector3.Abs(x) * half.X + Vector3.Abs(y) * half.Y + Vector3.Abs(z) * half.Z;
        return new Obstacle
        {
            _kind = Kind.Box,
            _a = center,
            _b = x,
            _c = y,
            _n = z,
            _half = half,
            Bounds = new Bounds(center - reach, center + reach),
        };
    }

    public static Obstacle Round(Vector3 end, Vector3 otherEnd, float radius) =>
        new()
        {
            _kind = Kind.Round,
            _a = end,
            _b = otherEnd,
            _radius = radius,
            Bounds = Bounds.Of(end, otherEnd).Grown(radius),
        };

    /// <summary>True for a sphere or a capsule.</summary>
    public readonly bool IsRound => _kind == Kind.Round;

    /// <summary>The ends and the radius of a round one.</summary>
    public readonly (Vector3 P, Vector3 Q, float Radius) Segment => (_a, _b, _radius);

    /// <summary>True for a triangle that a segment is wholly behind. Triangles block only from the front.</summary>
    public readonly bool IsBehind(Vector3 p, Vector3 q) =>
        _kind == Kind.Triangle && Vector3.Dot(p - _a, _n) < 0 && Vector3.Dot(q - _a, _n) < 0;

    /// <summary>
    /// Returns the signed distance from a segment to the surface, negative for penetration. The normal points from the contact towards the
    /// segment, or out of the shape.
    /// </summary>
    public readonly float Gap(Vector3 p, Vector3 q, out Vector3 normal, out Vector3 contact) =>
        _kind switch
        {
            Kind.Triangle => GapToTriangle(p, q, out normal, out contact),
            Kind.Box => GapToBox(p, q, out normal, out contact),
            _ => GapToRound(p, q, out normal, out contact),
        };

    /// <summary>
    /// Sweeps a capsule against this piece. Returns the fraction of the motion at first contact, or infinity if that exceeds the maximum.
    /// </summary>
    public readonly float Stop(Vector3 p, Vector3 q, Vector3 way, float reach, float max, out Vector3 normal, out Vector3 contact)
    {
        const float Close = 1e-5f;
        const int MaxSteps = 32;
        var length = way.Length();
        var part = 0f;
        // Conservative advancement: the distance between convex shapes is convex along the motion, so steps by its slope never overshoot.
        for (var steps = 0; ; steps++)
        {
            var gap = Gap(p + way * part, q + way * part, out normal, out contact) - reach;
            var closing = -Vector3.Dot(normal, way);
            if (closing <= Close * length)
                return float.PositiveInfinity;
            if (gap <= Close || steps == MaxSteps)
                return part;
            part += gap / closing;
            if (part > max)
                return float.PositiveInfinity;
        }
    }

    /// <summary>The normal of the flattest face at a contact, used as the ground normal.</summary>
    public readonly Vector3 FaceUnder(Vector3 contact)
    {
        switch (_kind)
        {
            case Kind.Triangle:
                return _n;
            case Kind.Box:
                var best = -Vector3.UnitY;
                for (var axis = 0; axis < 3; axis++)
                {
                    var direction =
                        axis == 0 ? _b
                        : axis == 1 ? _c
                        : _n;
                    var at = Vector3.Dot(contact - _a, direction);
                    if (MathF.Abs(at) < _half[axis] - 1e-3f)
                        continue;
                    var face = at < 0 ? -direction : direction;
                    if (face.Y > best.Y)
                        best = face;
                }
                return best;
            default:
                return Vectors.Normalize(contact - OnSegment(_a, _b, contact));
        }
    }

    readonly float GapToTriangle(Vector3 p, Vector3 q, out Vector3 normal, out Vector3 contact)
    {
        var toP = Vector3.Dot(p - _a, _n);
        var toQ = Vector3.Dot(q - _a, _n);
        if (toP * toQ < 0)
        {
            var through = p + (q - p) * (toP / (toP - toQ));
            if (Covers(through))
            {
                normal = _n;
                contact = through;
                return MathF.Min(toP, toQ);
            }
        }
        var coversP = Covers(p);
        var coversQ = Covers(q);
        var best = float.PositiveInfinity;
        normal = _n;
        contact = _a;
        if (coversP)
        {
            best = MathF.Abs(toP);
            normal = toP < 0 ? -_n : _n;
            contact = p - _n * toP;
        }
        if (coversQ && MathF.Abs(toQ) < best)
        {
            best = MathF.Abs(toQ);
            normal = toQ < 0 ? -_n : _n;
            contact = q - _n * toQ;
        }
        if (coversP && coversQ)
            return best;
        var bestSquared = best * best;
        var way = Vector3.Zero;
        Edge(_a, _b, ref contact);
        Edge(_b, _c, ref contact);
        Edge(_c, _a, ref contact);
        if (way != Vector3.Zero)
        {
            best = MathF.Sqrt(bestSquared);
            normal = best > Nothing ? way / best : _n;
        }
        return best;

        void Edge(Vector3 from, Vector3 to, ref Vector3 contact)
        {
            Nearest(p, q, from, to, out var onSegment, out var onEdge);
            var between = onSegment - onEdge;
            var squared = between.LengthSquared();
            if (squared < bestSquared)
            {
                bestSquared = squared;
                way = between;
                contact = onEdge;
            }
        }
    }

    readonly bool Covers(Vector3 point) =>
        Vector3.Dot(Vector3.Cross(_b - _a, point - _a), _n) >= 0
        && Vector3.Dot(Vector3.Cross(_c - _b, point - _b), _n) >= 0
        && Vector3.Dot(Vector3.Cross(_a - _c, point - _c), _n) >= 0;

    readonly float GapToBox(Vector3 p, Vector3 q, out Vector3 normal, out Vector3 contact)
    {
        var half = _half;
        var from = ToBox(p - _a);
        var way = ToBox(q - p);

        // The squared distance along the segment is convex, and its slope is straight between the places where the segment
        // crosses the planes of the box. So narrow down to the stretch without such a place that holds the lowest point.
        var lo = 0f;
        var hi = 1f;
        var slopeLo = Slope(0);
        var slopeHi = Slope(1);
        float t;
        if (slopeLo >= 0)
            t = 0;
        else if (slopeHi <= 0)
            t = 1;
        else
        {
            for (var i = 0; i < 6; i++)
            {
                var along = way[i >> 1];
                if (along == 0)
                    continue;
                var crossing = (((i & 1) == 0 ? _half[i >> 1] : -_half[i >> 1]) - from[i >> 1]) / along;
                if (crossing <= lo || crossing >= hi)
                    continue;
                var slope = Slope(crossing);
                if (slope <= 0)
                {
                    lo = crossing;
                    slopeLo = slope;
                }
                else
                {
                    hi = crossing;
                    slopeHi = slope;
                }
            }
            t = slopeLo == 0 ? lo : lo + (hi - lo) * slopeLo / (slopeLo - slopeHi);
        }

        var nearest = from + way * t;
        var onBox = Vector3.Clamp(nearest, -_half, _half);
        var between = nearest - onBox;
        var distance = between.Length();
        if (distance > Nothing)
        {
            normal = FromBox(between / distance);
            contact = _a + FromBox(onBox);
            return distance;
        }

        // Inside the box: exit through the face with the least penetration.
        var to = from + way;
        var min = float.PositiveInfinity;
        var face = Vector3.UnitY;
        for (var axis = 0; axis < 3; axis++)
        {
            var up = _half[axis] - MathF.Min(from[axis], to[axis]);
            var down = _half[axis] + MathF.Max(from[axis], to[axis]);
            if (MathF.Min(up, down) >= min)
                continue;
            min = MathF.Min(up, down);
            face = Vector3.Zero;
            face[axis] = up <= down ? 1 : -1;
        }
        normal = FromBox(face);
        contact = _a + FromBox(onBox);
        return -min;

        float Slope(float at)
        {
            var point = from + way * at;
            return Vector3.Dot(point - Vector3.Clamp(point, -half, half), way);
        }
    }

    readonly Vector3 ToBox(Vector3 way) => new(Vector3.Dot(way, _b), Vector3.Dot(way, _c), Vector3.Dot(way, _n));

    readonly Vector3 FromBox(Vector3 way) => _b * way.X + _c * way.Y + _n * way.Z;

    readonly float GapToRound(Vector3 p, Vector3 q, out Vector3 normal, out Vector3 contact)
    {
        Nearest(p, q, _a, _b, out var onSegment, out var onAxis);
        var between = onSegment - onAxis;
        var distance = between.Length();
        if (distance > Nothing)
            normal = between / distance;
        else
        {
            // The segments cross: separate along their common normal.
            normal = Vectors.Normalize(Vector3.Cross(q - p, _b - _a));
            if (normal == Vector3.Zero)
                normal = MathF.Abs((q - p).X) > MathF.Abs((q - p).Y) ? Vector3.UnitY : Vector3.UnitX;
        }
        contact = onAxis + normal * _radius;
        return distance - _radius;
    }

    /// <summary>The two points where two segments are nearest to each other.</summary>
    static void Nearest(Vector3 p1, Vector3 q1, Vector3 p2, Vector3 q2, out Vector3 on1, out Vector3 on2)
    {
        var d1 = q1 - p1;
        var d2 = q2 - p2;
        var r = p1 - p2;
        var a = d1.LengthSquared();
        var e = d2.LengthSquared();
        var f = Vector3.Dot(d2, r);
        float s,
            t;
        if (a <= Nothing * Nothing)
        {
            s = 0;
            t = e <= Nothing * Nothing ? 0 : Math.Clamp(f / e, 0, 1);
        }
        else
        {
            var c = Vector3.Dot(d1, r);
            if (e <= Nothing * Nothing)
            {
                t = 0;
                s = Math.Clamp(-c / a, 0, 1);
            }
            else
            {
                var b = Vector3.Dot(d1, d2);
                var across = a * e - b * b;
                s = across > 1e-7f * a * e ? Math.Clamp((b * f - c * e) / across, 0, 1) : 0;
                t = (b * s + f) / e;
                if (t < 0)
                {
                    t = 0;
                    s = Math.Clamp(-c / a, 0, 1);
                }
                else if (t > 1)
                {
                    t = 1;
                    s = Math.Clamp((b - c) / a, 0, 1);
                }
            }
        }
        on1 = p1 + d1 * s;
        on2 = p2 + d2 * t;
    }

    static Vector3 OnSegment(Vector3 a, Vector3 b, Vector3 point)
    {
        var way = b - a;
        var squared = way.LengthSquared();
        return squared == 0 ? a : a + way * Math.Clamp(Vector3.Dot(point - a, way) / squared, 0, 1);
    }
}
