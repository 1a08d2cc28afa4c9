using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks.EngineLayer;

/// <summary>
/// A step of a world with the draw list of its canvas: a still screen, a battle's HUD with moving marks, and a list of 200 items that is
/// being scrolled (1,200 elements, 600 of which are drawn or take pointers).
/// </summary>
[MemoryDiagnoser, ShortRunJob]
public class CanvasBenchmarks
{
    readonly World _still = MakeWorld();
    readonly World _hud = MakeWorld();
    readonly World _list = MakeWorld();
    readonly List<Transform> _marks = [];
    readonly ScrollView _view;
    int _step;

    public CanvasBenchmarks()
    {
        Fill(Root(_still), 60);
        Fill(Root(_hud), 60);
        for (var i = 0; i < 20; i++)
            _marks.Add(MakeRow(Root(_hud), i).Transform);

        var window = _list.Create("List", Root(_list));
        window.Rectangle.Pin(Alignment.MiddleCenter, 0, 0, 600, 600);
        window.Add<Image>();
        window.Add<Mask>();
        _view = window.Add<ScrollView>();
        var content = window.AddChild("Content");
        content.Rectangle.Pin(Alignment.UpperCenter, 0, 0, 600, 0);
        var column = content.Add<ColumnLayout>();
        column.FitsChildren = true;
        Fill(content.Transform, 200);
        _view.Content = content.Rectangle;
        foreach (var world in new[] { _still, _hud, _list })
            Step(world);
    }

    static World MakeWorld()
    {
        var world = new World();
        world.Create("Canvas").Add<Canvas>();
        return world;
    }

    static Transform Root(World world) => world.Find("Canvas")!.Transform;

    static void Fill(Transform parent, int rows)
    {
        for (var i = 0; i < rows; i++)
            MakeRow(parent, i);
    }

    static SceneObject MakeRow(Transform parent, int number)
    {
        var row = parent.Object.World.Create("Row", parent);
        row.Rectangle.SizeDelta = new Vector2(580, 60);
        row.Add<Image>().Corners = new Corners(8);
        row.Add<Button>();
        for (var i = 0; i < 3; i++)
        {
            var label = row.AddChild("Text").Add<Label>();
            label.Rectangle.Pin(Alignment.MiddleLeft, 20 + i * 180, 0, 160, 40);
            label.Text = $"Item {number}";
        }
        row.AddChild("Icon").Add<Image>();
        row.AddChild("Empty");
        return row;
    }

    static int Step(World world)
    {
        world.Step(1 / 60.0);
        return world.CanvasPicture.Version;
    }

    [Benchmark]
    public int StillScreen() => Step(_still);

    [Benchmark]
    public int Hud()
    {
        _step++;
        for (var i = 0; i < _marks.Count; i++)
            _marks[i].Position = new Vector3(100 + (_step + i * 50) % 1000, 300, 0);
        return Step(_hud);
    }

    [Benchmark]
    public int ScrolledList()
    {
        _view.Position = new Vector2(0, ++_step % 500 / 500f);
        return Step(_list);
    }

    [Benchmark]
    public int HundredNewLetters()
    {
        var world = MakeWorld();
        var label = world.Create("Text", Root(world)).Add<Label>();
        label.Text = string.Concat(Enumerable.Range('!', 94).Select(character => (char)character));
        return Step(world);
    }
}
