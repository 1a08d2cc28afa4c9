namespace Engine;

/// <summary>The audio output. Without one, sounds are timed but not heard.</summary>
public interface ISpeaker
{
    /// <summary>Loads a clip's data, on another thread if that takes long. Does nothing if it is loaded already.</summary>
    void Load(SoundClip clip);

    /// <summary>True once loading has ended. A clip whose data can't be loaded plays silently.</summary>
    bool IsLoaded(SoundClip clip);

    /// <summary>Frees a clip's data. Never called while it plays.</summary>
    void Release(SoundClip clip);

    /// <summary>Starts a sound and returns its number for the calls below.</summary>
    int Start(SoundClip clip, bool loops, float volume, float pan);

    /// <summary>Changes loudness (0 to 1) and side (−1 left, 1 right) of a sound. One that has ended is ignored.</summary>
    void Change(int sound, float volume, float pan);

    /// <summary>Ends a sound. One that has ended is ignored.</summary>
    void Stop(int sound);
}
