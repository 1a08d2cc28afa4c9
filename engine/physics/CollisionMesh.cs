using System.Numerics;

namespace Engine;

/// <summary>Triangles made ready for queries. Never changes, so colliders of all worlds and threads may share one.</summary>
public sealed class CollisionMesh
{
    readonly Vector3[] _corners;
    readonly BoundsTree _tree = new();

    /// <summary>
    /// Takes the vertices and three indices for each triangle. Front faces are clockwise, with Cross(b - a, c - a) as their normal.
    /// Triangles without area are left out.
    /// </summary>
    public CollisionMesh(ReadOnlySpan<Vector3> corners, ReadOnlySpan<int> triangles)
    {
        if (triangles.Length % 3 != 0)
            throw new ArgumentException($"Triangles need three indices each, but there are {triangles.Length}.", nameof(triangles));
        var all = new List<Vector3>(triangles.Length);
        var boxes = new List<Bounds>(triangles.Length / 3);
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var a = corners[triangles[i]];
            var b = corners[triangles[i + 1]];
            var c = corners[triangles[i + 2]];
            if (!(Vector3.Cross(b - a, c - a).LengthSquared() > 1e-14f))
                continue;
            all.AddRange([a, b, c]);
            boxes.Add(Bounds.Of(a, b, c));
        }
        _corners = [.. all];
        _tree.Build(boxes.ToArray());
    }

    internal int Count => _corners.Length / 3;

    internal Bounds Box => _tree.Box;

    internal ReadOnlySpan<Vector3> Corners => _corners;

    internal BoundsTree.BoxWalk Within(in Bounds box) => _tree.Within(box);

    internal (Vector3 A, Vector3 B, Vector3 C) this[int triangle] =>
        (_corners[triangle * 3], _corners[triangle * 3 + 1], _corners[triangle * 3 + 2]);

    /// <summary>
    /// The multiple of the direction at which a ray meets the first front face; infinity if it meets none up to that length.
    /// </summary>
    internal float Cast(Vector3 from, Vector3 direction, float length)
    {
        var nearest = float.PositiveInfinity;
        var walk = _tree.Along(from, direction, length);
        while (walk.MoveNext())
        {
            var (a, b, c) = this[walk.Current];
            var at = Obstacle.CastAtTriangle(from, direction, a, b, c);
            if (at <= walk.Length)
                nearest = walk.Length = at;
        }
        return nearest;
    }

    /// <summary>True if a point is behind every triangle. Means inside only for a closed, convex mesh.</summary>
    internal bool IsBehindAll(Vector3 point)
    {
        for (var i = 0; i < _corners.Length; i += 3)
            if (Vector3.Dot(point - _corners[i], Vector3.Cross(_corners[i + 1] - _corners[i], _corners[i + 2] - _corners[i])) > 0)
                return false;
        return _corners.Length > 0;
    }
}
