namespace Engine;

/// <summary>Lets sounds be heard from where its object is. Disabled it is silent.</summary>
public sealed class AudioSource : Component
{
    /// <summary>
    /// A sound nearer than this, in metres, is panned towards the centre. Otherwise it would jump from ear to ear when the listener passes.
    /// </summary>
    const float MiddleDistance = 2;

    /// <summary>The sound. Another one is heard from the next <see cref="Play(double)"/> on.</summary>
    public SoundClip? Clip { get; set; }

    /// <summary>Loudness, 0 to 1.</summary>
    public float Volume
    {
        get;
        set => field = Math.Clamp(value, 0, 1);
    } = 1;

    /// <summary>True if the sound begins again at its end.</summary>
    public bool Loops { get; set; }

    /// <summary>True if it gets quieter with the distance and comes from its side; false if it is heard alike everywhere.</summary>
    public bool IsSpatial { get; set; }

    /// <summary>Metres up to which a spatial sound has its full volume.</summary>
    public float FullDistance { get; set; } = 2;

    /// <summary>Metres from which on it can't be heard.</summary>
    public float MaxDistance { get; set; } = 60;

    /// <summary>True from <see cref="Play(double)"/> on, even while data is still being loaded, to the end or <see cref="Stop"/>.</summary>
    public bool IsPlaying => World.Sounds.IsPlaying(this);

    /// <summary>
    /// Plays the clip from its beginning after a delay in seconds, even if it is playing already. Does nothing without a clip or while
    /// disabled.
    /// </summary>
    public void Play(double delay = 0)
    {
        World.Sounds.Stop(this, main: true);
        if (IsRunning && Clip is { } clip)
            World.Sounds.Start(this, clip, delay, main: true);
    }

    /// <summary>Plays a sound once beside whatever the source is playing.</summary>
    public void PlayOnce(SoundClip clip)
    {
        if (IsRunning)
            World.Sounds.Start(this, clip, delay: 0, main: false);
    }

    /// <summary>Falls silent at once.</summary>
    public void Stop()
    {
        World.Sounds.Stop(this, main: true);
        World.Sounds.Stop(this, main: false);
    }

    /// <inheritdoc/>
    protected internal override void Disabled() => Stop();

    /// <summary>How loud it is at the listener (0 to 1), and from which side (−1 left, 1 right).</summary>
    internal (float Volume, float Pan) HeardFrom(Transform? ears)
    {
        if (!IsSpatial || ears is null)
            return (Volume, 0);
        var way = ears.ToLocal(Transform.Position);
        var distance = way.Length();
        if (distance >= MaxDistance)
            return (0, 0);
        // Half as loud at twice the distance, and nothing left at the end.
        var loudness = distance <= FullDistance ? 1 : FullDistance / distance * (MaxDistance - distance) / (MaxDistance - FullDistance);
        return (Volume * loudness, way.X / MathF.Max(distance, MiddleDistance));
    }
}
