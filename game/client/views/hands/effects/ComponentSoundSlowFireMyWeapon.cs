/*
 * At each single shot, plays the fire sound by the same call that automatic fire uses when a shot
 * should cut off the last one.
 */
using Game.Sound;

namespace Client.Views;

/// <summary>The sound of the player's own single shot.</summary>
public class ComponentSoundSlowFireMyWeapon : ComponentForSlowShootingBaseViewMyWeapon
{
    [Inject]
    readonly SoundManager _soundManager = null!;

    public Transform PivotSoundSpawn { get; set; } = null!;

    public string FireSoundName { get; set; } = "";

    protected override void HandleShoot() => _soundManager.PlaySoundAtFirstAndFollow(FireSoundName, PivotSoundSpawn);
}
