namespace Client.Views;

/// <summary>A gate for the shots of a single-shot weapon. This base lets none pass.</summary>
public class ComponentShootingSuccessorBaseViewMyWeapon : ComponentForSlowShootingBaseViewMyWeapon, IShootingSuccessorViewMyWeapon
{
    public virtual bool CanShooting => false;

    protected override void HandleShoot() { }
}
