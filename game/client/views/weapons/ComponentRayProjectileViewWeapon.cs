/*
 * HandleShoot runs through the base class whenever the weapon's ComponentViewWeaponSlowShooting
 * passes on a shot, and spawns one ray at the pivot along the current look direction.
 */
using Game.Views;

namespace Client.Views;

/// <summary>Draws a ray for each single shot of a visible character.</summary>
public class ComponentRayProjectileViewWeapon : ComponentViewWeaponForSlowShootingBase
{
    [Inject]
    readonly ManagerViewProjectiles _managerViewProjectiles = null!;

    public ViewRayProjectile Projectile { get; set; } = null!;

    public Transform PivotProjectileSpawn { get; set; } = null!;

    protected override void HandleShoot()
    {
        // The mode is read at the moment of the shot, so no subscription to it is needed.
        if (Character.Mode.Value == ViewCharacterModeType.Visible)
            _managerViewProjectiles.CreateRayProjectile(PivotProjectileSpawn.Position, Character.Model.LookDirection.Value, Projectile);
    }
}
