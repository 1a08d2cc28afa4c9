using EngineCore.Pool;

namespace Game.Match;

/// <summary>The base of battle event messages. One returns to its pool after it has been sent.</summary>
public abstract class MessageBattleEventBase : SMessageBase, IPoolable
{
    public event Action<IPoolable>? OnDispose;

    object IPoolable.Target
    {
        get => this;
        set { }
    }

    public virtual void Use() { }

    public void Dispose()
    {
        PreDispose();
        OnDispose?.Invoke(this);
    }

    protected virtual void PreDispose() { }
}
