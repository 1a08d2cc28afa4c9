namespace Engine;

/// <summary>The audio output. Without one, sounds are timed but not heard.</summary>
public interface ISpeaker
{
    /// <summary>Makes a clip's data ready, on another thread if that takes long. Called again for one that is ready, it does nothing.</summary>
    void Load(SoundClip clip);

    /// <summary>True once the clip can be played at once, or never can: then playing it is silent.</summary>
    bool IsLoaded(SoundClip clip);

    /// <summary>Gives a clip's data back. Never called while it plays.</summary>
    void Release(SoundClip clip);

    /// <summary>Begins a sound and gives its number, for the calls below.</summary>
    int Start(SoundClip clip, bool loops, float volume, float pan);

    /// <summary>Changes loudness (0 to 1) and side (−1 left, 1 right) of a sound. One that has ended is ignored.</summary>
    void Change(int sound, float volume, float pan);

    /// <summary>Ends a sound. One that has ended is ignored.</summary>
    void Stop(int sound);
}
