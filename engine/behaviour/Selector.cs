/*
 * Ticks the child at _at and moves on within the same tick when it fails.
 */
namespace Engine;

/// <summary>Runs its children in order until one succeeds.</summary>
public sealed class Selector(params Node[] children) : Node
{
    /// <summary>
    /// Kept between ticks, so failed children aren't tried again until the next Begin.
    /// </summary>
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
