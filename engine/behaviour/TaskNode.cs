namespace Engine;

/// <summary>The base of actions and conditions. It has a typed agent and is initialised once, when its tree first starts.</summary>
public abstract class TaskNode<TAgent> : Node
    where TAgent : class
{
    bool _isInitialized;

    private protected TaskNode() { }

    /// <summary>The agent that the tree controls.</summary>
    protected TAgent Agent { get; private set; } = null!;

    private protected string? InitError { get; private set; }

    /// <summary>Called once. Returning an error text makes the node fail from then on.</summary>
    protected virtual string? Init() => null;

    private protected sealed override void Prepared()
    {
        if (_isInitialized)
            return;
        _isInitialized = true;
        Agent =
            Tree.Agent as TAgent
            ?? throw new InvalidCastException(
                $"{GetType().Name} needs an agent that is a {typeof(TAgent).Name}, not a {Tree.Agent.GetType().Name}."
            );
        InitError = Init();
    }
}
