namespace Engine;

/// <summary>A running behaviour tree. Its owner ticks it.</summary>
public sealed class BehaviourTree(Node root, object agent, Blackboard board, RandomNumbers random)
{
    Action<bool>? _done;

    /// <summary>The tree's variables.</summary>
    public Blackboard Board { get; } = board;

    /// <summary>The tree's random number source.</summary>
    public RandomNumbers Random { get; } = random;

    /// <summary>True between its start and its end.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>The seconds of all its ticks so far.</summary>
    public double Time { get; private set; }

    internal object Agent { get; } = agent;

    /// <summary>Starts the tree at its root. The callback gets the result once the tree has ended.</summary>
    public void Start(Action<bool>? done = null)
    {
        if (IsRunning)
            throw new InvalidOperationException("The tree is running already.");
        root.Prepare(this);
        _done = done;
        IsRunning = true;
    }

    /// <summary>Runs one tick. An exception in a task goes to the caller. Does nothing once the tree has ended.</summary>
    public void Update(float seconds)
    {
        if (!IsRunning)
            return;
        Time += seconds;
        var outcome = root.Tick(seconds);
        if (outcome != Outcome.Running)
            Finish(outcome == Outcome.Success);
    }

    /// <summary>Interrupts whatever runs and ends the tree.</summary>
    public void Stop(bool success)
    {
        if (!IsRunning)
            return;
        root.Interrupt();
        Finish(success);
    }

    void Finish(bool success)
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        var done = _done;
        _done = null;
        done?.Invoke(success);
    }
}
