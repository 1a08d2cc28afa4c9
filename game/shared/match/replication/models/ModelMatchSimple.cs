namespace Game.Match;

/// <summary>The replicated state of the match: its phase and timer.</summary>
public abstract class ModelMatchSimple : ReplicatedModel
{
    protected ModelMatchSimple()
        : base(new SerializerByteMask())
    {
        Timer = new(this);
        State = new(this);
    }

    /// <summary>Whole seconds left in the phase.</summary>
    public NotifierProperty<ushort> Timer { get; }

    public NotifierProperty<MatchState> State { get; }

    protected override ReplicatedField[] CopiedFields => DeltaFields;

    /// <summary>Declares the replicated fields. The full form starts with the timer; deltas and copies start with the state.</summary>
    protected void Replicate(params ReadOnlySpan<ReplicatedField> others)
    {
        var timer = ReplicatedField.Of(Timer);
        var state = ReplicatedField.Of(State);
        Fields = [timer, state, .. others];
        DeltaFields = [state, timer, .. others];
    }
}
