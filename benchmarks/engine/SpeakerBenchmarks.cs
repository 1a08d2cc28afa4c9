using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Desktop;

namespace Benchmarks.EngineLayer;

/// <summary>What the loudspeaker's thread does for 10 ms of a loud moment: 64 sounds at once, as many as ever play.</summary>
[MemoryDiagnoser, ShortRunJob]
public class SpeakerBenchmarks
{
    readonly Speaker _speaker = new(new MessageConsole());
    readonly float[] _frames = new float[960];

    [GlobalSetup]
    public void Play()
    {
        byte[] header = [.. "RIFF"u8, .. BitConverter.GetBytes(96036), .. "WAVEfmt "u8, 16, 0, 0, 0, 1, 0, 1, 0, 128, 187, 0, 0, 0, 119, 1, 0, 2, 0, 16, 0, .. "data"u8, .. BitConverter.GetBytes(96000)];
        var samples = new byte[96000];
        new Random(1).NextBytes(samples);
        var clip = new SoundClip("noise", (byte[])[.. header, .. samples]);
        for (var i = 0; i < 64; i++)
            _speaker.Start(clip, loops: true, 0.5f, i / 32f - 1);
    }

    [Benchmark]
    public void MixTenMilliseconds() => _speaker.Mix(_frames);
}
