namespace Client.Views;

/// <summary>Allows aim assistance while this weapon is in the player's hands.</summary>
public class ComponentAutoAimViewMyWeapon : AbstractComponentViewMyWeapon
{
    [Inject]
    readonly ManagerAutoAim _managerAutoAim = null!;

    protected override void CustomInit() => _managerAutoAim.StartAutoAim(ViewMyWeapon.WeaponModel.CharacterOwnerId.Value);

    protected override void CustomUninit() => _managerAutoAim.StopAutoAim();
}
