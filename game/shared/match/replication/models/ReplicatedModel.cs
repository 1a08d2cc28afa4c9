namespace Game.Match;

/// <summary>
/// A model made of replicated fields. Its delta is a change mask followed by the changed fields; the mask's first flag means that there is
/// no baseline and the full form follows.
/// </summary>
public abstract class ReplicatedModel(SerializerMask deltaChecker) : ModelNetworkBase
{
    const uint NoOlderCopy = 1;

    /// <summary>The fields in the order of the full form.</summary>
    protected ReplicatedField[] Fields { get; set; } = [];

    /// <summary>The fields in the order of the delta mask.</summary>
    protected ReplicatedField[] DeltaFields
    {
        get;
        set =>
            field =
                value.Length < deltaChecker.Width
                    ? value
                    : throw new ArgumentException(
                        $"{GetType().Name} has {value.Length} fields, but its {deltaChecker.GetType().Name} has room for {deltaChecker.Width - 1}. "
                            + "Pass a wider mask to the constructor of ReplicatedModel."
                    );
    } = [];

    /// <summary>The fields in the order in which copying raises their change events.</summary>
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
        if (from is null)
        {
            deltaChecker.WriteAll(NoOlderCopy, writer);
            Serialize(writer);
            return;
        }
        var fields = DeltaFields;
        var older = Alike(from).DeltaFields;
        uint changed = 0;
        for (var i = 0; i < fields.Length; i++)
            if (fields[i].DiffersFrom(older[i]))
                changed |= FlagOf(i);
        deltaChecker.WriteAll(changed, writer);
        for (var i = 0; i < fields.Length; i++)
            if ((changed & FlagOf(i)) != 0)
                fields[i].WriteDelta(older[i], writer);
    }

    public override void DeserializeDelta(SNetworkReader reader)
    {
        var changed = deltaChecker.ReadAll(reader);
        if ((changed & NoOlderCopy) != 0)
        {
            Deserialize(reader);
            return;
        }
        for (var i = 0; i < DeltaFields.Length; i++)
            if ((changed & FlagOf(i)) != 0)
                DeltaFields[i].ReadDelta(reader);
        HandleRead();
    }

    public override void Copy(ModelNetworkBase source)
    {
        var others = Alike(source).CopiedFields;
        for (var i = 0; i < CopiedFields.Length; i++)
            CopiedFields[i].Copy(others[i]);
        HandleRead();
    }

    /// <summary>Called after each read or copy, even if nothing changed.</summary>
    protected virtual void HandleRead() { }

    static uint FlagOf(int field) => NoOlderCopy << (field + 1);

    ReplicatedModel Alike(ModelNetworkBase other) =>
        other.GetType() == GetType()
            ? (ReplicatedModel)other
            : throw new InvalidCastException($"{other.GetType().Name} is no {GetType().Name}.");
}
