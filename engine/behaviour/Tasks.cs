namespace Engine;

/// <summary>What an action or condition shares: it knows its agent by type and is initialised once, when its tree first starts.</summary>
public abstract class TaskNode<TAgent> : Node where TAgent : class
{
    bool _isInitialized;

    private protected TaskNode()
    {
    }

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
        Agent = Tree.Agent as TAgent ?? throw new InvalidCastException($"{GetType().Name} needs an agent that is a {typeof(TAgent).Name}, not a {Tree.Agent.GetType().Name}.");
        InitError = Init();
    }
}

/// <summary>Something that takes time. It runs until it calls <see cref="End"/> or is interrupted.</summary>
public abstract class ActionTask<TAgent> : TaskNode<TAgent> where TAgent : class
{
    Outcome _outcome;
    bool _hasExecuted;

    /// <summary>Seconds since it began, by the tree's ticks.</summary>
    protected float Elapsed { get; private set; }

    /// <summary>Seconds of this tick.</summary>
    protected float Seconds { get; private set; }

    /// <summary>When it begins.</summary>
    protected virtual void Execute()
    {
    }

    /// <summary>Once a tick while it runs; the first time in the tick in which it begins.</summary>
    protected virtual void Update()
    {
    }

    /// <summary>At its end, however it came.</summary>
    protected virtual void Stopped()
    {
    }

    /// <summary>Ends the action. A second call changes nothing.</summary>
    protected void End(bool success)
    {
        if (_outcome == Outcome.Running)
            _outcome = success ? Outcome.Success : Outcome.Failure;
    }

    private protected sealed override void Begin()
    {
        _outcome = Outcome.Running;
        _hasExecuted = false;
        Elapsed = 0;
    }

    private protected sealed override Outcome Go(float seconds)
    {
        if (InitError is not null)
            return Outcome.Failure;
        Seconds = seconds;
        if (_hasExecuted)
            Elapsed += seconds;
        else
        {
            _hasExecuted = true;
            Execute();
        }
        if (_outcome == Outcome.Running && IsRunning)
            Update();
        if (_outcome != Outcome.Running && IsRunning)
            Stopped();
        return _outcome;
    }

    private protected sealed override void Interrupted()
    {
        if (_hasExecuted)
            Stopped();
    }
}

/// <summary>A question with an immediate answer.</summary>
public abstract class ConditionTask<TAgent> : TaskNode<TAgent> where TAgent : class
{
    /// <summary>The answer as things are now.</summary>
    protected abstract bool Check();

    private protected sealed override Outcome Go(float seconds) => InitError is null && Check() ? Outcome.Success : Outcome.Failure;
}
