namespace Game.Match;

/// <summary>
/// Blinds the bot until it next looks for a target. Sight is refreshed only a few times a second, so a respawned bot would
/// otherwise still aim at what it saw from its corpse.
/// </summary>
public sealed class DoForgetTargets : AiAction
{
    protected override void Execute()
    {
        Agent.VisibilityChecker.FromCheckPosition = null;
        Agent.VisibilityChecker.Uninit();
        End(true);
    }
}
