using App.Network;
using EngineCore.NotifierTypes;

namespace Game.Match;

public enum MatchState
{
    Prepare = 0,
    Battle = 1,
    EndBattle = 2,
    Initialize = 3,
    CountDown = 4,
}

/// <summary>The match as a whole: its phase and what is left of it.</summary>
public abstract class ModelMatchSimple : ReplicatedModel
{
    protected ModelMatchSimple() : base(new SerializerByteMask())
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
        var (timer, state) = (ReplicatedField.Of(Timer), ReplicatedField.Of(State));
        Fields = [timer, state, .. others];
        DeltaFields = [state, timer, .. others];
    }
}

public sealed class ModelMatchCapturePoint : ModelMatchSimple
{
    public ModelMatchCapturePoint()
    {
        TeamFirstHealth = new(this);
        TeamSecondHealth = new(this);
        Replicate(ReplicatedField.Of(TeamFirstHealth), ReplicatedField.Of(TeamSecondHealth));
    }

    /// <summary>What is left to the first team.</summary>
    public NotifierProperty<ushort> TeamFirstHealth { get; }

    public NotifierProperty<ushort> TeamSecondHealth { get; }
}

public sealed class ModelMatchTeamFight : ModelMatchSimple
{
    public ModelMatchTeamFight()
    {
        TeamFirstHealth = new(this);
        TeamSecondHealth = new(this);
        Replicate(
            ReplicatedField.Of(TeamFirstHealth), ReplicatedField.Of(TeamSecondHealth),
            ReplicatedField.Of(ComebackTimer), ReplicatedField.Of(BloodBattle), ReplicatedField.Of(LastChance));
    }

    /// <summary>What is left to the first team.</summary>
    public NotifierProperty<ushort> TeamFirstHealth { get; }

    public NotifierProperty<ushort> TeamSecondHealth { get; }

    /// <summary>Seconds left to come back.</summary>
    public NotifierProperty<byte> ComebackTimer { get; } = new();

    public NotifierProperty<bool> BloodBattle { get; } = new();

    public NotifierProperty<bool> LastChance { get; } = new();
}

public sealed class ModelMatchZombieEscape : ModelMatchSimple
{
    readonly ReplicatedField _progress;

    public ModelMatchZombieEscape()
    {
        _progress = ReplicatedField.Of(PrepareMatchProgress);
        Replicate();
        DeltaFields = [.. DeltaFields, _progress];
    }

    /// <summary>How much of the waiting before the match is over, up to 255.</summary>
    public NotifierProperty<byte> PrepareMatchProgress { get; } = new();

    // The whole form has the progress only while it matters.
    bool IsWaiting => State.Value is MatchState.Prepare or MatchState.CountDown;

    public override void Serialize(SNetworkWriter writer)
    {
        base.Serialize(writer);
        if (IsWaiting)
            _progress.Write(writer);
    }

    public override void Deserialize(SNetworkReader reader)
    {
        base.Deserialize(reader);
        if (IsWaiting)
            _progress.Read(reader);
    }
}
