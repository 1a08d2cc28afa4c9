/*
 * Subscribes once, on waking, and plays the same named sound whichever way the toggle changes.
 */
namespace Game.Sound;

/// <summary>Gives a switch its sound.</summary>
public class SimplePlaySoundToggle : Component
{
    public Toggle Toggle { get; set; } = null!;

    public string SoundName { get; set; } = "";

    protected override void Woken() => Toggle.Changed += _ => SoundManager.TryPlay(this, SoundName);
}
