using Game.Sound;

namespace Client.Views;

/// <summary>The sound of the player's own automatic fire.</summary>
public class ComponentViewMyWeaponFastShootingSound : AbstractComponentViewMyWeapon
{
    [Inject]
    readonly SoundManager _soundManager = null!;

    public Transform PivotSoundSpawn { get; set; } = null!;

    public string FireSoundName { get; set; } = "";

    /// <summary>True if each shot cuts the last one off, false if they ring out over each other.</summary>
    public bool ReuseAudioSource { get; set; } = true;

    protected override void CustomInit() => RepeatWhile(Hand.ViewModel.IsShooting, ViewMyWeapon.ShotInterval, Play);

    void Play()
    {
        if (ReuseAudioSource)
            _soundManager.PlaySoundAtFirstAndFollow(FireSoundName, PivotSoundSpawn);
        else
            _soundManager.PlaySoundAndFollow(FireSoundName, PivotSoundSpawn);
    }
}
