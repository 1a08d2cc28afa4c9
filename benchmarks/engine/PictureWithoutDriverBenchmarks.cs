using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks.EngineLayer;

/// <summary>The same on a driver that does nothing: the engine's own work on the main thread.</summary>
[MemoryDiagnoser, ShortRunJob]
public class PictureWithoutDriverBenchmarks
{
    World _world = null!;

    [GlobalSetup]
    public void Open() => _world = Battlefield.Make(new DriverlessScreen());

    [Benchmark]
    public void Frame() => _world.Step(1 / 60.0);
}
