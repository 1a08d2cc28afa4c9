using Core.ErrorHandling;
using Engine;
using EngineCore.GuiSystem;

namespace Game.DevTools;

/// <summary>
/// Shows the developer scenes one at a time: their list on the left, the steps of the open one on the right. Page up and page
/// down change the scene, Tab takes the next step, F9 hides the panels.
/// </summary>
public sealed class Gallery : Component
{
    public const string EmptyScene = "Gallery";
    const float Width = 200;
    const float RowHeight = 30;

    readonly List<Image> _sceneRows = [];
    readonly List<Image> _stepRows = [];
    readonly List<(Func<bool> Holds, Image Row, double Until)> _checks = [];
    SceneObject _panels = null!;
    SceneObject _steps = null!;
    Label _hint = null!;
    SceneLoad? _clearing;
    DeveloperScene? _open;
    int _place;
    int _nextStep;

    /// <summary>The name of the scene to open first, then what to hand to it. Set it before the gallery wakes.</summary>
    public IReadOnlyList<string> Arguments { get; set; } = [];

    /// <summary>The place of a scene in the list, by its title or class name in any letter case.</summary>
    /// <exception cref="SetupException">No scene has the name.</exception>
    public static int Find(string name)
    {
        var names = DeveloperScene.All.Select(scene => DeveloperScene.TitleOf(scene).Replace(" ", "")).ToList();
        var place = names.FindIndex(known =>
            (known + "Scene").Equals(name, StringComparison.OrdinalIgnoreCase)
            || known.Equals(name.Replace(" ", ""), StringComparison.OrdinalIgnoreCase)
        );
        return place >= 0 ? place : throw new SetupException($"The gallery has no scene \"{name}\". It has: {string.Join(", ", names)}.");
    }

    /// <summary>
    /// Registers the templates of developer scenes and the empty scene loaded between them. Call it before the world is created.
    /// </summary>
    public static void Register(Library library)
    {
        library.AddScene(EmptyScene, _ => []);
        GuiStage.Register(library);
        TutorialScene.Register(library);
    }

    /// <summary>Clears the stage and then opens a scene.</summary>
    public void Open(int place)
    {
        _place = (place + DeveloperScene.All.Count) % DeveloperScene.All.Count;
        Close();
        _clearing = World.Load(EmptyScene);
    }

    protected override void Woken()
    {
        Object.Keep();
        _panels = Object.AddChild("Panels");
        _panels.Add<Canvas>();
        var list = AddColumn(Alignment.UpperLeft, "Scenes");
        for (var i = 0; i < DeveloperScene.All.Count; i++)
        {
            var place = i;
            _sceneRows.Add(AddRow(list, DeveloperScene.TitleOf(DeveloperScene.All[i]), () => Open(place)));
        }
        _steps = AddColumn(Alignment.UpperRight, "Steps");
        var foot = Object.AddChild("Foot");
        foot.Add<Canvas>();
        _hint = AddText(foot.AddChild("Hint"), "F9: scenes and steps   Page down: next scene", 15);
        _hint.Alignment = Alignment.MiddleRight;
        _hint.Rectangle.Pin(Alignment.LowerRight, -32, 4, 400, 24);
        Open(Arguments is [var name, ..] ? Find(name) : 0);
    }

    protected override void Frame()
    {
        if (_clearing is { IsDone: true })
        {
            _clearing = null;
            Fill();
        }
        if (World.Input.IsPressed(Key.PageDown))
            Open(_place + 1);
        if (World.Input.IsPressed(Key.PageUp))
            Open(_place - 1);
        if (World.Input.IsPressed(Key.Tab) && _open.Exists() && _open.Steps.Count > 0)
        {
            Take(_nextStep % _open.Steps.Count);
            _steps.GetAbove<ScrollView>()!.Position = new(0, (float)_nextStep / _open.Steps.Count);
        }
        if (World.Input.IsPressed(Key.F9))
        {
            _panels.Active = !_panels.Active;
            _hint.IsEnabled = false;
        }
        if (World.Input.CursorCaptured)
            _hint.IsEnabled = false;
        ShowChecks();
    }

    /// <summary>Colours a check green when it holds and red when it has timed out.</summary>
    void ShowChecks()
    {
        for (var i = _checks.Count - 1; i >= 0; i--)
        {
            var (holds, row, until) = _checks[i];
            var isSo = holds();
            if (!isSo && World.GameTime < until)
                continue;
            row.Color = Color.Hex(isSo ? "#3E9B4F" : "#C8402F");
            _checks.RemoveAt(i);
        }
    }

    void Close()
    {
        if (_open.Exists())
            _open.Object.Destroy();
        _open = null;
        _checks.Clear();
        foreach (var row in _stepRows)
            row.Object.Destroy();
        _stepRows.Clear();
    }

    void Fill()
    {
        var type = DeveloperScene.All[_place];
        var stage = World.Create(type.Name);
        // Keeps the stage alive if the scene loads a level.
        stage.Keep();
        _open = (DeveloperScene)stage.Add(type);
        _panels.Active = !_open.NeedsWholeWindow;
        _hint.IsEnabled = _open.NeedsWholeWindow;
        // Draws the panels over the scene.
        Transform.SetLast();
        for (var i = 0; i < _sceneRows.Count; i++)
            _sceneRows[i].Color = i == _place ? Widgets.Accent : Widgets.Raised;
        for (var i = 0; i < _open.Steps.Count; i++)
        {
            var place = i;
            _stepRows.Add(AddRow(_steps, _open.Steps[i].Title, () => Take(place)));
        }
        _nextStep = 0;

        if (Arguments is [_, _, ..])
            _open.Open([.. Arguments.Skip(1)]);
        Arguments = [];
    }

    void Take(int place)
    {
        var step = _open!.Steps[place];
        step.Act?.Invoke();
        _stepRows[place].Color = Widgets.Accent;
        if (step.Holds is { } holds)
            _checks.Add((holds, _stepRows[place], World.GameTime + step.Seconds));
        _nextStep = place + 1;
    }

    SceneObject AddColumn(Alignment side, string title)
    {
        // A scrolling column of the window's height. Pointer input passes through beside and below its rows.
        var window = _panels.AddScrolling(Width, 0, out var column).At(side);
        window.Rectangle.AnchorMin = window.Rectangle.AnchorMin with { Y = 0 };
        window.Get<Image>()!.CatchesPointer = false;
        column.Add<Image>(image => image.Color = Widgets.Panel);
        column.Get<ColumnLayout>()!.Padding = new Padding(8);
        column.Get<ColumnLayout>()!.Spacing = 3;
        AddText(column.AddChild("Title"), title, 15).Color = Widgets.Accent;
        return column;
    }

    static Image AddRow(SceneObject column, string title, Action click)
    {
        var row = column.AddChild(title);
        row.Rectangle.SizeDelta = new(Width, RowHeight);
        var face = row.Add<Image>(image =>
        {
            image.Color = Widgets.Raised;
            image.Corners = new Corners(0, 0, Corner.Cut(8), 0);
        });
        row.Add<Button>().Clicked += click;
        var text = row.AddChild("Text");
        AddText(text, title, 15).Shrinks = true;
        text.Rectangle.Stretch(left: 10, right: 6);
        return face;
    }

    static Label AddText(SceneObject place, string text, float size)
    {
        place.Rectangle.SizeDelta = new(Width, RowHeight);
        return place.Add<Label>(label =>
        {
            label.Text = text;
            label.Size = size;
            label.Alignment = Alignment.MiddleLeft;
            label.Font = Widgets.FindFont(place.World);
        });
    }
}
