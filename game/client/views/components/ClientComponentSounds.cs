using Game.Sound;

namespace Game.Components;

/// <summary>Registers the sounds of an entity and plays them at its place.</summary>
public class ClientComponentSounds : AbstractUniversalComponent
{
    [Inject]
    readonly SoundManager _soundManager = null!;

    public SoundGroup SoundGroup { get; set; } = new();

    public override void Init(UniversalComponentContainer container) =>
        _soundManager.AddSoundGroup(SoundGroupContainer.GameContext, SoundGroup);

    public void PlaySound(string soundName) => _soundManager.PlaySoundAndFollow(soundName, this);
}
