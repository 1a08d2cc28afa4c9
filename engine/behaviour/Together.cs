namespace Engine;

/// <summary>A parallel node. It fails and interrupts the others as soon as one child fails, and succeeds when all have.</summary>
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
