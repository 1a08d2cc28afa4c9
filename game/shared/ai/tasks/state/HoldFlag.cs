namespace Game.Match;

/// <summary>Keeps a flag set until it is interrupted.</summary>
public sealed class HoldFlag(Parameter<bool> flag) : ActionTask<object>
{
    protected override void Execute() => flag.Value = true;

    protected override void Stopped() => flag.Value = false;
}
