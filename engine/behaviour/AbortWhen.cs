namespace Engine;

/// <summary>Runs its child until the condition holds, then interrupts it and fails. The condition is checked first in each tick.</summary>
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
