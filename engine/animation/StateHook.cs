namespace Engine;

/// <summary>Callbacks for an animator state. One hook serves all animators of its graph, so it must hold no per-animator state.</summary>
public abstract class StateHook
{
    /// <summary>The state begins.</summary>
    public virtual void Enter(Animator animator) { }

    /// <summary>The state goes on. The time is 1 at the end of its clip and rises on and on, in loops too.</summary>
    public virtual void Update(Animator animator, float normalizedTime) { }

    /// <summary>The layer goes on to another state, or anew into this one.</summary>
    public virtual void Exit(Animator animator) { }
}
