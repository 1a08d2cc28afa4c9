namespace EngineCore.Pool;

public class EnginePoolSettings : PoolSettings
{
    public EnginePoolSettings() { }

    public EnginePoolSettings(PoolSettings other) => PreloadCount = other.PreloadCount;

    /// <summary>The template that is copied: a scene object, or the component of it that users want.</summary>
    public EngineObject? Context;

    /// <summary>The parent of new and returned items; null for the scene's root.</summary>
    public Transform? Root;
}

/// <summary>
/// A pool of template copies. Returned ones stay active and are parked far above the world, which is cheaper than deactivating them; the
/// taker positions them.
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
