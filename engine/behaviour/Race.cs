namespace Engine;

/// <summary>Runs all children in order on every tick. The first that ends decides the outcome, and the others are interrupted.</summary>
public sealed class Race(params Node[] children) : Node
{
    private protected override IEnumerable<Node> Children => children;

    private protected override Outcome Go(float seconds)
    {
        foreach (var child in children)
        {
            var outcome = child.Tick(seconds);
            if (outcome == Outcome.Running)
                continue;
            Interrupted();
            return outcome;
        }
        return Outcome.Running;
    }

    private protected override void Interrupted()
    {
        foreach (var child in children)
            child.Interrupt();
    }
}
