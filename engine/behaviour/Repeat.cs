namespace Engine;

/// <summary>Repeats its child at most once per tick, whatever its outcome.</summary>
public sealed class Repeat(Node child) : Node
{
    private protected override IEnumerable<Node> Children => [child];

    private protected override Outcome Go(float seconds)
    {
        child.Tick(seconds);
        return Outcome.Running;
    }
}
