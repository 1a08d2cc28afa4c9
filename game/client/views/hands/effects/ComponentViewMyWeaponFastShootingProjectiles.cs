/*
 * Repeats SendTracer at the weapon's shot interval while the hands' view model reports shooting.
 * Each pass takes the crosshair's direction, spreads it if the weapon has a crosshair component,
 * and gives the result to both impact and tracer.
 */
using Game.Views;

namespace Client.Views;

/// <summary>Sends tracers while the player's automatic weapon fires, as widely spread as his crosshair shows.</summary>
public class ComponentViewMyWeaponFastShootingProjectiles : AbstractComponentViewMyWeapon
{
    [Inject]
    readonly ManagerViewProjectiles _managerViewProjectiles = null!;

    [Inject]
    readonly ManagerCrosshair _managerCrosshair = null!;

    public ViewFastBulletProjectile Projectile { get; set; } = null!;

    public Transform PivotProjectileSpawn { get; set; } = null!;

    protected override void CustomInit() => RepeatWhile(Hand.ViewModel.IsShooting, ViewMyWeapon.ShotInterval, SendTracer);

    void SendTracer()
    {
        var direction = _managerCrosshair.DirectionForShooting;
        if (ViewMyWeapon.GetCustomComponent<ComponentViewMyWeaponCrosshair>() is { } crosshair)
            direction = crosshair.WeaponDispersionComponent.GetDispersedDirection(direction, World.Host.Random);
        // The impact gets the direction already spread; a second random roll would put it away
        // from where the tracer flies.
        ViewMyWeapon.GetCustomComponent<ComponentImpactViewMyWeapon>()?.Show(direction);
        _managerViewProjectiles.CreateFastProjectile(PivotProjectileSpawn.Position, direction, Projectile);
    }
}
