namespace Client.Views;

/// <summary>A component that acts once for each shot of a single-shot weapon.</summary>
public abstract class ComponentForSlowShootingBaseViewMyWeapon : AbstractComponentViewMyWeapon
{
    protected override void CustomInit() =>
        ListenToShots(ViewMyWeapon.GetCustomComponent<IClientLogicSlowShooting>()?.OnShoot, nameof(IClientLogicSlowShooting), HandleShoot);

    protected abstract void HandleShoot();
}
