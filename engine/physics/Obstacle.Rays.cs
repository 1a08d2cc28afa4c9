using System.Numerics;

namespace Engine;

partial struct Obstacle
{
    /// <summary>How far along a ray of unit direction the surface is entered from its front; infinity if never, or if the ray starts inside.</summary>
    public readonly float Cast(Vector3 from, Vector3 direction) =>
        _kind switch
        {
            Kind.Triangle => CastAtTriangle(from, direction, _a, _b, _c),
            Kind.Box => CastAtBox(from, direction),
            _ => CastAtRound(from, direction),
        };

    /// <summary>
    /// As <see cref="Cast"/>, for a direction of any length: returns the multiple of it that reaches the triangle's front.
    /// </summary>
    public static float CastAtTriangle(Vector3 from, Vector3 direction, Vector3 a, Vector3 b, Vector3 c)
    {
        var ab = b - a;
        var ac = c - a;
        var across = Vector3.Cross(direction, ac);
        var facing = Vector3.Dot(ab, across);
        if (facing <= 0)
            return float.PositiveInfinity;
        // A little more than the triangle, so that no ray slips through between two of them.
        var slack = facing * 1e-5f;
        var offset = from - a;
        var u = Vector3.Dot(offset, across);
        if (u < -slack || u > facing + slack)
            return float.PositiveInfinity;
        var turned = Vector3.Cross(offset, ab);
        var v = Vector3.Dot(direction, turned);
        if (v < -slack || u + v > facing + slack)
            return float.PositiveInfinity;
        var t = Vector3.Dot(ac, turned) / facing;
        return t >= 0 ? t : float.PositiveInfinity;
    }

    readonly float CastAtBox(Vector3 from, Vector3 direction)
    {
        var start = ToBox(from - _a);
        var way = ToBox(direction);
        var enter = float.NegativeInfinity;
        var leave = float.PositiveInfinity;
        for (var axis = 0; axis < 3; axis++)
        {
            if (MathF.Abs(way[axis]) < 1e-12f)
            {
                if (MathF.Abs(start[axis]) > _half[axis])
                    return float.PositiveInfinity;
                continue;
            }
            var a = (-_half[axis] - start[axis]) / way[axis];
            var b = (_half[axis] - start[axis]) / way[axis];
            enter = MathF.Max(enter, MathF.Min(a, b));
            leave = MathF.Min(leave, MathF.Max(a, b));
        }
        return enter >= 0 && enter <= leave ? enter : float.PositiveInfinity;
    }

    readonly float CastAtRound(Vector3 from, Vector3 direction)
    {
        var squaredRadius = _radius * _radius;
        if ((from - OnSegment(_a, _b, from)).LengthSquared() <= squaredRadius)
            return float.PositiveInfinity;
        var axis = _b - _a;
        var start = from - _a;
        var long2 = axis.LengthSquared();
        if (long2 > 0)
        {
            // The side first: a hit there between the two ends is the nearest.
            var along = Vector3.Dot(axis, direction);
            var ahead = Vector3.Dot(axis, start);
            var a = long2 - along * along;
            var b = long2 * Vector3.Dot(start, direction) - ahead * along;
            var c = long2 * (start.LengthSquared() - squaredRadius) - ahead * ahead;
            var root = b * b - a * c;
            if (a > 1e-9f * long2 && root >= 0)
            {
                var t = (-b - MathF.Sqrt(root)) / a;
                var height = ahead + t * along;
                if (height > 0 && height < long2)
                    return t >= 0 ? t : float.PositiveInfinity;
            }
        }
        return MathF.Min(CastAtSphere(start), CastAtSphere(from - _b));

        float CastAtSphere(Vector3 start)
        {
            var b = Vector3.Dot(start, direction);
            // Using the distance from the centre to the ray's nearest point keeps precision over long rays.
            var root = squaredRadius - (start - direction * b).LengthSquared();
            var t = root < 0 ? float.PositiveInfinity : -b - MathF.Sqrt(root);
            return t >= 0 ? t : float.PositiveInfinity;
        }
    }
}
