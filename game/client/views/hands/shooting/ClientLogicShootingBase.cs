namespace Client.Views;

/// <summary>Decides at each fixed step whether the weapon in the player's hands fires, and tells the server.</summary>
public abstract class ClientLogicShootingBase : AbstractComponentViewMyWeapon
{
    [Inject]
    readonly ManagerClientShootingLogic _managerClientShootingLogic = null!;

    [Inject]
    readonly CameraController _cameraController = null!;

    [Inject]
    readonly ManagerInterpolation _managerInterpolation = null!;

    [Inject]
    readonly ManagerCrosshair _managerCrosshair = null!;

    public DefinitionWeapon DefinitionWeapon => ViewMyWeapon.Definition;

    [Inject]
    protected ManagerPlayerInput ManagerPlayerInput { get; set; } = null!;

    protected Transform Eye => _cameraController.Camera.Transform;

    protected Vector3 Direction => _managerCrosshair.DirectionForShooting;

    /// <summary>The moment of the battle that the player sees; the server judges his shot in it.</summary>
    protected float VisibleWorldTime => _managerInterpolation.WorldTimeVisible;

    public abstract void Tick();

    public virtual bool CanShooting()
    {
        var weapon = ViewMyWeapon.WeaponModel;
        return (DefinitionWeapon.BulletsInHolder == 0 || weapon.Bullets.Value > 0)
            && weapon.State.Value == WeaponState.Ready
            && weapon.ID == Hand.ViewModel.CurrentCharacter.Value.CurrentWeaponID.Value;
    }

    protected override void CustomInit() => _managerClientShootingLogic.Register(this);

    protected override void CustomUninit()
    {
        _managerClientShootingLogic.Unregister();
        // The next weapon would otherwise show a shot before its logic has run.
        Hand.ViewModel.IsShooting.Value = false;
    }

    /// <summary>Tells the hands whether the weapon fires in this step.</summary>
    protected bool UpdateIsShooting()
    {
        var isShooting = Hand.ViewModel.InputShooting.Value && CanShooting();
        Hand.ViewModel.IsShooting.Value = isShooting;
        return isShooting;
    }
}
