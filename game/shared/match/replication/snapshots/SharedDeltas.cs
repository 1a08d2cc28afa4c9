namespace Game.Match;

/// <summary>Caches one step's deltas by baseline tick, so that clients with the same baseline share one encoding.</summary>
public sealed class SharedDeltas
{
    readonly Dictionary<ushort, SNetworkWriter> _written = [];
    readonly Stack<SNetworkWriter> _free = new();

    /// <summary>To be called whenever the live state may have changed.</summary>
    public void Clear()
    {
        foreach (var (_, delta) in _written)
            _free.Push(delta);
        _written.Clear();
    }

    public void Write(AggregatorManagersNetworkModels from, AggregatorManagersNetworkModels to, SNetworkWriter writer)
    {
        if (!_written.TryGetValue(from.Tick, out var delta))
        {
            if (!_free.TryPop(out delta))
                delta = new();
            delta.SeekZero();
            to.DeltaSerialize(from, delta);
            _written.Add(from.Tick, delta);
        }
        // A delta that overflowed its buffer must invalidate the client's message too.
        if (delta.IsBroken)
            to.DeltaSerialize(from, writer);
        else
            writer.Write(delta.Buffer, (int)delta.Position);
    }
}
