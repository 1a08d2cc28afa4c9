using System.Numerics;
using Game.Utilities;

namespace Game.Match;

/// <summary>Fires at its own pace for as long as the trigger is held.</summary>
public class ControllerWeaponFastShooting : ControllerWeapon
{
    /// <summary>Seconds to the next shot, as far below 0 as one shot takes when it can come at once.</summary>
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
