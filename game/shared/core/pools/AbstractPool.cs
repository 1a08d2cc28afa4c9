using Engine;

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

/// <summary>Hands out what came back last, and makes a new item when there is none. Works without <see cref="Init"/> too.</summary>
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

    /// <summary>Only for items made in advance.</summary>
    protected virtual void FirstInitLogic(IPoolable item) { }

    /// <summary>For every item that comes back, kept or not.</summary>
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

    // The handler is off while an item is free, so a second Dispose reaches nobody.
    void HandlerDispose(IPoolable poolable)
    {
        poolable.OnDispose -= _handleDispose;
        if (IsLost(poolable))
            return;
        if (Settings.Pooling)
            _freeItems.Add(poolable);
        DisposeLogic(poolable);
    }

    /// <summary>Scene objects go down with their scene, handed out or free.</summary>
    static bool IsLost(IPoolable poolable) => poolable is EngineObject { IsDestroyed: true };
}
