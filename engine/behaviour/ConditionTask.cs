namespace Engine;

/// <summary>A leaf node that checks a condition.</summary>
public abstract class ConditionTask<TAgent> : TaskNode<TAgent>
    where TAgent : class
{
    /// <summary>Evaluates the condition.</summary>
    protected abstract bool Check();

    private protected sealed override Outcome Go(float seconds) => InitError is null && Check() ? Outcome.Success : Outcome.Failure;
}
