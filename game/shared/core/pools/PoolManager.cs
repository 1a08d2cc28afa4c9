/*
 * Keeps pools under string ids and reports failures with the pool or manager as context.
 * CreatePool builds, initialises and registers a pool; GetPool finds it again by id and checks its
 * content type, and both GetItemFromPool overloads go through GetPool. A pool must therefore be
 * created before items are asked for by its id.
 */
using Core.ErrorHandling;

namespace EngineCore.Pool;

public class PoolableException : ContextException<IPoolable?>
{
    public PoolableException(IPoolable? context, string message)
        : base(context, message) { }

    public PoolableException(IPoolable? context, string message, params object?[] values)
        : base(context, message, values) { }
}

public class PoolException : ContextException<IPool?>
{
    public PoolException(IPool? context, string message)
        : base(context, message) { }

    public PoolException(IPool? context, string message, params object?[] values)
        : base(context, message, values) { }

    public PoolException(IPool? context, Exception innerException, string message, params object?[] values)
        : base(context, innerException, message, values) { }
}

public class PoolManagerException(PoolManager context, string message, params object?[] values)
    : ContextException<PoolManager>(context, message, values);

/// <summary>The application's pools by id, usually a template's path.</summary>
public class PoolManager
{
    readonly Dictionary<string, IPool> _pools = [];

    public bool ExistPool(string id) => _pools.ContainsKey(id);

    public TPool CreatePool<TContent, TPool>(string id, PoolSettings? settings = null)
        where TContent : class
        where TPool : AbstractPool<TContent>, new()
    {
        // Checked before anything is built, so a duplicate id leaves the registered pool as it is.
        if (ExistPool(id))
            throw new PoolManagerException(this, "Pool with id {0} already registered", id);
        // Declared outside the try so that the exception can carry the pool. It is still null
        // there if the constructor itself has failed.
        TPool? pool = null;
        try
        {
            pool = new TPool();
            pool.Init(settings);
        }
        catch (Exception error)
        {
            throw new PoolException(
                pool,
                error,
                "Pool creating exception, while creating pool of type {0}, for type {1} with id {2}",
                typeof(TPool).Name,
                typeof(TContent).Name,
                id
            );
        }
        // Reached only after Init has succeeded, so a failed pool is not registered and its id can
        // be used again.
        _pools.Add(id, pool);
        return pool;
    }

    public AbstractPool<T> GetPool<T>(string id)
        where T : class
    {
        if (!_pools.TryGetValue(id, out var pool))
            throw new PoolManagerException(this, "Missing pool with id: {0} in PoolManager", id);
        // The type must be the exact TContent of the creation, because generic classes are
        // invariant: a pool made for a derived class is not an AbstractPool of its base class, and
        // asking for the base throws.
        return pool as AbstractPool<T>
            ?? throw new PoolException(
                pool,
                "Pool cast exception. Pool with id {0} isn't pool of type {1} and it's real type is {2}",
                id,
                typeof(T).Name,
                pool.GetType()
            );
    }

    public T GetItemFromPool<T>(string id)
        where T : class => GetPool<T>(id).GetItem();

    public T GetItemFromPool<T>(string id, out IPoolable poolable)
        where T : class => GetPool<T>(id).GetItem(out poolable);
}
