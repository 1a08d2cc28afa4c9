using System.Numerics;

namespace Engine;

/// <summary>Triangles made ready for queries. Never changes, so colliders of all worlds and threads may share one.</summary>
public sealed class CollisionMesh
{
    /// <summary>
    /// Takes the corners and, three by three, their numbers. Seen from its front a triangle's corners run clockwise: the front
    /// is where Cross(b - a, c - a) points. Triangles without area are left out.
    /// </summary>
    public CollisionMesh(ReadOnlySpan<Vector3> corners, ReadOnlySpan<int> triangles) => throw new NotImplementedException();
}
