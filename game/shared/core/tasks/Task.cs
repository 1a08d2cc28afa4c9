/*
 * Guards the lifecycle of a reusable task with two flags. MarkContentSet raises the first, Init
 * requires it and raises the second, and Dispose lowers both, after which the same instance can
 * take new content.
 */
using Core.ErrorHandling;
using EngineCore.Pool;

namespace EngineCore.TaskSystem;

/// <summary>
/// A poolable task with a checked lifecycle: set content, initialise, run, dispose. Skipping or repeating a step is reported.
/// </summary>
public abstract class Task : BaseTask, IPoolable
{
    readonly string _name;
    bool _isContentSet;

    protected Task() => _name = GetType().CodeName();

    public event Action<IPoolable>? OnDispose;

    public bool IsInitialized { get; private set; }

    object IPoolable.Target
    {
        get => this;
        set => throw new InvalidOperationException($"trying to set {this}'s target");
    }

    public override void Init()
    {
        base.Init();
        if (IsInitialized)
            throw new InvalidOperationException($"{this} double initialization");
        if (!_isContentSet)
            throw new InvalidOperationException(
                $"{this} object initialization exception. You should set content to object and call MarkContentSet() before initialize it"
            );
        // Set before PostInit, so that PostInit sees an initialised task and the task can still be
        // disposed if PostInit throws.
        IsInitialized = true;
        PostInit();
    }

    public void Use() { }

    public void Dispose()
    {
        if (!IsInitialized)
            throw new InvalidOperationException($"{this} double uninitialization");
        // Both flags fall before PreDispose, so a nested Dispose throws instead of recursing.
        // OnDispose comes last: its listeners get a task that is ready for new content, and hear
        // nothing if PreDispose throws.
        _isContentSet = false;
        IsInitialized = false;
        PreDispose();
        OnDispose?.Invoke(this);
    }

    public override string ToString() => _name;

    /// <summary>To be called by every SetContent.</summary>
    protected void MarkContentSet()
    {
        if (_isContentSet)
            throw new InvalidOperationException($"{this} double setting content");
        _isContentSet = true;
    }

    protected virtual void PostInit() { }

    protected abstract void PreDispose();
}
