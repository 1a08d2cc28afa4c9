namespace EngineCore.Pool;

/// <summary>The component that returns a pooled scene object to its pool.</summary>
public class EnginePoolableObject : Component, IPoolable
{
    EngineObject? _target;

    public event Action<IPoolable>? OnDispose;

    public object Target
    {
        get => _target ?? Object;
        set => _target = (EngineObject)value;
    }

    /// <summary>
    /// The number of times it has gone back to its pool. A user who keeps one of its parts can see from a change that the object was
    /// returned.
    /// </summary>
    public int Returns { get; private set; }

    public virtual void Use() { }

    public void Dispose()
    {
        Returns++;
        PreDispose();
        OnDispose?.Invoke(this);
    }

    protected virtual void PreDispose() { }

    /// <summary>Returns whatever came out of a pool: the poolable, the scene object or one of its components.</summary>
    public static void DisposeAny(object? target)
    {
        if (target is null or EngineObject { IsDestroyed: true })
            throw new PoolableException(null, "Engine Object dispose exception. Target can not be null");
        var poolable = target as IPoolable ?? (target as EngineObject)?.Object.Get<EnginePoolableObject>();
        if (poolable is null)
            throw new PoolableException(
                null,
                "Engine Object dispose exception. Can't dispose object {0} of type {1}, cos it's niether {2} nor {3} or {4}",
                target,
                target.GetType().Name,
                nameof(IPoolable),
                nameof(SceneObject),
                nameof(Component)
            );
        poolable.Dispose();
    }
}
