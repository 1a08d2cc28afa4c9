using EngineCore.Pool;

namespace EngineCore.TaskSystem;

/// <summary>A task for a pool that nobody checks.</summary>
public abstract class PoolableTask : BaseTask, IPoolable
{
    public event Action<IPoolable>? OnDispose;

    object IPoolable.Target
    {
        get => this;
        set => throw new InvalidOperationException($"trying to set {this}'s target");
    }

    public void Use() { }

    public void Dispose()
    {
        PreDispose();
        OnDispose?.Invoke(this);
    }

    protected abstract void PreDispose();
}
