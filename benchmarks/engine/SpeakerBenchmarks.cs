using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Desktop;
using Tests.EngineLayer;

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
        var noise = new Random(1);
        var clip = WaveFile.Make(
            "noise",
            48000,
            [.. Enumerable.Range(0, 48000).Select(_ => (short)noise.Next(short.MinValue, short.MaxValue))]
        );
        for (var i = 0; i < 64; i++)
            _speaker.Start(clip, loops: true, 0.5f, i / 32f - 1);
    }

    [Benchmark]
    public void MixTenMilliseconds() => _speaker.Mix(_frames);
}
