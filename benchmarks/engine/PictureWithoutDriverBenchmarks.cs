using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks.EngineLayer;

/// <summary>Drawing a battle on a driver that does nothing, which leaves the engine's own work on the main thread.</summary>
[MemoryDiagnoser, ShortRunJob]
public class PictureWithoutDriverBenchmarks
{
    World _world = null!;

    [GlobalSetup]
    public void Open() => _world = Battlefield.Make(new DriverlessScreen());

    [Benchmark]
    public void Frame() => _world.Step(1 / 60.0);
}
