using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Plays the sounds of worlds. All worlds of a process share the one that <see cref="Open"/> connects to the machine's loudspeaker.</summary>
public sealed unsafe class Speaker : ISpeaker, IDisposable
{
    /// <summary>Longer sounds are decoded while they play.</summary>
    const double StreamedFrom = 15;

    // Milliseconds without a callback after which the audio device counts as lost.
    const int Patience = 3000;

    static Speaker? _open;

    // A weak table, so that a clip that was never released takes its data with it when it is collected.
    readonly ConditionalWeakTable<SoundClip, Task<Recording?>> _recordings = [];
    readonly StreamFiller _streams;
    readonly Mixer _mixer = new();
    readonly MessageConsole _console;
    readonly Thread _keeper;
    AudioStream _output;
    long _lastQuestion = Environment.TickCount64;
    bool _isLost;
    volatile bool _isOver;

    /// <summary>Creates a speaker without a device; read its output with <see cref="Mix(Span{float})"/>.</summary>
    public Speaker(MessageConsole console)
    {
        _console = console;
        _streams = new StreamFiller(Report);
        _keeper = new Thread(Keep) { IsBackground = true, Name = "Sound" };
    }

    /// <summary>
    /// Opens the machine's loudspeaker. If there is none, writes a warning and returns null. Sounds then run their length unheard, as they
    /// do after the device was unplugged.
    /// </summary>
    public static Speaker? Open(MessageConsole console)
    {
        if (_open is not null)
            throw new InvalidOperationException("A process can open only one audio device; share it.");
        SilenceDriver();
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
        {
            console.Warning("There is no sound: no audio device could be opened.");
            return null;
        }
        _open = new Speaker(console) { _output = Raylib.LoadAudioStream(SoundReader.Rate, 32, 2) };
        _open._keeper.Start();
        Raylib.SetAudioStreamCallback(_open._output, &Mix);
        // Compensates for the library's attenuation of centred sounds.
        Raylib.SetAudioStreamVolume(_open._output, 1 / 0.6875f);
        Raylib.PlayAudioStream(_open._output);
        return _open;
    }

    /// <summary>Decodes streamed sounds, and keeps sounds advancing if the audio device is lost.</summary>
    void Keep()
    {
        const int Piece = 20;
        var unheard = new float[SoundReader.Rate * Piece / 1000 * 2];
        for (var done = _lastQuestion; !_isOver; _streams.Wait(milliseconds: 100))
        {
            _streams.Fill();
            var now = Environment.TickCount64;
            var isLost = now - Volatile.Read(ref _lastQuestion) > Patience;
            if (isLost && !_isLost)
                _console.Warning("Sound has stopped: the audio device was disconnected.");
            _isLost = isLost;
            // Time spent in system sleep is not caught up.
            for (done = Math.Max(done, now - Patience); done < now; done += Piece)
                if (isLost)
                    lock (_mixer)
                        _mixer.Mix(unheard);
        }
    }

    /// <summary>
    /// Fills the buffer with the next interleaved stereo samples, at 48,000 Hz. Not for a speaker from <see cref="Open"/>, which the audio
    /// device reads.
    /// </summary>
    public void Mix(Span<float> frames)
    {
        for (; frames.Length > 0; frames = frames[Math.Min(frames.Length, 1024)..])
        {
            _streams.Fill();
            _mixer.Mix(frames[..Math.Min(frames.Length, 1024)]);
        }
    }

    /// <inheritdoc/>
    public void Load(SoundClip clip)
    {
        if (clip.Length < StreamedFrom && !_recordings.TryGetValue(clip, out _))
            _recordings.Add(clip, Task.Run(() => Read(clip)));
    }

    Recording? Read(SoundClip clip)
    {
        try
        {
            return Recording.Read(clip);
        }
        catch (Exception error)
        {
            Report(clip, error);
            return null;
        }
    }

    void Report(SoundClip clip, Exception error) =>
        _console.Error($"The sound \"{clip.Name}\" can't be read and will not play: {error.Message}");

    /// <inheritdoc/>
    public bool IsLoaded(SoundClip clip) =>
        clip.Length >= StreamedFrom || _recordings.TryGetValue(clip, out var recording) && recording.IsCompleted;

    /// <inheritdoc/>
    public void Release(SoundClip clip) => _recordings.Remove(clip);

    /// <inheritdoc/>
    public int Start(SoundClip clip, bool loops, float volume, float pan)
    {
        // It is there, unless another world has released it meanwhile.
        Load(clip);
        if (_recordings.TryGetValue(clip, out var reading))
            return reading.Result is { } recording ? _mixer.Start(recording, loops, volume, pan) : 0;
        var stream = new SoundStream(clip, loops);
        _streams.Add(stream);
        return _mixer.Start(stream, volume, pan);
    }

    /// <inheritdoc/>
    public void Change(int sound, float volume, float pan) => _mixer.Change(sound, volume, pan);

    /// <inheritdoc/>
    public void Stop(int sound) => _mixer.Stop(sound);

    /// <summary>Silences the loudspeaker for good. Sounds still run their length.</summary>
    public void Mute() => Raylib.SetAudioStreamVolume(_output, 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Mix(void* frames, uint count)
    {
        var into = new Span<float>(frames, (int)count * 2);
        try
        {
            Volatile.Write(ref _open!._lastQuestion, Environment.TickCount64);
            lock (_open._mixer)
                _open._mixer.Mix(into);
        }
        catch (Exception error)
        {
            // An exception must not escape into the native callback.
            into.Clear();
            _open!._console.Exception(error);
        }
    }

    /// <summary>Falls silent and closes the loudspeaker.</summary>
    public void Dispose()
    {
        if (_open != this)
            return;
        _isOver = true;
        _keeper.Join();
        // Some drivers never come back from closing one that is gone; that is left to the end of the process.
        if (_isLost)
            return;
        Raylib.UnloadAudioStream(_output);
        Raylib.CloseAudioDevice();
        _open = null;
    }

    /// <summary>Keeps Linux' sound library from telling the console everything that it has tried.</summary>
    static void SilenceDriver()
    {
        if (
            OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var set)
        )
            ((delegate* unmanaged<delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>, int>)set)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }
}
