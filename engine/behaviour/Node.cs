namespace Engine;

/// <summary>The status of a node after a tick.</summary>
public enum Outcome
{
    /// <summary>The node continues in the next tick.</summary>
    Running,

    /// <summary>The node succeeded.</summary>
    Success,

    /// <summary>The node failed.</summary>
    Failure,
}

/// <summary>A part of a behaviour tree. An instance belongs to one tree.</summary>
public abstract class Node
{
    private protected Node() { }

    /// <summary>The tree that this node is part of.</summary>
    protected BehaviourTree Tree { get; private set; } = null!;

    /// <summary>True between the tick in which it began and the one in which it ended.</summary>
    public bool IsRunning { get; private set; }

    private protected virtual IEnumerable<Node> Children => [];

    internal void Prepare(BehaviourTree tree)
    {
        if (Tree is not null && Tree != tree)
            throw new InvalidOperationException($"{GetType().Name} already belongs to another tree; build new nodes for each tree.");
        Tree = tree;
        Parameter.BindAll(this, tree.Board);
        Prepared();
        foreach (var child in Children)
            child.Prepare(tree);
    }

    internal Outcome Tick(float seconds)
    {
        // A task may stop its own tree: then nothing begins any more, and what was interrupted has no outcome.
        if (!Tree.IsRunning)
            return Outcome.Running;
        if (!IsRunning)
        {
            IsRunning = true;
            Begin();
        }
        var outcome = Go(seconds);
        if (!IsRunning)
            return Outcome.Running;
        if (outcome != Outcome.Running)
            IsRunning = false;
        return outcome;
    }

    internal void Interrupt()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        Interrupted();
    }

    private protected virtual void Prepared() { }

    private protected virtual void Begin() { }

    private protected abstract Outcome Go(float seconds);

    private protected virtual void Interrupted()
    {
        foreach (var child in Children)
            child.Interrupt();
    }
}
