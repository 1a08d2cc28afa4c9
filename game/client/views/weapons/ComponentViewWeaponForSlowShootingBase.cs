namespace Client.Views;

/// <summary>A component that acts once for each shot of a character's single-shot weapon.</summary>
public abstract class ComponentViewWeaponForSlowShootingBase : ComponentViewWeaponBase
{
    protected override void CustomInit() =>
        ListenToShots(
            Weapon.GetCustomComponent<ComponentViewWeaponSlowShooting>()?.OnShoot,
            nameof(ComponentViewWeaponSlowShooting),
            HandleShoot
        );

    protected abstract void HandleShoot();
}
