/*
 * Turns the sounds that the game starts, changes and stops into one stereo stream. Those calls
 * only put numbered orders into a queue; Mix, on the audio thread, obeys them first and then adds
 * up the voices. A voice follows its sound from the Start order until it has faded out or its
 * source has run out, and is then kept for reuse. The sum goes through the limiter last.
 */
using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>Mixes all playing sounds. The game thread controls it and the audio thread reads from it.</summary>
sealed class Mixer
{
    /// <summary>Beyond this number the quietest sounds give way.</summary>
    public const int MaxVoices = 64;

    // From silence to full volume or back in 10 ms: too slow for a click, too quick to be noticed.
    const float GainStep = 1f / 480;

    /// <summary>
    /// The queue is the only field that both threads use. The voices, the buffer and the limiter
    /// belong to Mix and need no lock, as long as they are touched from there alone.
    /// </summary>
    readonly ConcurrentQueue<Order> _orders = [];
    readonly List<Voice> _voices = [];
    readonly Stack<Voice> _spareVoices = [];
    readonly Limiter _limiter = new();
    readonly float[] _part = new float[1024];
    int _lastNumber;

    enum Kind
    {
        Start,
        Change,
        Stop,
    }

    readonly record struct Order(
        Kind Kind,
        int Number,
        float Left,
        float Right,
        Recording? Recording = null,
        SoundStream? Stream = null,
        bool Loops = false
    );

    sealed class Voice
    {
        public Order Sound;
        public int Place;
        /// <summary>
        /// While it fades out, a voice ignores further orders and does not count towards MaxVoices.
        /// </summary>
        public bool IsEnding;
        public float Left,
            Right,
            WantedLeft,
            WantedRight;
    }

    public int Start(Recording recording, bool loops, float volume, float pan) => Start(recording, null, loops, volume, pan);

    public int Start(SoundStream stream, float volume, float pan) => Start(null, stream, false, volume, pan);

    int Start(Recording? recording, SoundStream? stream, bool loops, float volume, float pan)
    {
        var (left, right) = Spread(volume, pan);
        _orders.Enqueue(new Order(Kind.Start, ++_lastNumber, left, right, recording, stream, loops));
        return _lastNumber;
    }

    public void Change(int number, float volume, float pan)
    {
        var (left, right) = Spread(volume, pan);
        _orders.Enqueue(new Order(Kind.Change, number, left, right));
    }

    public void Stop(int number) => _orders.Enqueue(new Order(Kind.Stop, number, 0, 0));

    /// <summary>Constant-power panning, in which the far channel is never fully silent.</summary>
    static (float Left, float Right) Spread(float volume, float pan)
    {
        // Pan 0 gives 45 degrees and, at volume 1, a gain of 1 for both channels. Pan 1 gives
        // 83.25 degrees, so the left gain is about 0.17 and the right one 1.40.
        var (right, left) = MathF.SinCos((1 + Math.Clamp(pan, -1, 1) * 0.85f) * MathF.PI / 4);
        return (volume * left * MathF.Sqrt(2), volume * right * MathF.Sqrt(2));
    }

    /// <summary>Fills the buffer with the next interleaved stereo samples.</summary>
    public void Mix(Span<float> frames)
    {
        while (_orders.TryDequeue(out var order))
            Obey(order);
        frames.Clear();
        // Backwards, since RemoveAt moves the later voices down, and those are done already.
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            var voice = _voices[i];
            if (Add(voice, frames))
                continue;
            if (voice.Sound.Stream is { } stream)
                stream.IsLeft = true;
            // Lets go of the recording or stream while the voice is spare.
            voice.Sound = default;
            _spareVoices.Push(voice);
            _voices.RemoveAt(i);
        }
        _limiter.Process(frames);
    }

    void Obey(in Order order)
    {
        if (order.Kind == Kind.Start)
        {
            var voice = _spareVoices.TryPop(out var spare) ? spare : new Voice();
            voice.Sound = order;
            voice.Place = 0;
            voice.IsEnding = false;
            voice.WantedLeft = order.Left;
            voice.WantedRight = order.Right;
            voice.Left = order.Left;
            voice.Right = order.Right;
            _voices.Add(voice);
            MakeRoom();
            return;
        }
        foreach (var voice in _voices)
            if (voice.Sound.Number == order.Number && !voice.IsEnding)
            {
                voice.WantedLeft = order.Left;
                voice.WantedRight = order.Right;
                voice.IsEnding = order.Kind == Kind.Stop;
            }
    }

    void MakeRoom()
    {
        var playing = 0;
        var quietest = (Voice?)null;
        foreach (var voice in _voices)
        {
            if (voice.IsEnding)
                continue;
            playing++;
            if (quietest is null || Loudness(voice) < Loudness(quietest))
                quietest = voice;
        }
        // Each start adds one voice, so ending one is enough. It may be the new voice itself, and
        // on a tie the one that started first goes.
        if (playing > MaxVoices)
        {
            quietest!.WantedLeft = 0;
            quietest.WantedRight = 0;
            quietest.IsEnding = true;
        }

        // Looping sounds get priority, because they would be missed for longer.
        static float Loudness(Voice voice) =>
            voice.WantedLeft + voice.WantedRight + (voice.Sound.Loops || voice.Sound.Stream is not null ? 10 : 0);
    }

    /// <summary>Adds what a voice plays next. False if that was its end.</summary>
    bool Add(Voice voice, Span<float> frames)
    {
        // A stream that has not begun stays silent and keeps its voice, unless it was stopped
        // meanwhile.
        if (voice.Sound.Stream is { HasBegun: false, HasEnded: false })
            return !voice.IsEnding;
        var channels = voice.Sound.Stream?.Channels ?? voice.Sound.Recording!.Channels;
        while (frames.Length > 0)
        {
            var part = _part.AsSpan(0, Math.Min(frames.Length / 2 * channels, _part.Length));
            var count = voice.Sound.Stream?.Read(part) ?? Read(voice, part);
            for (var i = 0; i < count; i += channels)
            {
                frames[i / channels * 2] += part[i] * voice.Left;
                // With one channel this is the same sample as on the left.
                frames[i / channels * 2 + 1] += part[i + channels - 1] * voice.Right;
                // The clamp makes the last step exactly the remainder, so a fading gain lands on 0
                // and the check below can end the voice.
                voice.Left += Math.Clamp(voice.WantedLeft - voice.Left, -GainStep, GainStep);
                voice.Right += Math.Clamp(voice.WantedRight - voice.Right, -GainStep, GainStep);
            }
            if (voice.IsEnding && voice.Left + voice.Right <= 0)
                return false;
            // A short read ends a recording. A stream may only have run dry for now, so it keeps
            // its voice until it has ended.
            if (count < part.Length)
                return voice.Sound.Stream is { HasEnded: false };
            frames = frames[(count / channels * 2)..];
        }
        return true;
    }

    static int Read(Voice voice, Span<float> into)
    {
        var samples = voice.Sound.Recording!.Samples;
        for (var i = 0; i < into.Length; i++)
        {
            // Wrapping inside the loop joins end and start without a gap. An empty recording
            // returns 0 even if it loops, as there is nothing to index.
            if (voice.Place == samples.Length)
            {
                if (!voice.Sound.Loops || samples.Length == 0)
                    return i;
                voice.Place = 0;
            }
            into[i] = samples[voice.Place++] / 32768f;
        }
        return into.Length;
    }
}
