using System.Numerics;

namespace Engine;

/// <summary>Finds ways over the <see cref="WalkableArea"/>s of a world. Without any, nothing is found. Never allocates once its buffers have grown.</summary>
public sealed class Navigation
{
    internal Navigation()
    {
    }

    /// <summary>
    /// The shortest way on foot. True only if it leads all the way; both ends may lie up to 1 m off the walkable ground.
    /// The first corner is the start, the last one the end, and all of them lie on the ground.
    /// </summary>
    public bool FindPath(Vector3 from, Vector3 to, NavPath path) => throw new NotImplementedException();

    /// <summary>The walkable point nearest to another, if there is one within the radius.</summary>
    public bool Sample(Vector3 near, float radius, out Vector3 point) => throw new NotImplementedException();
}
