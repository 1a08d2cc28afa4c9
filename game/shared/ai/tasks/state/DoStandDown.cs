namespace Game.Match;

/// <summary>Stops moving, firing and aiming.</summary>
public sealed class DoStandDown : AiAction
{
    protected override void Execute()
    {
        Agent.StandDown();
        End(true);
    }
}
