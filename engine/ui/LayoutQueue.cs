namespace Engine;

/// <summary>Something whose rectangle, or those below it, depend on its content.</summary>
interface IArranged
{
    bool IsStale { get; }

    void Arrange();
}

/// <summary>The layouts that must be rebuilt before the next frame.</summary>
sealed class LayoutQueue
{
    // More rounds than any hierarchy has levels mean that two layouts conflict.
    const int MaxRounds = 32;

    readonly List<(int Depth, Component Component)> _stale = [];
    readonly List<(int Depth, Component Component)> _round = [];

    public void Add<T>(T component)
        where T : Component, IArranged => _stale.Add((0, component));

    /// <summary>Arranges what is stale, the innermost first; only what stands below a rectangle, or everything.</summary>
    public void Settle(Rectangle? below = null)
    {
        for (var rounds = 0; _stale.Count > 0 && rounds < MaxRounds; rounds++)
        {
            _round.Clear();
            var rest = 0;
            for (var i = 0; i < _stale.Count; i++)
            {
                var component = _stale[i].Component;
                if (!component.IsRunning || !((IArranged)component).IsStale)
                    continue;
                var depth = Depth(component.Transform, below);
                if (depth < 0)
                    _stale[rest++] = (0, component);
                else
                    _round.Add((depth, component));
            }
            _stale.RemoveRange(rest, _stale.Count - rest);
            if (_round.Count == 0)
                return;
            _round.Sort(static (a, b) => b.Depth.CompareTo(a.Depth));
            foreach (var (_, component) in _round)
                if (component.IsRunning && component is IArranged { IsStale: true } arranged)
                    arranged.Arrange();
        }
    }

    /// <summary>Steps from a transform up to the top, or −1 if it does not stand below a rectangle.</summary>
    static int Depth(Transform transform, Rectangle? below)
    {
        var isBelow = below is null;
        var depth = 0;
        for (var above = transform.Parent; above is not null; above = above.Parent, depth++)
            isBelow |= above == below;
        return isBelow ? depth : -1;
    }
}
