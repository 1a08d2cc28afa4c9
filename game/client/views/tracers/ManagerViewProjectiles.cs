/*
 * Keeps the list of shot effects in flight and moves them on each frame. The Create methods find
 * an end point where needed, take an effect from the pool, start it and add it to the list.
 * Advance then runs it until it reports its end, and DisposeProjectile takes it out again.
 */
using Client.Views;
using EngineCore.Pool;
using Game.Utilities;

namespace Game.Views;

/// <summary>Draws the paths of shots, from the muzzle to the first wall, with pooled effects.</summary>
public class ManagerViewProjectiles(World world, PoolManager poolManager, IProcessAggregator processAggregator)
    : IInitializable,
        IDisposable
{
    const float CAST_DISTANCE = 300;
    const float BULLET_DISTANCE_IF_NOT_COLLISION = 500;

    readonly RayHit[] _hits = new RayHit[100];
    readonly List<ViewProjectileBase> _projectiles = [];

    public IReadOnlyList<ViewProjectileBase> Projectiles => _projectiles;

    public void Initialize() => processAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(Advance));

    public void Dispose()
    {
        processAggregator.Uninit();
        // From the end, since each call removes the entry it is given.
        while (_projectiles.Count > 0)
            DisposeProjectile(_projectiles[^1]);
    }

    public void CreateFastProjectile(Vector3 from, Vector3 direction, ViewFastBulletProjectile template) =>
        CreateProjectile(template, from, FindEnd(from, direction));

    public void CreateRayProjectile(Vector3 from, Vector3 direction, ViewRayProjectile template) =>
        CreateProjectile(template, from, FindEnd(from, direction));

    /// <summary>Places a tracer between two known points.</summary>
    public void CreateProjectile(ViewProjectileBase template, Vector3 from, Vector3 to)
    {
        var projectile = poolManager.Take(template, out _);
        projectile.Init(from, to);
        _projectiles.Add(projectile);
    }

    public void DisposeProjectile(ViewProjectileBase projectile)
    {
        // Removal comes first, so a second call for the same effect does nothing. A destroyed one
        // only leaves the list.
        if (!_projectiles.Remove(projectile) || projectile.IsDestroyed)
            return;
        projectile.Uninit();
        projectile.Dispose();
    }

    Vector3 FindEnd(Vector3 from, Vector3 direction)
    {
        var count = world.Physics.CastRay(from, direction, CAST_DISTANCE, Layers.Of(PhysicsLayers.Level), _hits, Triggers.Skip);
        var nearest = Utils.GetIndexNearHit(from, _hits.AsSpan(0, count));
        // A negative index means no hit: the shot then ends 500 along its direction, normalized so
        // that its length does not matter.
        return nearest >= 0 ? _hits[nearest].Point : from + Vectors.Normalize(direction) * BULLET_DISTANCE_IF_NOT_COLLISION;
    }

    void Advance()
    {
        // Backwards, because disposing removes the current entry and shifts those after it.
        for (var i = _projectiles.Count - 1; i >= 0; i--)
            if (!_projectiles[i].Advance(world.FrameTime))
                DisposeProjectile(_projectiles[i]);
    }
}
