namespace Game.Match;

/// <summary>Something that is shown between the states that the server tells.</summary>
public interface IInterpolationEntity
{
    void Setup(GameNetworkConfig config);

    /// <summary>The model has been brought to another tick.</summary>
    void FillContainer(ushort tick, float worldTime);

    /// <summary>Shows a moment of the battle.</summary>
    void Interpolate(float worldTime);

    /// <summary>Forgets what lies before a moment, except for the last of it.</summary>
    void ClearOldBuffer(float worldTime);
}

/// <typeparam name="T">What is shown of the model.</typeparam>
public abstract class CommonInterpolationData<T> : IInterpolationEntity
{
    readonly List<SnapshotModel> _snapshots = [];
    GameNetworkConfig _networkConfig = null!;

    /// <summary>What the model says now.</summary>
    protected abstract T Current { get; }

    public void Setup(GameNetworkConfig config) => _networkConfig = config;

    /// <summary>Every tick before the newest gets a value on the way there. The newest itself may still turn out to lie on a curve.</summary>
    public void FillContainer(ushort tick, float worldTime)
    {
        if (_snapshots.Count == 0)
        {
            _snapshots.Add(new(tick, worldTime, Current));
            return;
        }
        var last = _snapshots[^1];
        for (var missing = last.WorldId + 1; missing < tick; missing++)
            _snapshots.Add(new((ushort)missing, _networkConfig.FixedDeltaTime * missing, Lerp(last.Values, Current, (float)(missing - last.WorldId) / (tick - last.WorldId))));
    }

    public void Interpolate(float worldTime)
    {
        if (_snapshots.Count == 0)
            return;
        var next = 0;
        while (next < _snapshots.Count && _snapshots[next].WorldTime <= worldTime)
            next++;
        if (next == _snapshots.Count)
        {
            Dispatch(_snapshots[^1].Values);
            return;
        }
        var (from, to) = (_snapshots[0], _snapshots[next]);
        var span = to.WorldTime - from.WorldTime;
        Dispatch(Lerp(from.Values, to.Values, span < 0.0001f ? 0 : Math.Max(0, worldTime - from.WorldTime) / span));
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

    readonly record struct SnapshotModel(ushort WorldId, float WorldTime, T Values);
}
