/*
 * Passes each shooting message from the input model to the character as a start or a stop.
 */
namespace Game.Match;

/// <summary>Fires the weapon while the player's input says so.</summary>
public class CommonWeaponRoleControlBehaviour : BaseRoleControlItemBehaviour
{
    protected override void CustomInit() => Subscriber.ListenEvent(InputModel.ShootingModel, (_, args) => HandleShooting(args.Value));

    void HandleShooting(MessageInputShooting message)
    {
        // While the character is dead, stop messages are ignored as well as shots.
        if (!Character.Model.IsAlive)
            return;
        if (message.IsShooting)
            Character.Shooting(message.ShootingPosition, message.Direction, message.VisibleWorldTime);
        else
            Character.StopShooting();
    }
}
