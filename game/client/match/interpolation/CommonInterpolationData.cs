namespace Game.Match;

/// <summary>
/// Interpolates linearly between snapshots, as the server's lag compensation does, so that shots hit what the player saw.
/// </summary>
/// <typeparam name="T">What is shown of the model.</typeparam>
public abstract class CommonInterpolationData<T> : IInterpolationEntity
{
    readonly List<(float WorldTime, T Values)> _snapshots = [];

    /// <summary>The model's current value.</summary>
    protected abstract T Current { get; }

    /// <summary>Buffers the current value, unless the time is not later than the last entry's.</summary>
    public void FillContainer(float worldTime)
    {
        if (_snapshots.Count == 0 || worldTime > _snapshots[^1].WorldTime)
            _snapshots.Add((worldTime, Current));
    }

    /// <summary>Interpolates to a time, clamped to the buffered range.</summary>
    public void Interpolate(float worldTime)
    {
        if (_snapshots.Count == 0)
            return;
        var next = 0;
        while (next < _snapshots.Count && _snapshots[next].WorldTime <= worldTime)
            next++;
        if (next == 0 || next == _snapshots.Count)
        {
            Dispatch(_snapshots[Math.Max(next - 1, 0)].Values);
            return;
        }
        var from = _snapshots[next - 1];
        var to = _snapshots[next];
        Dispatch(Lerp(from.Values, to.Values, (worldTime - from.WorldTime) / (to.WorldTime - from.WorldTime)));
    }

    public void ClearOldBuffer(float worldTime)
    {
        var old = 0;
        while (old < _snapshots.Count && _snapshots[old].WorldTime < worldTime)
            old++;
        if (old >= 2)
            _snapshots.RemoveRange(0, old - 1);
    }

    protected abstract T Lerp(T from, T to, float part);

    protected abstract void Dispatch(T values);
}
