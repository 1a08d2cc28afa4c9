namespace Engine;

/// <summary>A leaf node that takes time. It runs until it calls <see cref="End"/> or is interrupted.</summary>
public abstract class ActionTask<TAgent> : TaskNode<TAgent>
    where TAgent : class
{
    Outcome _outcome;
    bool _hasExecuted;

    /// <summary>Seconds since it began, by the tree's ticks.</summary>
    protected float Elapsed { get; private set; }

    /// <summary>Seconds of this tick.</summary>
    protected float Seconds { get; private set; }

    /// <summary>Called when the action begins.</summary>
    protected virtual void Execute() { }

    /// <summary>Called in every tick while the action runs, including the one in which it begins.</summary>
    protected virtual void Update() { }

    /// <summary>Called when the action ends or is interrupted.</summary>
    protected virtual void Stopped() { }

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
