using App.Network;

namespace Game.Match;

/// <summary>
/// A model that is the sum of its fields. Its difference to an older copy is a mask followed by the changed fields;
/// the first flag of the mask says that there was no older copy and that everything follows.
/// </summary>
public abstract class ReplicatedModel(SerializerMask deltaChecker) : ModelNetworkBase
{
    /// <summary>In the order of the full form.</summary>
    protected ReplicatedField[] Fields { get; set; } = [];

    /// <summary>In the order of the mask.</summary>
    protected ReplicatedField[] DeltaFields { get; set; } = [];

    /// <summary>In the order in which a copy announces them.</summary>
    protected virtual ReplicatedField[] CopiedFields => Fields;

    public override void Serialize(SNetworkWriter writer)
    {
        foreach (var field in Fields)
            field.Write(writer);
    }

    public override void Deserialize(SNetworkReader reader)
    {
        foreach (var field in Fields)
            field.Read(reader);
        HandleRead();
    }

    public override void SerializeDelta(ModelNetworkBase? from, SNetworkWriter writer)
    {
        deltaChecker.StartWrite();
        deltaChecker.Write(from is null);
        if (from is null)
        {
            deltaChecker.EndWrite(writer);
            Serialize(writer);
            return;
        }
        var older = Alike(from).DeltaFields;
        for (var i = 0; i < DeltaFields.Length; i++)
            deltaChecker.Write(DeltaFields[i].DiffersFrom(older[i]));
        deltaChecker.EndWrite(writer);
        if (deltaChecker.IsEmpty)
            return;
        deltaChecker.Rewind();
        deltaChecker.Read();
        for (var i = 0; i < DeltaFields.Length; i++)
            if (deltaChecker.Read())
                DeltaFields[i].WriteDelta(older[i], writer);
    }

    public override void DeserializeDelta(SNetworkReader reader)
    {
        deltaChecker.StartRead(reader);
        if (deltaChecker.Read())
        {
            Deserialize(reader);
            return;
        }
        foreach (var field in DeltaFields)
            if (deltaChecker.Read())
                field.ReadDelta(reader);
        HandleRead();
    }

    public override void Copy(ModelNetworkBase source)
    {
        var others = Alike(source).CopiedFields;
        for (var i = 0; i < CopiedFields.Length; i++)
            CopiedFields[i].Copy(others[i]);
        HandleRead();
    }

    /// <summary>Once after each reading and copying, whether something changed or not.</summary>
    protected virtual void HandleRead() { }

    ReplicatedModel Alike(ModelNetworkBase other) =>
        other.GetType() == GetType() ? (ReplicatedModel)other : throw new InvalidCastException($"{other.GetType().Name} is no {GetType().Name}.");
}
