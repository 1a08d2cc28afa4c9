using Game.Utilities;

namespace Game.Match;

/// <summary>An automatic weapon, which fires at its rate while the trigger is held.</summary>
public class ControllerWeaponFastShooting : ControllerWeapon
{
    /// <summary>Counts down from 0 after a shot. The next one is due when it reaches minus one shot interval.</summary>
    float _shootingTimer;

    float Delay => Utils.Weapons.CalcDelayAttackPerSeconds(LevelWeaponInfo.AttackPerSeconds);

    public override void Shooting(
        Vector3 shootingPosition,
        Vector3 shootingDirection,
        float dispersion,
        float visibleWorldTime,
        TeamNumber teamOwner
    )
    {
        if (CanShooting())
            Model.IsShooting.Value = true;
        base.Shooting(shootingPosition, shootingDirection, dispersion, visibleWorldTime, teamOwner);
    }

    protected override void HandleReady(bool isReloaded) => _shootingTimer = isReloaded ? -Delay : 0;

    protected override void ReadyTick()
    {
        if (Model.IsShooting.Value)
        {
            _shootingTimer -= DeltaTime;
            Shoot(Utils.Weapons.CalcAttackCountPerTime(LevelWeaponInfo.AttackPerSeconds, ref _shootingTimer));
        }
        else
            _shootingTimer = Math.Max(_shootingTimer - DeltaTime, -Delay);
    }
}
