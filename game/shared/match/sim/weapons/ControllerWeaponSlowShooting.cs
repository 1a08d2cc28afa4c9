using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>A semi-automatic weapon: one shot per trigger pull, limited by its rate of fire.</summary>
public class ControllerWeaponSlowShooting : ControllerWeapon
{
    /// <summary>
    /// The tolerance for network jitter: after a delayed shot, the next may come this much sooner than the rate of fire allows.
    /// </summary>
    const float MaxShotDelaySeconds = 0.3f;

    /// <summary>A token bucket: the number of shots that may be fired now, with its fraction. It starts full.</summary>
    float _shotsDue = float.PositiveInfinity;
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
        var rate = LevelWeaponInfo.AttackPerSeconds;
        _shotsDue = Math.Min(_shotsDue + (Time - _timeShotsDue) * rate, 1 + MaxShotDelaySeconds * rate);
        _timeShotsDue = Time;
        if (_shotsDue < 1)
            return false;
        _shotsDue--;
        return true;
    }
}
