/*
 * Hands the template's SoundGroup to the SoundManager under SoundGroupContainer.GameContext when
 * ViewWeapon.Init starts the weapon's components.
 */
using Game.Sound;

namespace Client.Views;

/// <summary>Registers the sounds of a character's weapon.</summary>
public class ComponentViewWeaponSoundGroupContainer : ComponentViewWeaponBase
{
    [Inject]
    readonly SoundManager _soundManager = null!;

    public SoundGroup SoundGroup { get; set; } = new();

    protected override void CustomInit() => _soundManager.AddSoundGroup(SoundGroupContainer.GameContext, SoundGroup);
}
