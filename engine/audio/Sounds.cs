/*
 * Tracks each playing instance as a voice that waits, starts and ends by the world's game time.
 * Start adds a voice and tries to begin it at once; Step retries waiting voices, removes ended
 * ones and tells the speaker when volume or pan has changed. Released clips stay in _leaving until
 * a step finds no voice using them. Removed voices go to a spare stack for reuse.
 */
namespace Engine;

/// <summary>The sounds of a world. Each ends after its length in game time, even if there is no speaker.</summary>
public sealed class Sounds
{
    readonly World _world;
    readonly List<Voice> _voices = [];
    readonly Stack<Voice> _spareVoices = [];
    readonly List<SoundClip> _leaving = [];

    internal Sounds(World world) => _world = world;

    /// <summary>One playing instance of a sound.</summary>
    sealed class Voice
    {
        public AudioSource? Source;
        public SoundClip? Clip;
        public bool IsMain;
        public bool Loops;
        public bool HasStarted;
        /// <summary>
        /// The earliest start while the voice waits; with a speaker, TryBegin replaces it with the
        /// actual start.
        /// </summary>
        public double From;
        public int Sound;
        public (float Volume, float Pan) Heard;
    }

    internal List<AudioListener> Listeners { get; } = [];

    /// <summary>Makes a clip's data ready, so that it is heard without delay. Playing does it too.</summary>
    public void Load(SoundClip clip)
    {
        // Cancels a pending release, or the next step could free a clip that was just asked for.
        _leaving.Remove(clip);
        _world.Host.Speaker?.Load(clip);
    }

    /// <summary>Frees a clip's data as soon as no source plays it. Playing it later loads it again.</summary>
    public void Release(SoundClip clip)
    {
        if (!_leaving.Contains(clip))
            _leaving.Add(clip);
    }

    internal bool IsPlaying(AudioSource source)
    {
        // A voice still waiting for its delay or data counts as playing, since it can't have ended
        // before it starts.
        foreach (var voice in _voices)
            if (voice.Source == source && voice.IsMain && !HasEnded(voice))
                return true;
        return false;
    }

    internal void Start(AudioSource source, SoundClip clip, double delay, bool main)
    {
        Load(clip);
        var voice = _spareVoices.TryPop(out var spare) ? spare : new Voice();
        voice.Source = source;
        voice.Clip = clip;
        voice.IsMain = main;
        // Copied once, so a later change to the source's Loops doesn't affect this voice.
        voice.Loops = main && source.Loops;
        voice.HasStarted = false;
        voice.From = _world.GameTime + delay;
        _voices.Add(voice);
        TryBegin(voice);
    }

    internal void Stop(AudioSource source, bool main)
    {
        // Goes backwards because removing a voice shifts the later ones down.
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            var voice = _voices[i];
            if (voice.Source != source || voice.IsMain != main)
                continue;
            // A waiting voice has no sound at the speaker yet, and a reused one still holds an old
            // Sound number.
            if (voice.HasStarted && !HasEnded(voice))
                _world.Host.Speaker?.Stop(voice.Sound);
            Remove(i);
        }
    }

    internal void Step()
    {
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            var voice = _voices[i];
            if (!voice.HasStarted)
                TryBegin(voice);
            else if (HasEnded(voice))
                Remove(i);
            else if (_world.Host.Speaker is { } speaker && Hear(voice) is var heard && heard != voice.Heard)
            {
                voice.Heard = heard;
                speaker.Change(voice.Sound, heard.Volume, heard.Pan);
            }
        }
        // Comes after the voices, so a clip whose last voice was just removed is released in the
        // same step.
        for (var i = _leaving.Count - 1; i >= 0; i--)
        {
            if (IsInUse(_leaving[i]))
                continue;
            _world.Host.Speaker?.Release(_leaving[i]);
            _leaving.RemoveAt(i);
        }
    }

    /// <summary>Starts a sound once its delay has passed and its data is loaded. Its length counts from that moment.</summary>
    void TryBegin(Voice voice)
    {
        if (_world.GameTime < voice.From || _world.Host.Speaker is { } waiting && !waiting.IsLoaded(voice.Clip!))
            return;
        // Set even without a speaker, so that the voice still ends: due at 10 with a length of 2,
        // it ends at 12.
        voice.HasStarted = true;
        if (_world.Host.Speaker is not { } speaker)
            return;
        // Loading may outlast the delay: due at 10 but loaded at 10.5, a clip of length 2 ends at
        // 12.5.
        voice.From = _world.GameTime;
        voice.Heard = Hear(voice);
        voice.Sound = speaker.Start(voice.Clip!, voice.Loops, voice.Heard.Volume, voice.Heard.Pan);
    }

    (float Volume, float Pan) Hear(Voice voice) => voice.Source!.HeardFrom(Listeners.Count > 0 ? Listeners[0].Transform : null);

    /// <summary>
    /// A looping voice never ends by time; it stays until Stop removes it.
    /// </summary>
    bool HasEnded(Voice voice) => voice.HasStarted && !voice.Loops && _world.GameTime >= voice.From + voice.Clip!.Length;

    bool IsInUse(SoundClip clip)
    {
        foreach (var voice in _voices)
            if (voice.Clip == clip)
                return true;
        return false;
    }

    void Remove(int at)
    {
        var voice = _voices[at];
        _voices.RemoveAt(at);
        voice.Source = null;
        voice.Clip = null;
        _spareVoices.Push(voice);
    }
}
