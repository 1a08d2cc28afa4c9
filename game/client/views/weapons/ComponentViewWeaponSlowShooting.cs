namespace Client.Views;

/// <summary>Plays the character's firing animation for each single shot, and passes the shot on to the weapon's other components.</summary>
public class ComponentViewWeaponSlowShooting : ComponentViewWeaponBase
{
    const float TIME_DROP_SHOOTING_TRIGGER = 0.2f;

    bool _isWorking;
    float _timer;

    public WeaponShootingType ShootingType { get; set; } = WeaponShootingType.PumpGun;

    public GameEvent<GameEventArgs> OnShoot { get; } = new();

    public void SetAnimatorShooting(WeaponShootingType type) => Character.ViewCharacter.Shooting(type);

    protected override void CustomInit()
    {
        SubscribeAggregator.ListenEvent(Weapon.Model.OnShoot, HandleShoot);
        EveryFrame(CountDown);
    }

    /// <summary>A weapon that is put away right after a shot must not leave the character firing.</summary>
    protected override void CustomUninit() => StopShooting();

    void HandleShoot(object sender, GameEventArgs args)
    {
        _isWorking = true;
        _timer = TIME_DROP_SHOOTING_TRIGGER;
        SetAnimatorShooting(ShootingType);
        OnShoot.Dispatch(this, args);
    }

    void CountDown()
    {
        _timer -= ProcessAggregator.DeltaTime;
        if (_timer < 0)
            StopShooting();
    }

    void StopShooting()
    {
        if (!_isWorking)
            return;
        _isWorking = false;
        Character.ViewCharacter.DropShootingTrigger();
        SetAnimatorShooting(WeaponShootingType.Nothing);
    }
}
