using System.Numerics;
using System.Runtime.InteropServices;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>Whether a query includes trigger colliders.</summary>
public enum Triggers
{
    /// <summary>Triggers are included.</summary>
    Count,

    /// <summary>Triggers are ignored.</summary>
    Skip,
}

/// <summary>
/// The colliders and bodies of a world. Queries see every transform written before them, fill the caller's span, return
/// the number written, drop what does not fit, and never allocate.
/// </summary>
public sealed class PhysicsSpace
{
    readonly RayHit[] _nearestCandidates = new RayHit[100];
    readonly ColliderLayer?[] _layers = new ColliderLayer?[32];
    readonly int[] _solid = new int[32];
    readonly List<Obstacle> _obstacles = [];
    readonly List<Obstacle> _others = [];
    readonly TriggerVolumes _triggers;
    Bodies? _bodies;
    int _lastNumber;

    internal PhysicsSpace(World world)
    {
        World = world;
        _triggers = new TriggerVolumes(this);
    }

    internal World World { get; }

    /// <summary>The gravitational acceleration, in metres per second squared.</summary>
    public Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>Turns collision between two layers on or off, for movers, bodies and triggers. By default no layers collide.</summary>
    public void SetLayerCollision(int layer, int other, bool solid = true)
    {
        _solid[layer] = solid ? _solid[layer] | Layers.Of(other) : _solid[layer] & ~Layers.Of(other);
        _solid[other] = solid ? _solid[other] | Layers.Of(layer) : _solid[other] & ~Layers.Of(layer);
    }

    /// <summary>The mask of the layers that are solid to a layer.</summary>
    public int SolidTo(int layer) => _solid[layer];

    /// <summary>Finds the nearest of the colliders that a ray meets; false if it meets none.</summary>
    public bool CastRayNearest(
        Vector3 from,
        Vector3 direction,
        float length,
        int layers,
        out RayHit nearest,
        Triggers triggers = Triggers.Count
    )
    {
        var hits = _nearestCandidates.AsSpan(0, CastRay(from, direction, length, layers, _nearestCandidates, triggers));
        nearest = hits.IsEmpty ? default : hits[0];
        foreach (var hit in hits)
            if (hit.Distance < nearest.Distance)
                nearest = hit;
        // A stale collider in the buffer would keep its whole scene in memory.
        hits.Clear();
        return !hits.IsEmpty;
    }

    /// <summary>
    /// All colliders of some layers that a ray meets up to a length, each once at its nearest point, in no order. Only front faces count,
    /// and no collider in which the ray starts. The direction need not be normalised; a zero one hits nothing.
    /// </summary>
    public int CastRay(Vector3 from, Vector3 direction, float length, int layers, Span<RayHit> hits, Triggers triggers = Triggers.Count)
    {
        var unit = Vectors.Normalize(direction);
        if (unit == Vector3.Zero || hits.IsEmpty)
            return 0;
        var count = 0;
        for (var left = layers; left != 0; left &= left - 1)
        {
            if (_layers[BitOperations.TrailingZeroCount(left)] is not { } layer)
                continue;
            var walk = layer.Tree.Along(from, unit, length);
            while (walk.MoveNext())
            {
                var collider = layer[walk.Current];
                if (collider.IsTrigger && triggers == Triggers.Skip)
                    continue;
                var distance = collider.Cast(from, unit, length);
                if (!(distance <= length))
                    continue;
                hits[count++] = new RayHit(collider, from + unit * distance, distance);
                if (count == hits.Length)
                    return count;
            }
        }
        return count;
    }

    /// <summary>All colliders of some layers that touch a sphere or lie within it.</summary>
    public int OverlapSphere(Vector3 center, float radius, int layers, Span<Collider> found, Triggers triggers = Triggers.Count) =>
        OverlapCapsule(center, center, radius, layers, found, triggers);

    /// <summary>All colliders of some layers that touch a capsule or lie within it. The two points are the centres of its round ends.</summary>
    public int OverlapCapsule(
        Vector3 end,
        Vector3 otherEnd,
        float radius,
        int layers,
        Span<Collider> found,
        Triggers triggers = Triggers.Count
    )
    {
        var count = 0;
        var box = Bounds.Of(end, otherEnd).Grown(radius);
        for (var left = layers; left != 0 && count < found.Length; left &= left - 1)
        {
            if (_layers[BitOperations.TrailingZeroCount(left)] is not { } layer)
                continue;
            var walk = layer.Tree.Within(box);
            while (count < found.Length && walk.MoveNext())
            {
                var collider = layer[walk.Current];
                if ((!collider.IsTrigger || triggers == Triggers.Count) && collider.Touches(end, otherEnd, radius))
                    found[count++] = collider;
            }
        }
        return count;
    }

    /// <summary>
    /// Steps the bodies and triggers. The world does this in each fixed step; only a scene with its own physics needs the call.
    /// </summary>
    public void Step(float seconds)
    {
        _bodies?.Step(seconds);
        _triggers.Step();
    }

    internal void Close() => _bodies?.Dispose();

    /// <summary>The rigid bodies; without any there is no solver.</summary>
    internal Bodies Bodies => _bodies ??= new Bodies(this);

    internal ColliderLayer? Layer(int number) => _layers[number];

    internal void Add(Collider collider)
    {
        collider.Number = ++_lastNumber;
        (_layers[collider.Object.Layer] ??= new ColliderLayer()).Add(collider);
        if (collider.IsTrigger)
            _triggers.Add(collider);
    }

    internal void Remove(Collider collider)
    {
        collider.OwningLayer?.Remove(collider);
        if (collider.IsTrigger)
            _triggers.Remove(collider);
    }

    /// <summary>True if two colliders touch, or one holds the other.</summary>
    internal bool DoOverlap(Collider one, Collider other)
    {
        _others.Clear();
        other.Collect(one.Bounds, _others);
        if (_others is [{ IsRound: true } round])
            return one.Touches(round.Segment.P, round.Segment.Q, round.Segment.Radius);
        _obstacles.Clear();
        one.Collect(other.Bounds, _obstacles);
        foreach (ref readonly var a in CollectionsMarshal.AsSpan(_obstacles))
        foreach (ref readonly var b in CollectionsMarshal.AsSpan(_others))
            if (NarrowPhase.Overlap(a, b, JQuaternion.Identity, JVector.Zero))
                return true;
        return false;
    }

    /// <summary>The convex pieces of all solid colliders of some layers that reach into a region. Valid until the next call.</summary>
    internal ReadOnlySpan<Obstacle> ObstaclesIn(scoped in Bounds region, int layers)
    {
        _obstacles.Clear();
        for (var left = layers; left != 0; left &= left - 1)
        {
            if (_layers[BitOperations.TrailingZeroCount(left)] is not { } layer)
                continue;
            var walk = layer.Tree.Within(region);
            while (walk.MoveNext())
                if (layer[walk.Current] is { IsTrigger: false } collider)
                    collider.Collect(region, _obstacles);
        }
        return CollectionsMarshal.AsSpan(_obstacles);
    }

    /// <summary>Returns the shortest translation found that depenetrates a capsule from a collider; zero if there is no overlap.</summary>
    internal Vector3 ComputePenetration(in Obstacle capsule, Collider other)
    {
        other.CatchUp();
        _obstacles.Clear();
        other.Collect(capsule.Bounds.Grown(capsule.Segment.Radius), _obstacles);
        var (p, q, radius) = capsule.Segment;
        return ComputePenetration(p, q, radius, CollectionsMarshal.AsSpan(_obstacles));
    }

    /// <summary>
    /// Returns the shortest translation found that depenetrates a capsule from some obstacles; zero if there is no overlap.
    /// </summary>
    internal static Vector3 ComputePenetration(Vector3 p, Vector3 q, float radius, ReadOnlySpan<Obstacle> obstacles)
    {
        const int MaxPushes = 8;
        var way = Vector3.Zero;
        for (var pushes = 0; pushes < MaxPushes; pushes++)
        {
            var deepest = radius - 1e-5f;
            var push = Vector3.Zero;
            foreach (ref readonly var obstacle in obstacles)
            {
                if (obstacle.IsBehind(p + way, q + way))
                    continue;
                var gap = obstacle.Gap(p + way, q + way, out var normal, out _);
                if (gap < deepest)
                {
                    deepest = gap;
                    push = normal * (radius - gap);
                }
            }
            if (push == Vector3.Zero)
                break;
            way += push;
        }
        return way;
    }
}
