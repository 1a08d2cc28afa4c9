/*
 * The base class subscribes to the weapon's ComponentViewWeaponSlowShooting, and each shot it
 * passes on plays one sound that starts at the pivot.
 */
using Game.Sound;

namespace Client.Views;

/// <summary>The sound of somebody else's single shot.</summary>
public class ComponentSoundWeaponSlowShooting : ComponentViewWeaponForSlowShootingBase
{
    [Inject]
    readonly SoundManager _soundManager = null!;

    public Transform PivotSoundSpawn { get; set; } = null!;

    public string FireSoundName { get; set; } = "";

    protected override void HandleShoot()
    {
        // Ownership is checked per shot, so a change counts from the next one.
        if (!Weapon.IsMyWeapon.Value)
            _soundManager.PlaySoundAtFirstAndFollow(FireSoundName, PivotSoundSpawn);
    }
}
