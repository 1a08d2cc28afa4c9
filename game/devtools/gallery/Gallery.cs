using Core.ErrorHandling;

namespace Game.DevTools;

/// <summary>
/// Shows the developer scenes one at a time: the open scene's group on the left, its steps on the right. F8 shows the index of all scenes,
/// page up and page down change the scene, Tab takes the next step, F9 hides the panels.
/// </summary>
public sealed class Gallery : Component
{
    public const string EmptyScene = "Gallery";
    const float Width = 200;
    const int IndexPlace = -1;

    readonly List<Image> _stepRows = [];
    readonly List<(Func<bool> Holds, Image Row, double Until)> _checks = [];
    SceneObject? _panels;
    SceneObject _steps = null!;
    Label _hint = null!;
    SceneLoad? _clearing;
    DeveloperScene? _open;
    SceneIndex? _index;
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
        TutorialScene.Register(library);
    }

    /// <summary>Clears the stage and then opens a scene.</summary>
    public void Open(int place) => Clear((place + DeveloperScene.All.Count) % DeveloperScene.All.Count);

    protected override void Woken()
    {
        Object.Keep();
        var foot = Object.AddChild("Foot");
        foot.Add<Canvas>();
        _hint = Widgets.AddText(foot, "F8: all scenes   F9: steps   Page down: next scene", 0, 0, 400, 24, 15, Alignment.MiddleRight);
        _hint.Rectangle.Pin(Alignment.LowerRight, -32, 4, 400, 24);
        Clear(Arguments is [var name, ..] ? Find(name) : IndexPlace);
    }

    protected override void Frame()
    {
        if (_clearing is { IsDone: true })
        {
            _clearing = null;
            if (_place == IndexPlace)
                ShowIndex();
            else
                Fill();
        }
        if (World.Input.IsPressed(Key.F8))
            Clear(IndexPlace);
        if (World.Input.IsPressed(Key.PageDown))
            Open(_place + 1);
        if (World.Input.IsPressed(Key.PageUp))
            Open(Math.Max(_place, 0) - 1);
        if (World.Input.IsPressed(Key.Tab) && _open.Exists() && _open.Steps.Count > 0)
        {
            Take(_nextStep % _open.Steps.Count);
            _steps.GetAbove<ScrollView>()!.Position = new(0, (float)_nextStep / _open.Steps.Count);
        }
        if (World.Input.IsPressed(Key.F9) && _panels is not null)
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

    void Clear(int nextPlace)
    {
        _place = nextPlace;
        if (_open.Exists())
            _open.Object.Destroy();
        _open = null;
        _index?.Object.Destroy();
        _index = null;
        _panels?.Destroy();
        _panels = null;
        _checks.Clear();
        _stepRows.Clear();
        _hint.IsEnabled = false;
        _clearing = World.Load(EmptyScene);
    }

    void ShowIndex()
    {
        _index = Object.AddChild("Index").Add<SceneIndex>();
        _index.Chosen += Open;
    }

    void Open(Type scene) => Open(DeveloperScene.All.ToList().IndexOf(scene));

    void Fill()
    {
        var type = DeveloperScene.All[_place];
        var stage = World.Create(type.Name);
        // Keeps the stage alive if the scene loads a level.
        stage.Keep();
        _open = (DeveloperScene)stage.Add(type);
        _panels = Object.AddChild("Panels");
        _panels.Add<Canvas>();
        _panels.Active = !_open.NeedsWholeWindow;
        _hint.IsEnabled = _open.NeedsWholeWindow;
        // Draws the panels over the scene.
        Transform.SetLast();
        var group = AddColumn(_panels, Alignment.UpperLeft, SceneGroup.Of(type));
        foreach (var scene in DeveloperScene.All.Where(scene => SceneGroup.Of(scene) == SceneGroup.Of(type)))
            Widgets.AddRow(group, DeveloperScene.TitleOf(scene), () => Open(scene)).Color = scene == type ? Widgets.Chosen : Widgets.Raised;
        Widgets.AddRow(group, "← All scenes (F8)", () => Clear(IndexPlace)).Color = Color.Clear;
        _steps = AddColumn(_panels, Alignment.UpperRight, "Steps (Tab)");
        for (var i = 0; i < _open.Steps.Count; i++)
        {
            var place = i;
            _stepRows.Add(Widgets.AddRow(_steps, _open.Steps[i].Title, () => Take(place)));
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
        _stepRows[place].Color = Widgets.Chosen;
        if (step.Holds is { } holds)
            _checks.Add((holds, _stepRows[place], World.GameTime + step.Seconds));
        _nextStep = place + 1;
    }

    /// <summary>A scrolling list of the window's height. Pointer input passes through beside and below its rows.</summary>
    static SceneObject AddColumn(SceneObject panels, Alignment side, string title)
    {
        var window = panels.AddScrolling(Width, 0, out var content).At(side);
        window.Rectangle.AnchorMin = window.Rectangle.AnchorMin with { Y = 0 };
        window.Get<Image>()!.CatchesPointer = false;
        return Widgets.AddList(content, title);
    }
}
