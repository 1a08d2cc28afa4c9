namespace Engine;

/// <summary>Fails where its child succeeds, and the other way round.</summary>
public sealed class Invert(Node child) : Node
{
    private protected override IEnumerable<Node> Children => [child];

    private protected override Outcome Go(float seconds) =>
        child.Tick(seconds) switch
        {
            Outcome.Success => Outcome.Failure,
            Outcome.Failure => Outcome.Success,
            _ => Outcome.Running,
        };
}
