/*
 * Places a triangle mesh in the world and answers ray, capsule and nearest-point queries against
 * it. Place caches the transform as three scaled axes and the world bounds, and the queries rely
 * on these being current. They carry the ray or region into mesh space, where the mesh finds the
 * candidate triangles. Except for rays, each candidate then becomes a world-space Obstacle through
 * Piece, because a radius would not stay round under uneven scale.
 */
using System.Numerics;

namespace Engine;

/// <summary>A mesh as a collider: a solid if it is convex, otherwise only its surface.</summary>
public sealed class MeshCollider : Collider
{
    // The axes of the object in the world, as long as its scale.
    Vector3 _origin,
        _x,
        _y,
        _z;
    bool _isMirrored;

    /// <summary>The collision triangles. Without a mesh the collider hits nothing.</summary>
    public CollisionMesh? Mesh
    {
        get;
        set => Changed(field = value);
    }

    /// <summary>True if the mesh is closed and convex and counts as solid. Bodies and trigger volumes need such a one.</summary>
    public bool IsConvex { get; set; }

    private protected override void Place()
    {
        var scale = Transform.Scale;
        var rotation = Transform.Rotation;
        _origin = Transform.Position;
        _x = Vector3.Transform(new Vector3(scale.X, 0, 0), rotation);
        _y = Vector3.Transform(new Vector3(0, scale.Y, 0), rotation);
        _z = Vector3.Transform(new Vector3(0, 0, scale.Z), rotation);
        // An odd number of negative scales turns the triangles inside out: (-1, 1, 1) gives -1 and
        // mirrors, while (-1, -1, 1) gives 1 and only rotates.
        _isMirrored = scale.X * scale.Y * scale.Z < 0;
        Bounds = Mesh is { Count: > 0 } ? Outward(Mesh.Box) : Bounds.Empty;
    }

    Vector3 ToWorld(Vector3 local) => _origin + _x * local.X + _y * local.Y + _z * local.Z;

    /// <summary>
    /// The axes are perpendicular but carry the scale, so dividing by the squared length undoes it:
    /// at scale 2, a way of 4 along X gives 4 * 2 / 4 = 2.
    /// </summary>
    Vector3 ToLocalWay(Vector3 way) =>
        new(
            Vector3.Dot(way, _x) / _x.LengthSquared(),
            Vector3.Dot(way, _y) / _y.LengthSquared(),
            Vector3.Dot(way, _z) / _z.LengthSquared()
        );

    Vector3 ToLocal(Vector3 world) => ToLocalWay(world - _origin);

    Bounds Outward(in Bounds local)
    {
        var half = (local.Max - local.Min) / 2;
        var reach = Vector3.Abs(_x) * half.X + Vector3.Abs(_y) * half.Y + Vector3.Abs(_z) * half.Z;
        var center = ToWorld(local.Center);
        return new Bounds(center - reach, center + reach);
    }

    /// <summary>
    /// The result encloses the turned region, so it may be too large but misses nothing. Unrotated
    /// at scale 2, a half size of 3 becomes 2 * 3 / 4 = 1.5.
    /// </summary>
    Bounds Inward(in Bounds world)
    {
        var half = (world.Max - world.Min) / 2;
        var reach = new Vector3(
            Vector3.Dot(Vector3.Abs(_x), half) / _x.LengthSquared(),
            Vector3.Dot(Vector3.Abs(_y), half) / _y.LengthSquared(),
            Vector3.Dot(Vector3.Abs(_z), half) / _z.LengthSquared()
        );
        var center = ToLocal(world.Center);
        return new Bounds(center - reach, center + reach);
    }

    /// <summary>
    /// The local direction is deliberately not normalised: the multiple of it that reaches a
    /// triangle is then still the distance in the world.
    /// </summary>
    internal override float Cast(Vector3 from, Vector3 unit, float length) =>
        Mesh?.Cast(ToLocal(from), ToLocalWay(unit), length) ?? float.PositiveInfinity;

    internal override bool Touches(Vector3 p, Vector3 q, float radius)
    {
        if (Mesh is null)
            return false;
        var walk = Mesh.Within(Inward(Bounds.Of(p, q).Grown(radius)));
        while (walk.MoveNext())
            if (Piece(walk.Current).Gap(p, q, out _, out _) <= radius)
                return true;
        // No triangle is within the radius here, so the segment lies wholly inside or outside, and
        // one end decides for both.
        return IsConvex && Mesh.IsBehindAll(ToLocal(p));
    }

    internal override void Collect(in Bounds region, List<Obstacle> into)
    {
        if (Mesh is null || !Bounds.Touches(region))
            return;
        var walk = Mesh.Within(Inward(region));
        while (walk.MoveNext())
        {
            var piece = Piece(walk.Current);
            if (piece.Bounds.Touches(region))
                into.Add(piece);
        }
    }

    /// <summary>
    /// Shared corners are merged, and each becomes a sphere of radius zero. CatchUp comes first
    /// because ToWorld reads the cached axes.
    /// </summary>
    internal override Obstacle[] Hull()
    {
        CatchUp();
        return IsConvex && Mesh is not null
            ? [.. Mesh.Corners.ToArray().Distinct().Select(ToWorld).Select(corner => Obstacle.Round(corner, corner, 0))]
            : [];
    }

    private protected override Vector3 Closest(Vector3 point)
    {
        var nearest = point;
        var min = float.PositiveInfinity;
        for (var i = 0; i < (Mesh?.Count ?? 0); i++)
        {
            var gap = MathF.Abs(Piece(i).Gap(point, point, out _, out var contact));
            if (gap < min)
            {
                min = gap;
                nearest = contact;
            }
        }
        // A point inside a solid is its own closest point, as is any point if there are no
        // triangles.
        return IsConvex && Mesh is not null && Mesh.IsBehindAll(ToLocal(point)) ? point : nearest;
    }

    Obstacle Piece(int triangle)
    {
        var (a, b, c) = Mesh![triangle];
        // Swapping two corners restores the winding, so that the normal still points out of the
        // front.
        if (_isMirrored)
            (b, c) = (c, b);
        var piece = Obstacle.Triangle(ToWorld(a), ToWorld(b), ToWorld(c));
        piece.Index = triangle;
        return piece;
    }
}
