using Game.Sound;

namespace Client.Views;

/// <summary>Registers the sounds of the player's own weapon.</summary>
public class ComponentViewMyWeaponSoundGroupContainer : AbstractComponentViewMyWeapon
{
    [Inject]
    readonly SoundManager _soundManager = null!;

    public SoundGroup SoundGroup { get; set; } = new();

    protected override void CustomInit() => _soundManager.AddSoundGroup(SoundGroupContainer.GameContext, SoundGroup);
}
