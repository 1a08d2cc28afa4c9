/*
 * Runs the engine's painters against stub functions in place of a graphics driver. The constructor
 * installs the function lookup first and then creates the textures and the two painters that share
 * them; Draw sends the world through both, the canvases last.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Engine.Desktop;

namespace Benchmarks.EngineLayer;

/// <summary>Draws like the window, on a graphics driver that does nothing. The process can open no real window afterwards.</summary>
sealed unsafe class DriverlessScreen : IScreen
{
    readonly WorldPainter _worlds;
    readonly CanvasPainter _canvases;

    public DriverlessScreen()
    {
        // The order of the arms matters. glGenerateMipmap starts like the functions that generate
        // names but takes no pointer to write to, so it has to fall through to Nothing.
        GlDriver.Find = name =>
            name switch
            {
                "glGetShaderiv" or "glGetProgramiv" => (nint)(delegate* unmanaged<uint, int, int*, void>)&Succeed,
                "glGetIntegerv" => (nint)(delegate* unmanaged<int, int*, void>)&Number,
                _ when name.StartsWith("glGen", StringComparison.Ordinal) && name != "glGenerateMipmap" => (nint)
                    (delegate* unmanaged<int, int*, void>)&Number,
                _ => (nint)(delegate* unmanaged<int>)&Nothing,
            };
        var textures = new Textures();
        _worlds = new WorldPainter(textures);
        _canvases = new CanvasPainter(textures);
    }

    public Vector2 Size => new(1280, 720);

    public void Draw(World world)
    {
        _worlds.Draw(world, 1280, 720);
        _canvases.Draw(world, Size);
    }

    /// <summary>
    /// Writes 1, which is GL_TRUE, so questions about compiling and linking are answered with
    /// success.
    /// </summary>
    [UnmanagedCallersOnly]
    static void Succeed(uint id, int what, int* result) => *result = 1;

    [UnmanagedCallersOnly]
    static void Number(int what, int* result) => *result = 4;

    [UnmanagedCallersOnly]
    static int Nothing() => 0;
}
