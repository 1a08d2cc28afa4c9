/*
 * Fires from the shoot pivot at the current world time while the flag is set, stops otherwise, and
 * succeeds within one update.
 */
namespace Game.Match;

/// <summary>Pulls or releases the trigger.</summary>
public sealed class DoCharacterShooting(Parameter<bool> isShooting, Parameter<Vector3> shootingDirection) : AiAction
{
    protected override void Update()
    {
        if (isShooting.Value)
            Bot.Shooting(Agent.ShootPivot.Position, shootingDirection.Value, Agent.Resolve<ManagerWorldHistoryStates>().CurrentWorldTime);
        else
            Bot.StopShooting();
        End(true);
    }
}
