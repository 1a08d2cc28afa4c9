namespace Engine;

/// <summary>What an action or condition shares: it knows its agent by type and is initialised once, when its tree first starts.</summary>
public abstract class TaskNode<TAgent> : Node
    where TAgent : class
{
    bool _isInitialized;

    private protected TaskNode() { }

    /// <summary>Whose mind this is part of.</summary>
    protected TAgent Agent { get; private set; } = null!;

    private protected string? InitError { get; private set; }

    /// <summary>Once in the life of this node. A text says why it can't work; from then on it fails whenever it is asked.</summary>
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
