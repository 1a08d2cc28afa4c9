namespace Engine;

/// <summary>Starts its child at most once within an interval of seconds, and fails when asked sooner.</summary>
public sealed class Throttle(float interval, Node child) : Node
{
    double _nextStart;

    private protected override IEnumerable<Node> Children => [child];

    private protected override Outcome Go(float seconds)
    {
        if (!child.IsRunning)
        {
            if (Tree.Time < _nextStart)
                return Outcome.Failure;
            _nextStart = Tree.Time + interval;
        }
        return child.Tick(seconds);
    }
}
