/*
 * Lets a plain object be its own pool target: Dispose runs the PreDispose hook and then raises
 * OnDispose, by which a listener learns that the object is free.
 */
namespace EngineCore.Pool;

/// <summary>A plain object that can be pooled.</summary>
public abstract class GenericPoolable : IPoolable
{
    public event Action<IPoolable>? OnDispose;

    object IPoolable.Target
    {
        get => this;
        // The object is its own target, so an assigned value is ignored.
        set { }
    }

    public virtual void Use() { }

    public void Dispose()
    {
        // The hook comes first, so that a listener of OnDispose gets the object after its cleanup.
        PreDispose();
        OnDispose?.Invoke(this);
    }

    protected virtual void PreDispose() { }
}
