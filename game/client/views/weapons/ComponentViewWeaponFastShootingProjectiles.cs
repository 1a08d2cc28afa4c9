/*
 * A Repeater calls SendTracer once per ShotInterval while the model is shooting and the character
 * is visible. Each tracer starts at the pivot and takes its direction from the character's look,
 * deflected by the weapon's ComponentViewWeaponDispersion if it has one.
 */
using Game.Views;

namespace Client.Views;

/// <summary>Sends tracers while the automatic weapon of a visible character fires.</summary>
public class ComponentViewWeaponFastShootingProjectiles : ComponentViewWeaponBase
{
    [Inject]
    readonly ManagerViewProjectiles _managerViewProjectiles = null!;

    public ViewFastBulletProjectile Projectile { get; set; } = null!;

    public Transform PivotProjectileSpawn { get; set; } = null!;

    protected override void CustomInit()
    {
        var tracers = new Repeater(ProcessAggregator, Weapon.ShotInterval, SendTracer);
        // Either value can change during a burst, so both lead to Update, which reads the two
        // afresh.
        SubscribeAggregator.Follow(Character.Mode, _ => Update());
        SubscribeAggregator.Follow(Weapon.Model.IsShooting, _ => Update());

        void Update() => tracers.SetRunning(Weapon.Model.IsShooting.Value && Character.Mode.Value == ViewCharacterModeType.Visible);
    }

    void SendTracer()
    {
        var direction = Character.Model.LookDirection.Value;
        // The spread component is optional; without it tracers fly exactly along the look
        // direction.
        if (Weapon.GetCustomComponent<ComponentViewWeaponDispersion>() is { } spread)
            direction = spread.WeaponDispersionComponent.GetDispersedDirection(direction, World.Host.Random);
        _managerViewProjectiles.CreateFastProjectile(PivotProjectileSpawn.Position, direction, Projectile);
    }
}
