using System.Numerics;
using Core.EventSystem;
using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>Fires one shot for each pull of the trigger, no faster than it can.</summary>
public class ControllerWeaponSlowShooting : ControllerWeapon
{
    /// <summary>Shots that may come at once, because the network brought them together.</summary>
    const float MOST_SHOTS_AT_ONCE = 2;

    float _shotsDue = MOST_SHOTS_AT_ONCE;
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
        _shotsDue = Math.Min(_shotsDue + (Time - _timeShotsDue) * LevelWeaponInfo.AttackPerSeconds, MOST_SHOTS_AT_ONCE);
        _timeShotsDue = Time;
        if (_shotsDue < 1)
            return false;
        _shotsDue--;
        return true;
    }
}
