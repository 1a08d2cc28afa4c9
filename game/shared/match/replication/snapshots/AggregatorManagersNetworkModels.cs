namespace Game.Match;

/// <summary>A snapshot: the whole replicated state of a battle at one tick, either live or stored.</summary>
public class AggregatorManagersNetworkModels : IInitializable, IDisposable
{
    readonly GameEventSimpleArg<ushort> _args = new(0);

    /// <summary>The whole state has been replaced by that of another tick.</summary>
    public GameEvent<GameEventSimpleArg<ushort>> OnDeserialize { get; } = new();

    public SortedList<byte, IManagerNetworkModels> Managers { get; } = [];

    public ushort Tick
    {
        get => _args.value;
        protected set => _args.value = value;
    }

    public virtual void Initialize() { }

    public virtual void Dispose() => Managers.Clear();

    public void RegisterManager(IManagerNetworkModels manager) => Managers.Add(manager.ManagerID, manager);

    public IManagerNetworkModels GetManager(byte managerID) => Managers[managerID];

    public void Serialize(SNetworkWriter writer)
    {
        writer.Write(Tick);
        writer.Write((byte)Managers.Count);
        for (var i = 0; i < Managers.Count; i++)
        {
            writer.Write(Managers.GetKeyAtIndex(i));
            Managers.GetValueAtIndex(i).Serialize(writer);
        }
    }

    public void Deserialize(SNetworkReader reader)
    {
        Tick = reader.ReadUInt16();
        for (var left = reader.ReadByte(); left > 0; left--)
            Managers[reader.ReadByte()].Deserialize(reader);
        OnDeserialize.Dispatch(this, _args);
    }

    /// <summary>Whether a delta against this baseline can be written. If not, a full snapshot is needed.</summary>
    public bool CanDeltaSerialize(AggregatorManagersNetworkModels from)
    {
        for (var i = 0; i < Managers.Count; i++)
            if (!Managers.GetValueAtIndex(i).CanDeltaSerialize(from.Managers.GetValueAtIndex(i)))
                return false;
        return true;
    }

    public void DeltaSerialize(AggregatorManagersNetworkModels from, SNetworkWriter writer)
    {
        writer.Write(from.Tick);
        writer.Write(Tick);
        writer.Write((byte)Managers.Count);
        for (var i = 0; i < Managers.Count; i++)
        {
            writer.Write(Managers.GetKeyAtIndex(i));
            Managers.GetValueAtIndex(i).DeltaSerialize(from.Managers.GetValueAtIndex(i), writer);
        }
    }

    /// <summary>Applies a delta, unless its baseline is not this snapshot's tick.</summary>
    public void DeltaDeserialize(SNetworkReader reader)
    {
        var from = reader.ReadUInt16();
        var to = reader.ReadUInt16();
        if (from != Tick)
            return;
        for (var left = reader.ReadByte(); left > 0; left--)
            Managers[reader.ReadByte()].DeltaDeserialize(reader);
        Tick = to;
        OnDeserialize.Dispatch(this, _args);
    }

    public void Copy(AggregatorManagersNetworkModels source)
    {
        Tick = source.Tick;
        for (var i = 0; i < source.Managers.Count; i++)
            Managers[source.Managers.GetKeyAtIndex(i)].Copy(source.Managers.GetValueAtIndex(i));
        OnDeserialize.Dispatch(this, _args);
    }

    /// <summary>Adds new managers of the same classes to the target. The container provides their services.</summary>
    public void CopyManagers(AggregatorManagersNetworkModels target, Container container)
    {
        foreach (var manager in Managers.Values)
        {
            var copy = (IManagerNetworkModels)container.Make(manager.GetType());
            copy.ReuseModels();
            target.RegisterManager(copy);
        }
    }
}

public class ClientAggregatorManagersNetworkModels : AggregatorManagersNetworkModels;
