/*
 * Fills one canvas with a grid of panels and times how long the window takes to draw it, once
 * unchanged and once after a small change. Open runs before the measurements for each value of
 * Screen and steps the world once; the benchmarks then only draw, so both work on the state that
 * step left behind.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Desktop;

namespace Benchmarks.EngineLayer;

/// <summary>Drawing a frame that has only canvases, driver and buffer swap included. Needs a screen.</summary>
[MemoryDiagnoser, ShortRunJob]
public class CanvasPaintingBenchmarks
{
    Window _window = null!;
    World _world = null!;
    Image _bar = null!;

    /// <summary>Bars, marks and numbers over a battle; or a lobby of panels over the whole window.</summary>
    [Params("HUD", "Lobby")]
    public string Screen { get; set; } = "";

    [GlobalSetup]
    public void Open()
    {
        _window = new Window("Benchmark");
        _world = new World(new Host { Screen = _window });
        var canvas = _world.Create("Canvas").Add<Canvas>().Object;
        // The HUD gets 32 panels and the lobby 64. The last of the lobby, i = 63, is in column 7
        // and row 7, so it is pinned at 1117, 620.
        var (columns, width, height) = Screen == "HUD" ? (4, 120, 24) : (8, 156, 84);
        for (var i = 0; i < columns * 8; i++)
        {
            var panel = canvas.AddChild("Panel");
            panel.Rectangle.Pin(Alignment.LowerLeft, i % columns * 159 + 4, i / columns * 88 + 4, width, height);
            _bar = panel.Add<Image>(image =>
            {
                image.Color = Color.Hex("#111A24E6");
                image.Corners = new Corners(4, 4, Corner.Cut(12), 4);
                image.Shadow = new Shadow(Color.Black.Fade(0.5f), default, 10);
            });
            panel.AddChild("Text").Add<Label>().Text = "Rifle 30 / 120";
        }
        _world.Step(0.02);
    }

    [GlobalCleanup]
    public void Close() => _window.Dispose();

    [Benchmark]
    public void Still() => _window.Draw(_world);

    [Benchmark]
    public void OneBarMoves()
    {
        // The fill sinks from 1 by 0.01 to about a half and then jumps back to 1, so no two draws
        // in a row see the same value.
        _bar.Fill = _bar.Fill > 0.5f ? _bar.Fill - 0.01f : 1;
        _window.Draw(_world);
    }
}
