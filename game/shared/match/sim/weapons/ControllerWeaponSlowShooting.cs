using System.Numerics;
using Core.EventSystem;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>A semi-automatic weapon: one shot per trigger pull, limited by its rate of fire.</summary>
public class ControllerWeaponSlowShooting : ControllerWeapon
{
    /// <summary>The burst allowance for shots that network jitter delivers together.</summary>
    const float MAX_BURST_SHOTS = 2;

    float _shotsDue = MAX_BURST_SHOTS;
    float _timeShotsDue;

    public override void Shooting(
        Vector3 shootingPosition,
        Vector3 shootingDirection,
        float dispersion,
        float visibleWorldTime,
        TeamNumber teamOwner
    )
    {
        base.Shooting(shootingPosition, shootingDirection, dispersion, visibleWorldTime, teamOwner);
        if (!CanShooting() || !TryTakeShot())
            return;
        Shoot(1);
        Model.OnShoot.Dispatch(this, GameEventArgs.Empty);
        SendShoot(Channels.Unreliable);
    }

    bool TryTakeShot()
    {
        _shotsDue = Math.Min(_shotsDue + (Time - _timeShotsDue) * LevelWeaponInfo.AttackPerSeconds, MAX_BURST_SHOTS);
        _timeShotsDue = Time;
        if (_shotsDue < 1)
            return false;
        _shotsDue--;
        return true;
    }
}
