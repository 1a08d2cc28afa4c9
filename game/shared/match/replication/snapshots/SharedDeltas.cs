using App.Network;

namespace Game.Match;

/// <summary>
/// The differences to the live state of one step. Clients that last saw the same tick get the same bytes, written once.
/// </summary>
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
        // What could not be written whole must break the client's message too.
        if (delta.IsBroken)
            to.DeltaSerialize(from, writer);
        else
            writer.Write(delta.Buffer, (int)delta.Position);
    }
}
