using App.Network;
using Engine;
using Snapshot = Game.Match.AggregatorModelsPoolableWrapper<Game.Match.ClientAggregatorManagersNetworkModels>;

namespace Game.Match;

/// <summary>
/// Brings the states that the server sends into a client's live state, and keeps those that the next differences may start from.
/// What does not fit is left out: the server goes on from the newest state that the client confirms.
/// </summary>
public class ReceivedGameStates(Container container, ClientAggregatorManagersNetworkModels live)
{
    readonly GameStateSnapshotPool<ClientAggregatorManagersNetworkModels> _statePool = new(container, live);
    readonly Dictionary<ushort, Snapshot> _stateBuffer = [];

    /// <summary>Takes the body of a <see cref="MessageFullGameState"/>. False if it brings nothing new.</summary>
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

    /// <summary>Takes the body of a <see cref="MessageCompressedGameState"/>. False if it brings nothing new, or starts from a state that is not here.</summary>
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
        // The server never goes back to an older one.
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
        // The player.
        reader.ReadInt32();
    }
}
