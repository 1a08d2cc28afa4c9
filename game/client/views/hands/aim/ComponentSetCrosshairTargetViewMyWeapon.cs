namespace Client.Views;

/// <summary>While the player aims, shots go through a point of the weapon and not through the middle of the screen.</summary>
public class ComponentSetCrosshairTargetViewMyWeapon : AbstractComponentViewMyWeapon
{
    [Inject]
    readonly ManagerCrosshair _crosshairManager = null!;

    public Transform Target { get; set; } = null!;

    public void SetCustomCrosshairTarget() => _crosshairManager.SetTargetShootingPivot(Target);

    public void DropCrosshairTarget() => _crosshairManager.SetTargetShootingPivot(null);
}
