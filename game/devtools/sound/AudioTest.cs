/*
 * Plays a random clip from Clips through Source on each press of Q, and counts TimeLeft down in a
 * cycle of TimerShoot seconds while PlayByTimer is set.
 */
namespace Game.DevTools;

/// <summary>Q plays a random clip.</summary>
public sealed class AudioTest : Component
{
    public AudioSource Source { get; set; } = null!;
    public IReadOnlyList<SoundClip> Clips { get; set; } = [];

    /// <summary>Runs the countdown, which plays nothing.</summary>
    public bool PlayByTimer { get; set; }

    public float TimerShoot { get; set; } = 0.4f;
    public float TimeLeft { get; private set; }

    protected override void Frame()
    {
        if (World.Input.IsPressed(Key.Q))
            Source.PlayOnce(Clips[World.Host.Random.Int(0, Clips.Count)]);
        if (!PlayByTimer)
            return;
        // TimeLeft begins at 0, so the first timed frame already resets it to TimerShoot.
        TimeLeft -= World.FrameTime;
        if (TimeLeft < 0)
            TimeLeft = TimerShoot;
    }
}
