namespace Game.Match;

public sealed class ModelMatchZombieEscape : ModelMatchSimple
{
    readonly ReplicatedField _progress;

    public ModelMatchZombieEscape()
    {
        _progress = ReplicatedField.Of(PrepareMatchProgress);
        Replicate();
        DeltaFields = [.. DeltaFields, _progress];
    }

    /// <summary>The progress of the pre-match wait, from 0 to 255.</summary>
    public NotifierProperty<byte> PrepareMatchProgress { get; } = new();

    // The full form includes the progress only before the battle.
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
