using App.Network;
using EngineCore.NotifierTypes;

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
