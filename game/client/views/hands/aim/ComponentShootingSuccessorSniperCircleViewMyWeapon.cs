namespace Client.Views;

/// <summary>While a sniper rifle fires automatically, it waits for a circle that fills as long as an enemy is in the aim zone.</summary>
public class ComponentShootingSuccessorSniperCircleViewMyWeapon : ComponentShootingSuccessorBaseViewMyWeapon
{
    [Inject]
    readonly ManagerDetectorCrosshairTargets _managerDetectorTargets = null!;

    [Inject]
    readonly GuiControllerGameHud2D _gameHud2D = null!;

    [Inject]
    readonly ManagerSettings _managerSettings = null!;

    /// <summary>Seconds in which the circle fills.</summary>
    public float AimTime { get; set; } = 0.7f;

    /// <summary>Seconds in which it empties.</summary>
    public float UnaimTime { get; set; } = 1.5f;

    /// <summary>Its fill is the progress.</summary>
    public Image Circle { get; set; } = null!;

    public override bool CanShooting => !IsAutomatic || Circle.Fill >= 1;

    bool IsAutomatic => _managerSettings.ControlSettings.AutoShootingSingleshotSniper.Value;

    protected override void CustomInit()
    {
        base.CustomInit();
        Circle.Fill = 0;
        Circle.Transform.Attach(_gameHud2D.CenterPivot);
        Circle.IsEnabled = true;
        EveryFrame(Advance);
    }

    protected override void CustomUninit()
    {
        Circle.IsEnabled = false;
        Circle.Transform.Attach(Transform);
    }

    protected override void HandleShoot() => Circle.Fill = 0;

    void Advance()
    {
        var speed = _managerDetectorTargets.ExistInAimZone.Value ? 1 / AimTime : -1 / UnaimTime;
        Circle.Fill = IsAutomatic && !Hand.ViewModel.IsReload.Value ? Math.Clamp(Circle.Fill + speed * World.FrameTime, 0, 1) : 0;
    }
}
