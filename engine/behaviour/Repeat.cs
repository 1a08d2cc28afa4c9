namespace Engine;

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
