using System.Numerics;
using Engine;

namespace EngineCore.Pool;

public class EnginePoolSettings : PoolSettings
{
    public EnginePoolSettings() { }

    public EnginePoolSettings(PoolSettings other) => PreloadCount = other.PreloadCount;

    /// <summary>The template that is copied: a scene object, or the component of it that users want.</summary>
    public EngineObject? Context;

    /// <summary>Where items are made and hide; without one, at the root of the scene.</summary>
    public Transform? Root;
}

/// <summary>
/// Copies of a template. A returned one stays active, far above the world: that costs less than to switch it off and on.
/// Whoever takes one puts it in its place.
/// </summary>
public class EngineObjectsPool<T> : AbstractPool<T>
    where T : EngineObject
{
    const float HideShift = 100000;

    T? _context;

    // A pool may outlive the scene that its root stands in.
    Transform? Root => GetSettings<EnginePoolSettings>()?.Root is { IsDestroyed: false } root ? root : null;

    public override void Init(PoolSettings? settings)
    {
        if (settings is not EnginePoolSettings engineSettings)
            throw new PoolException(
                this,
                "Settings type have to be {0} to use it with {1}, but it's real type is {2}",
                typeof(EnginePoolSettings),
                typeof(T),
                settings?.GetType()
            );
        _context = engineSettings.Context as T;
        if (!_context.Exists())
            throw new PoolException(this, "Pool context is NULL");
        base.Init(settings);
    }

    protected override T CustomCreateItem(out IPoolable poolable)
    {
        if (!_context.Exists())
            throw new PoolException(this, "Pool context is NULL");
        var item = _context.Object.World.Copy(_context, Root);
        poolable = MakePoolableComponent(item);
        return item;
    }

    protected virtual IPoolable MakePoolableComponent(T target)
    {
        var poolable = target.Object.Get<EnginePoolableObject>() ?? target.Object.Add<EnginePoolableObject>();
        poolable.Target = target;
        return poolable;
    }

    protected override void FirstInitLogic(IPoolable item) => Hide(item);

    protected override void DisposeLogic(IPoolable item)
    {
        if (Settings.Pooling)
            Hide(item);
        else
            ((EngineObject)item.Target).Object.Destroy();
    }

    void Hide(IPoolable item)
    {
        var transform = ((EngineObject)item.Target).Object.Transform;
        transform.SetParent(Root, keepWorld: false);
        transform.LocalPosition = new Vector3(0, HideShift, 0);
    }
}
