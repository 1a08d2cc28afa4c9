namespace Engine;

/// <summary>
/// A selector that tries its children from the first on every tick, so an earlier child interrupts a later one that is running.
/// </summary>
public sealed class DynamicSelector(params Node[] children) : Node
{
    private protected override IEnumerable<Node> Children => children;

    private protected override Outcome Go(float seconds)
    {
        for (var i = 0; i < children.Length; i++)
        {
            var outcome = children[i].Tick(seconds);
            if (outcome == Outcome.Failure)
                continue;
            foreach (var later in children.AsSpan(i + 1))
                later.Interrupt();
            return outcome;
        }
        return Outcome.Failure;
    }
}
