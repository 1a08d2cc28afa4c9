using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Desktop;

namespace Benchmarks.EngineLayer;

/// <summary>Drawing a battle in a real window, driver included. Needs a screen.</summary>
[MemoryDiagnoser, ShortRunJob]
public class PictureBenchmarks
{
    Window _window = null!;
    World _world = null!;

    /// <summary>Whether to draw at the lowest quality, as the window does on a machine that can't keep up.</summary>
    [Params(false, true)]
    public bool IsSimpler;

    [GlobalSetup]
    public void Open()
    {
        _world = Battlefield.Make(_window = new Window("Benchmark"));
        _window.Quality = IsSimpler ? PictureQuality.Simple : PictureQuality.Full;
    }

    [GlobalCleanup]
    public void Close() => _window.Dispose();

    [Benchmark]
    public void Frame() => _world.Step(1 / 60.0);
}
