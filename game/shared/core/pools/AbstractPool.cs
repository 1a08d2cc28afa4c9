namespace EngineCore.Pool;

public interface IPool
{
    PoolSettings Settings { get; }
    void Init(PoolSettings? settings);
    void Uninit();
}

public class PoolSettings
{
    /// <summary>Items made in advance.</summary>
    public int PreloadCount;

    /// <summary>Whether returned items are kept.</summary>
    public bool Pooling = true;
}

/// <summary>A last-in, first-out pool that creates items on demand. It also works without <see cref="Init"/>.</summary>
public abstract class AbstractPool<T> : IPool
    where T : class
{
    readonly List<IPoolable> _freeItems = [];
    readonly Action<IPoolable> _handleDispose;
    PoolSettings? _settings;

    protected AbstractPool() => _handleDispose = HandlerDispose;

    public PoolSettings Settings => _settings ??= new PoolSettings();

    public int FreeItemsCount => _freeItems.Count;

    public int TotalCreatedItemsCount { get; private set; }

    public TSettings? GetSettings<TSettings>()
        where TSettings : PoolSettings => Settings as TSettings;

    public virtual void Init(PoolSettings? settings)
    {
        _settings = settings;
        for (var i = 0; i < Settings.PreloadCount; i++)
            Extend();
    }

    public virtual void Uninit() { }

    public T GetItem() => GetItem(out _);

    public T GetItem(out IPoolable poolable)
    {
        T item;
        if (TakeFree() is { } free)
            item = (T)(poolable = free).Target;
        else
            item = CreateItem(out poolable);
        poolable.OnDispose += _handleDispose;
        poolable.Use();
        return item;
    }

    /// <summary>Makes one item in advance.</summary>
    public void Extend()
    {
        CreateItem(out var poolable);
        FirstInitLogic(poolable);
        _freeItems.Add(poolable);
    }

    protected abstract T CustomCreateItem(out IPoolable poolable);

    /// <summary>Called for each preloaded item.</summary>
    protected virtual void FirstInitLogic(IPoolable item) { }

    /// <summary>Called for each returned item, whether or not it is kept.</summary>
    protected virtual void DisposeLogic(IPoolable item) { }

    IPoolable? TakeFree()
    {
        while (_freeItems.Count > 0)
        {
            var poolable = _freeItems[^1];
            _freeItems.RemoveAt(_freeItems.Count - 1);
            if (!IsLost(poolable))
                return poolable;
        }
        return null;
    }

    T CreateItem(out IPoolable poolable)
    {
        var item = CustomCreateItem(out poolable);
        TotalCreatedItemsCount++;
        return item;
    }

    // The handler is detached while an item is free, so a second Dispose does nothing.
    void HandlerDispose(IPoolable poolable)
    {
        poolable.OnDispose -= _handleDispose;
        if (IsLost(poolable))
            return;
        if (Settings.Pooling)
            _freeItems.Add(poolable);
        DisposeLogic(poolable);
    }

    /// <summary>Pooled scene objects are destroyed with their scene, whether in use or free.</summary>
    static bool IsLost(IPoolable poolable) => poolable is EngineObject { IsDestroyed: true };
}
