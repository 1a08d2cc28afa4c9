namespace Client.Views;

/// <summary>Shows the weapon's crosshair: its arms spread with the weapon, and marks confirm the player's hits and kills.</summary>
public class ComponentViewMyWeaponCrosshair : AbstractComponentViewMyWeapon
{
    /// <summary>The server applies movement at its tick but a shot at once, so the weapon goes on spreading for this long after a stop.</summary>
    const float SecondsOfSpreadAfterMoving = 0.15f;

    [Inject]
    readonly ManagerCrosshair _managerCrosshair = null!;

    [Inject]
    readonly ManagerNetworkModelGlobalGameData _globalGameData = null!;

    float _secondsSinceMoving;

    public float DistanceAtZeroDispersionAngle { get; set; } = 10;

    /// <summary>Added for each degree of spread.</summary>
    public float DistanceAtOneDispersionAngle { get; set; } = 1;

    public float MaxDistance { get; set; } = 100;

    public ViewCrosshairContainer Crosshair { get; set; } = null!;

    public DispersionWeaponComponent WeaponDispersionComponent { get; } = new();

    ID Owner => ViewMyWeapon.WeaponModel.CharacterOwnerId.Value;

    public void ChangeActiveCrosshair(bool isActive) => Crosshair.CrosshairViewRoot.Active = isActive;

    protected override void CustomInit()
    {
        Crosshair.HitMark.Hide();
        Crosshair.KillMark.Hide();
        var spread = WeaponDispersionComponent;
        spread.SetWeaponDefinition(ViewMyWeapon.Definition);
        SubscribeAggregator.Follow(Hand.ViewModel.InputAim, spread.SetAim);
        SubscribeAggregator.Follow(spread.Model.DispersionAngle, PlaceArms);
        spread.SetDispersionProgress(0);
        _secondsSinceMoving = SecondsOfSpreadAfterMoving;
        _managerCrosshair.SetCrosshair(Crosshair.Transform);
        Crosshair.Object.Active = true;
        ChangeActiveCrosshair(true);
        EveryFrame(Advance);
        SubscribeAggregator.ListenEvent(_globalGameData.BattleEvents.OnCharacterTakeDamage, HandleTakeDamage);
        SubscribeAggregator.ListenEvent(_globalGameData.BattleEvents.OnCharacterDie, HandleDie);
    }

    protected override void CustomUninit()
    {
        _managerCrosshair.SetCrosshair(null);
        Crosshair.Object.Active = false;
        Crosshair.Transform.Attach(Transform);
    }

    void Advance()
    {
        _secondsSinceMoving = Hand.ViewModel.IsMoving.Value ? 0 : _secondsSinceMoving + World.FrameTime;
        WeaponDispersionComponent.SetIsMoving(_secondsSinceMoving < SecondsOfSpreadAfterMoving);
        WeaponDispersionComponent.Tick(World.FrameTime);
        Crosshair.HitMark.Advance(World.FrameTime);
        Crosshair.KillMark.Advance(World.FrameTime);
    }

    void PlaceArms(float angle)
    {
        var distance = Math.Clamp(DistanceAtZeroDispersionAngle + angle * DistanceAtOneDispersionAngle, 0, MaxDistance);
        foreach (var arm in Crosshair.Arms)
            arm.LocalPosition = new(distance, 0, 0);
    }

    void HandleTakeDamage(object sender, GameEventTakeDamageCharacterArgs args)
    {
        if (args.DealerID == Owner)
            Crosshair.HitMark.Restart();
    }

    void HandleDie(object sender, GameEventDieCharacterArgs args)
    {
        if (args.Target == Owner)
            Crosshair.KillMark.Hide();
        else if (args.Killer == Owner)
            Crosshair.KillMark.Restart();
    }
}
