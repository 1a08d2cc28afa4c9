using System.Numerics;

namespace Engine;

/// <summary>Whether a query meets trigger colliders.</summary>
public enum Triggers
{
    /// <summary>They count like all others.</summary>
    Count,

    /// <summary>They are passed over.</summary>
    Skip,
}

/// <summary>
/// The colliders and bodies of a world. Queries see every transform written before them, fill the caller's span, return
/// the number written, drop what does not fit, and never allocate.
/// </summary>
public sealed class PhysicsSpace
{
    internal PhysicsSpace(World world)
    {
        _ = world;
    }

    /// <summary>What pulls at every body, in metres per second squared.</summary>
    public Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>Makes two layers solid to each other for movers, bodies and triggers, or no longer. At first none are.</summary>
    public void Meet(int layer, int other, bool solid = true) => throw new NotImplementedException();

    /// <summary>True if two layers are solid to each other.</summary>
    public bool DoMeet(int layer, int other) => throw new NotImplementedException();

    /// <summary>
    /// All colliders of some layers that a ray meets up to a length, each once at its nearest point, in no order. Only front
    /// faces count, and no collider in which the ray starts. The direction may have any length; with none there is no hit.
    /// </summary>
    public int CastRay(Vector3 from, Vector3 direction, float length, int layers, Span<RayHit> hits, Triggers triggers = Triggers.Count) =>
        throw new NotImplementedException();

    /// <summary>All colliders of some layers that touch a sphere or lie within it.</summary>
    public int OverlapSphere(Vector3 center, float radius, int layers, Span<Collider> found, Triggers triggers = Triggers.Count) =>
        throw new NotImplementedException();

    /// <summary>All colliders of some layers that touch a capsule or lie within it. The two points are the centres of its round ends.</summary>
    public int OverlapCapsule(Vector3 end, Vector3 otherEnd, float radius, int layers, Span<Collider> found, Triggers triggers = Triggers.Count) =>
        throw new NotImplementedException();
}
