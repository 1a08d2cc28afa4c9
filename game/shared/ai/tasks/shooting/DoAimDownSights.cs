namespace Game.Match;

/// <summary>
/// Aims down the sights until it is interrupted. Otherwise sniper rifles are inaccurate, and the Splitter does not charge.
/// </summary>
public sealed class DoAimDownSights : AiAction
{
    protected override void Execute() => Bot.SetIsAim(true);

    protected override void Stopped() => Bot.SetIsAim(false);
}
