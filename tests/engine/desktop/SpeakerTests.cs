using System.Reflection;
using Engine.Desktop;

namespace Tests.EngineLayer;

/// <summary>Checks the samples that the speaker would play.</summary>
public sealed class SpeakerTests : IDisposable
{
    const int Rate = 48000;

    readonly StringWriter _said = new();
    readonly Speaker _speaker;

    public SpeakerTests() => _speaker = new Speaker(new MessageConsole(_said, _said));

    public void Dispose() => _speaker.Dispose();

    /// <summary>A steady tone of whole waves.</summary>
    static SoundClip Tone(double seconds, int rate = Rate, int frequency = 100, double loudness = 0.5) =>
        WaveFile.Make(
            "tone",
            rate,
            [
                .. Enumerable
                    .Range(0, (int)(seconds * rate))
                    .Select(i => (short)(Math.Sin(i * Math.Tau * frequency / rate) * loudness * short.MaxValue)),
            ]
        );

    int Play(SoundClip clip, bool loops = false, float volume = 1, float pan = 0)
    {
        _speaker.Load(clip);
        SpinWait.SpinUntil(() => _speaker.IsLoaded(clip));
        return _speaker.Start(clip, loops, volume, pan);
    }

    float[] Hear(double seconds)
    {
        var frames = new float[(int)(seconds * Rate) * 2];
        _speaker.Mix(frames);
        return frames;
    }

    static double Level(IEnumerable<float> samples) => Math.Sqrt(samples.Average(sample => sample * (double)sample));

    static (double Left, double Right) Sides(float[] frames) =>
        (Level(frames.Where((_, i) => i % 2 == 0)), Level(frames.Where((_, i) => i % 2 == 1)));

    /// <summary>The largest difference between two neighbouring samples of one channel. A click in the sound makes it large.</summary>
    static float Leap(float[] frames) => Enumerable.Range(0, frames.Length - 2).Max(i => MathF.Abs(frames[i + 2] - frames[i]));

    [Fact]
    public void SoundsComeFromTheirSideAndEnd()
    {
        Play(Tone(0.5));
        var (left, right) = Sides(Hear(0.5));
        Assert.Equal(0.354, left, 0.005);
        Assert.Equal(left, right, 0.0001);
        Assert.Equal(0, Level(Hear(0.1)[512..])); // skips the end of the tone, which the limiter delays

        Play(Tone(0.5), pan: 1);
        var (far, near) = Sides(Hear(0.6));
        Assert.InRange(far, 0.01, near / 4);
    }

    [Theory]
    [InlineData(0.25, 0.6, Rate)]
    [InlineData(0.25, 0.6, 44100)]
    [InlineData(16, 33, 8000)] // decoded while it plays
    public void LoopsHaveNoGap(double length, double seconds, int rate)
    {
        Play(Tone(length, rate), loops: true);
        var heard = Hear(seconds);
        Assert.InRange(Leap(heard), 0.001f, 0.0078f); // little more than the steepest that this wave gets
        Assert.Equal(0.354, Level(heard[^4800..]), 0.01);
    }

    [Fact]
    public void NothingThatChangesClicks()
    {
        var sound = Play(Tone(1), loops: true);
        var heard = new List<float>(Hear(0.1037));
        _speaker.Change(sound, 0.1f, -1);
        heard.AddRange(Hear(0.0511));
        _speaker.Change(sound, 1, 1);
        heard.AddRange(Hear(0.0533));
        _speaker.Stop(sound);
        heard.AddRange(Hear(0.05));
        Assert.InRange(Leap([.. heard]), 0.001f, 0.015f);
        Assert.Equal(0, heard[^1]);
    }

    [Fact]
    public void ManyLoudSoundsAreTurnedDownTogether()
    {
        Play(Tone(1, loudness: 0.1), loops: true);
        var heard = new List<float>(Hear(0.2));
        for (var i = 0; i < 100; i++)
            Play(Tone(0.3, frequency: 90 + i));
        heard.AddRange(Hear(0.4));
        Assert.InRange(heard.Max(MathF.Abs), 0.9f, 1);
        Assert.InRange(Leap([.. heard]), 0.001f, 0.1f);
        // Afterwards the first sound has its old volume again.
        Hear(1.5);
        Assert.Equal(0.0707, Level(Hear(0.2)), 0.001);
    }

    [Fact]
    public void CompressedFilesAreDecoded()
    {
        using var file = Assembly.GetExecutingAssembly().GetManifestResourceStream("tone.ogg")!;
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        var clip = new SoundClip("tone", bytes);
        Assert.Equal(0.5, clip.Length, 3);
        Play(clip);
        var heard = Hear(0.5);
        Assert.Equal(0.354, Level(heard[4800..^4800]), 0.02);
        Assert.InRange(Waves(0), 430, 450);
        Assert.InRange(Waves(1), 870, 890);
        Assert.Equal(0, Level(Hear(0.1)[512..]));

        // Waves a second on one side.
        int Waves(int side) => 10 * Enumerable.Range(4800, 4800).Count(i => heard[i * 2 + side] < 0 && heard[i * 2 + 2 + side] >= 0);
    }

    [Fact]
    public void ABrokenFileIsNamedAndStaysSilent()
    {
        var good = Tone(0.1).File.ToArray();
        good[34] = 12; // bits a sample
        Play(new SoundClip("broken", good));
        Assert.Equal(0, Level(Hear(0.1)));
        Assert.Contains("\"broken\"", _said.ToString());
    }
}
