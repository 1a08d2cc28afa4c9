using System.Numerics;
using System.Runtime.InteropServices;
using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Desktop;

namespace Benchmarks.EngineLayer;

/// <summary>The same on a driver that does nothing: the engine's own work on the main thread.</summary>
[MemoryDiagnoser, ShortRunJob]
public unsafe class PictureWithoutDriverBenchmarks
{
    World _world = null!;

    sealed class Painters : IScreen
    {
        readonly WorldPainter _worlds;
        readonly CanvasPainter _canvases;

        public Painters()
        {
            var textures = new Textures();
            _worlds = new WorldPainter(textures);
            _canvases = new CanvasPainter(textures);
        }

        public Vector2 Size => new(1280, 720);

        public void Draw(World world)
        {
            _worlds.Draw(world, 1280, 720);
            _canvases.Draw(world, 1280, 720);
        }
    }

    [GlobalSetup]
    public void Open()
    {
        GlDriver.Find = name =>
            name switch
            {
                "glGetShaderiv" or "glGetProgramiv" => (nint)(delegate* unmanaged<uint, int, int*, void>)&Succeed,
                "glGetIntegerv" => (nint)(delegate* unmanaged<int, int*, void>)&Number,
                _ when name.StartsWith("glGen", StringComparison.Ordinal) && name != "glGenerateMipmap" => (nint)
                    (delegate* unmanaged<int, int*, void>)&Number,
                _ => (nint)(delegate* unmanaged<int>)&Nothing,
            };
        _world = Battlefield.Make(new Painters());
    }

    [UnmanagedCallersOnly]
    static void Succeed(uint id, int what, int* result) => *result = 1;

    [UnmanagedCallersOnly]
    static void Number(int what, int* result) => *result = 4;

    [UnmanagedCallersOnly]
    static int Nothing() => 0;

    [Benchmark]
    public void Frame() => _world.Step(1 / 60.0);
}
