/*
 * Makes a task reusable: Dispose has the subclass drop its content before it raises OnDispose, so
 * a listener taking the task back gets it cleared.
 */
using EngineCore.Pool;

namespace EngineCore.TaskSystem;

/// <summary>A poolable task without lifecycle checks.</summary>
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
