namespace Engine;

/// <summary>Lets a sound be heard from where its object is. Disabled it is silent.</summary>
public sealed class AudioSource : Component
{
    /// <summary>The sound. Another one is heard from the next <see cref="Play()"/> on.</summary>
    public SoundClip? Clip { get; set; }

    /// <summary>Loudness, 0 to 1.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>True if the sound begins again at its end.</summary>
    public bool Loops { get; set; }

    /// <summary>True if it gets quieter with the distance and comes from its side; false if it is heard alike everywhere.</summary>
    public bool IsSpatial { get; set; }

    /// <summary>Metres up to which a spatial sound has its full volume.</summary>
    public float FullDistance { get; set; } = 2;

    /// <summary>Metres from which on it can't be heard.</summary>
    public float MostDistance { get; set; } = 60;

    /// <summary>True from <see cref="Play()"/> on, even while data is still being loaded, to the end or <see cref="Stop"/>.</summary>
    public bool IsPlaying => throw new NotImplementedException();

    /// <summary>Plays from the beginning, also if it is playing.</summary>
    public void Play() => throw new NotImplementedException();

    /// <summary>Plays from the beginning after some seconds.</summary>
    public void Play(double delay) => throw new NotImplementedException();

    /// <summary>Plays a sound once beside whatever the source is playing.</summary>
    public void PlayOnce(SoundClip clip) => throw new NotImplementedException();

    /// <summary>Falls silent at once.</summary>
    public void Stop() => throw new NotImplementedException();
}

/// <summary>The ears: spatial sounds are heard from here. The first active one in the scene counts.</summary>
public sealed class AudioListener : Component
{
}
