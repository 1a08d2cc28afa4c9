namespace EngineCore.Pool;

/// <summary>One pool for each type, made when the type is first asked for.</summary>
public abstract class AbstractUniversalPool<TSettings>(PoolManager manager, TSettings settings) : IUniversalPool
    where TSettings : PoolSettings
{
    static int _poolsCount;

    readonly Dictionary<Type, IPool> _componentsPools = [];

    public T GetItem<T>()
        where T : class, new() => GetItem<T>(out _);

    public T GetItem<T>(out IPoolable poolable)
        where T : class, new()
    {
        if (!_componentsPools.TryGetValue(typeof(T), out var pool))
            _componentsPools[typeof(T)] = pool = GetNewPool<T>(
                manager,
                settings,
                $"{GetHashCode()}_{Interlocked.Increment(ref _poolsCount) - 1}"
            );
        return ((AbstractPool<T>)pool).GetItem(out poolable);
    }

    /// <summary>Creates a pool under an id that is unique across managers.</summary>
    protected abstract AbstractPool<T> GetNewPool<T>(PoolManager manager, TSettings settings, string newPoolID)
        where T : class, new();
}
