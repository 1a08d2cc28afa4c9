using Game.Views;

namespace Client.Views;

/// <summary>Draws a ray for each single shot. While zoomed it starts below the middle of the screen, where a scope shows it.</summary>
public class ComponentRayProjectileViewMyWeapon : ComponentForSlowShootingBaseViewMyWeapon
{
    [Inject]
    readonly ManagerViewProjectiles _managerViewProjectiles = null!;

    [Inject]
    readonly CameraController _cameraController = null!;

    [Inject]
    readonly ManagerCrosshair _managerCrosshair = null!;

    public ViewRayProjectile Projectile { get; set; } = null!;

    public Transform PivotProjectileSpawn { get; set; } = null!;

    protected override void HandleShoot()
    {
        var camera = _cameraController.Camera;
        var from = Hand.ViewModel.IsAim.Value ? camera.FromViewport(0.5f, 0.4f, 2) : PivotProjectileSpawn.Position;
        ViewMyWeapon.GetCustomComponent<ComponentImpactViewMyWeapon>()?.Show(_managerCrosshair.DirectionForShooting);
        _managerViewProjectiles.CreateRayProjectile(from, camera.Transform.Forward, Projectile);
    }
}
