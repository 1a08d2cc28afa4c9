using App.Network;
using Snapshot = Game.Match.AggregatorModelsPoolableWrapper<Game.Match.ClientAggregatorManagersNetworkModels>;

namespace Game.Match;

/// <summary>
/// Applies full and delta snapshots to the client's live state and keeps the possible baselines. A delta with an unknown baseline is
/// dropped; the server continues from the newest acknowledged tick.
/// </summary>
public class ReceivedGameStates(Container container, ClientAggregatorManagersNetworkModels live)
{
    readonly GameStateSnapshotPool<ClientAggregatorManagersNetworkModels> _statePool = new(container, live);
    readonly Dictionary<ushort, Snapshot> _stateBuffer = [];

    /// <summary>Applies the body of a <see cref="MessageFullGameState"/>. Returns false if it is outdated.</summary>
    public bool ReceiveFull(SNetworkReader reader)
    {
        reader.SeekZero();
        if (reader.ReadUInt16() <= live.Tick)
            return false;
        reader.SeekZero();
        var state = _statePool.GetItem();
        state.Value.Deserialize(reader);
        Clear();
        Apply(state);
        return true;
    }

    /// <summary>
    /// Applies the body of a <see cref="MessageCompressedGameState"/>. Returns false if it is outdated or its baseline is missing.
    /// </summary>
    public bool ReceiveDelta(SNetworkReader reader)
    {
        SeekDelta(reader);
        var from = reader.ReadUInt16();
        var to = reader.ReadUInt16();
        if (to <= live.Tick || !_stateBuffer.TryGetValue(from, out var known))
            return false;
        var state = _statePool.GetItem();
        state.Value.Copy(known.Value);
        SeekDelta(reader);
        state.Value.DeltaDeserialize(reader);
        // The server never returns to an older baseline.
        foreach (var (tick, older) in _stateBuffer)
            if (tick < from)
                Release(tick, older);
        Apply(state);
        return true;
    }

    public void Clear()
    {
        foreach (var (tick, state) in _stateBuffer)
            Release(tick, state);
    }

    void Apply(Snapshot state)
    {
        _stateBuffer.Add(state.Value.Tick, state);
        live.Copy(state.Value);
    }

    void Release(ushort tick, Snapshot state)
    {
        _stateBuffer.Remove(tick);
        _statePool.DisposeItem(state);
    }

    static void SeekDelta(SNetworkReader reader)
    {
        reader.SeekZero();
        // Skips the player id.
        reader.ReadInt32();
    }
}
