using EngineCore.NotifierTypes;

namespace Game.Match;

/// <summary>The match as a whole: its phase and what is left of it.</summary>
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

    /// <summary>The whole form begins with the timer, a difference and a copy with the state.</summary>
    protected void Replicate(params ReadOnlySpan<ReplicatedField> others)
    {
        var timer = ReplicatedField.Of(Timer);
        var state = ReplicatedField.Of(State);
        Fields = [timer, state, .. others];
        DeltaFields = [state, timer, .. others];
    }
}
