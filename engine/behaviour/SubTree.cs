namespace Engine;

/// <summary>Builds a tree's nodes, anew at each call.</summary>
public delegate Node TreeBuilder();

/// <summary>Runs another tree. If bound to a variable, it uses the variable's value when it starts and fails if that is empty.</summary>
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
