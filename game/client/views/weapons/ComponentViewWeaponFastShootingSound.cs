/*
 * Paces the shot sound with a Repeater at the weapon's ShotInterval, the first one coming on the
 * repeater's first step. The sound is local and derived from the IsShooting flag, not from single
 * shot messages.
 */
using Game.Sound;

namespace Client.Views;

/// <summary>The sound of somebody else's automatic fire.</summary>
public class ComponentViewWeaponFastShootingSound : ComponentViewWeaponBase
{
    [Inject]
    readonly SoundManager _soundManager = null!;

    public Transform PivotSoundSpawn { get; set; } = null!;

    public string FireSoundName { get; set; } = "";

    protected override void CustomInit()
    {
        var shots = new Repeater(
            ProcessAggregator,
            Weapon.ShotInterval,
            () => _soundManager.PlaySoundAtFirstAndFollow(FireSoundName, PivotSoundSpawn)
        );
        SubscribeAggregator.Follow(Weapon.IsMyWeapon, _ => Update());
        SubscribeAggregator.Follow(Weapon.Model.IsShooting, _ => Update());

        // Both conditions are read on each change, so gaining ownership in mid-burst silences the
        // repeater.
        void Update() => shots.SetRunning(Weapon.Model.IsShooting.Value && !Weapon.IsMyWeapon.Value);
    }
}
