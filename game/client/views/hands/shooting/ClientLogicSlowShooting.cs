namespace Client.Views;

/// <summary>A single-shot weapon. With the trigger held it fires again as soon as it can.</summary>
public class ClientLogicSlowShooting : ClientLogicSlowShootingBase
{
    IShootingSuccessorViewMyWeapon? _shootingSuccessor;

    public override bool CanShooting() =>
        base.CanShooting() && _shootingSuccessor?.CanShooting != false && SecondsSinceShot > ViewMyWeapon.ShotInterval;

    protected override void CustomInit()
    {
        base.CustomInit();
        _shootingSuccessor = ViewMyWeapon.GetCustomComponent<IShootingSuccessorViewMyWeapon>();
    }

    protected override void ShootLogic() => ManagerPlayerInput.SendShootingFastReliable(Eye.Position, Direction, VisibleWorldTime);
}
