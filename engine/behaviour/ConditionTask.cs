namespace Engine;

/// <summary>A question with an immediate answer.</summary>
public abstract class ConditionTask<TAgent> : TaskNode<TAgent>
    where TAgent : class
{
    /// <summary>The answer as things are now.</summary>
    protected abstract bool Check();

    private protected sealed override Outcome Go(float seconds) => InitError is null && Check() ? Outcome.Success : Outcome.Failure;
}
