/*
 * Plays the named sound on each click while enabled; unsubscribing in Disabled keeps a later
 * Enabled from doubling it.
 */
namespace Game.Sound;

/// <summary>Gives a button its sound.</summary>
public class SimplePlaySoundButton : Component
{
    public Button Button { get; set; } = null!;

    public string SoundName { get; set; } = "";

    protected override void Enabled() => Button.Clicked += Play;

    protected override void Disabled() => Button.Clicked -= Play;

    void Play() => SoundManager.TryPlay(this, SoundName);
}
