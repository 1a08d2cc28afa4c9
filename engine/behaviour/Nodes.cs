namespace Engine;

/// <summary>Does one after the other; fails with the first that fails.</summary>
public sealed class Sequence(params Node[] children) : Node
{
    int _at;

    private protected override IEnumerable<Node> Children => children;

    private protected override void Begin() => _at = 0;

    private protected override Outcome Go(float seconds)
    {
        for (; _at < children.Length; _at++)
            if (children[_at].Tick(seconds) is var outcome and not Outcome.Success)
                return outcome;
        return Outcome.Success;
    }
}

/// <summary>Tries one after the other; succeeds with the first that succeeds.</summary>
public sealed class Selector(params Node[] children) : Node
{
    int _at;

    private protected override IEnumerable<Node> Children => children;

    private protected override void Begin() => _at = 0;

    private protected override Outcome Go(float seconds)
    {
        for (; _at < children.Length; _at++)
            if (children[_at].Tick(seconds) is var outcome and not Outcome.Failure)
                return outcome;
        return Outcome.Failure;
    }
}

/// <summary>Does all at once. Fails with the first that fails and interrupts the others; succeeds when all have.</summary>
public sealed class Together(params Node[] children) : Node
{
    readonly bool[] _done = new bool[children.Length];

    private protected override IEnumerable<Node> Children => children;

    private protected override void Begin() => Array.Clear(_done);

    private protected override Outcome Go(float seconds)
    {
        for (var i = 0; i < children.Length; i++)
        {
            if (_done[i])
                continue;
            var outcome = children[i].Tick(seconds);
            if (outcome == Outcome.Failure)
            {
                foreach (var child in children)
                    child.Interrupt();
                return Outcome.Failure;
            }
            _done[i] = outcome == Outcome.Success;
        }
        return Array.TrueForAll(_done, done => done) ? Outcome.Success : Outcome.Running;
    }
}

/// <summary>Does its child again and again, at most once a tick, whatever comes of it.</summary>
public sealed class Repeat(Node child) : Node
{
    private protected override IEnumerable<Node> Children => [child];

    private protected override Outcome Go(float seconds)
    {
        child.Tick(seconds);
        return Outcome.Running;
    }
}

/// <summary>Fails where its child succeeds, and the other way round.</summary>
public sealed class Invert(Node child) : Node
{
    private protected override IEnumerable<Node> Children => [child];

    private protected override Outcome Go(float seconds) => child.Tick(seconds) switch
    {
        Outcome.Success => Outcome.Failure,
        Outcome.Failure => Outcome.Success,
        _ => Outcome.Running,
    };
}

/// <summary>Does its child until the condition holds, then interrupts it and fails. The condition is asked first in each tick.</summary>
public sealed class AbortWhen(Node condition, Node child) : Node
{
    private protected override IEnumerable<Node> Children => [condition, child];

    private protected override Outcome Go(float seconds)
    {
        if (condition.Tick(seconds) != Outcome.Success)
            return child.Tick(seconds);
        child.Interrupt();
        return Outcome.Failure;
    }
}

/// <summary>Lets a random time between two numbers of seconds pass.</summary>
public sealed class Wait(Parameter<float> least, Parameter<float> most) : Node
{
    readonly Parameter<float> _least = least;
    readonly Parameter<float> _most = most;
    float _left;

    private protected override void Begin() => _left = Tree.Random.Float(_least.Value, _most.Value);

    private protected override Outcome Go(float seconds)
    {
        if (_left <= 0)
            return Outcome.Success;
        _left -= seconds;
        return Outcome.Running;
    }
}

/// <summary>Builds a tree's nodes, anew at each call.</summary>
public delegate Node TreeBuilder();

/// <summary>Does another tree. Bound to a variable, it does what the variable holds when it begins; with nothing in it, it fails.</summary>
public sealed class SubTree(Parameter<TreeBuilder?> tree) : Node
{
    readonly Parameter<TreeBuilder?> _tree = tree;
    readonly Dictionary<TreeBuilder, Node> _built = [];
    Node? _current;

    private protected override void Begin()
    {
        _current = null;
        if (_tree.Value is not { } builder)
            return;
        if (!_built.TryGetValue(builder, out _current))
        {
            _built[builder] = _current = builder();
            _current.Prepare(Tree);
        }
    }

    private protected override Outcome Go(float seconds) => _current?.Tick(seconds) ?? Outcome.Failure;

    private protected override void Interrupted() => _current?.Interrupt();
}
