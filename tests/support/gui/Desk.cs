using Game.DevTools;

namespace Tests.Gui;

/// <summary>The client's screens in a world without a window.</summary>
public sealed class Desk : IDisposable
{
    public Desk(Action<Library>? addTemplates = null, Library? library = null)
    {
        library ??= new Library();
        ManagerApplicationClient.Register(library);
        addTemplates?.Invoke(library);
        World = new World(new Host { Library = library, Clock = new ManualClock() });
        World.Error += (error, _) => Errors.Add(error);
        Stage = new GuiStage(World);
    }

    /// <summary>A desk with the game's content: its templates, pictures, definitions and texts.</summary>
    public static Desk WithContent(Language language = Language.English, Action<Library>? addTemplates = null)
    {
        var desk = new Desk(addTemplates, Role.OpenLibrary(Library.FindContentFolder()!));
        desk.Stage.Container.Resolve<ManagerLocalization>().SetCurrentLang(language);
        return desk;
    }

    public World World { get; }

    public GuiStage Stage { get; }

    public GUIManager GuiManager => Stage.GuiManager;

    /// <summary>What callbacks have thrown.</summary>
    public List<Exception> Errors { get; } = [];

    /// <summary>Opens a screen made of named components.</summary>
    public T Open<T>(ViewDescription view, ShowDialogOptions? options = null)
        where T : GUIControllerBase<ModelsComponentContainer>, new() =>
        Stage.Screens.CreateDialog<T>(view, options ?? ShowDialogOptions.DefaultScreenOption);

    /// <summary>Opens a screen, lets the test fill it, and fails if <see cref="ScreenCheck"/> finds a mistyped key.</summary>
    public T OpenChecked<T>(ViewDescription view, Action<T>? fill = null)
        where T : IGuiViewController, new()
    {
        var controller = GuiManager.CreateDialog<T>(view, ShowDialogOptions.DefaultScreenOption);
        fill?.Invoke(controller);
        Step();
        ScreenCheck.AssertComplete(GuiManager);
        Assert.Empty(Errors);
        return controller;
    }

    public void Step(float seconds = 0.02f)
    {
        for (var left = seconds; left > 0.001f; left -= 0.02f)
            World.Step(0.02);
    }

    /// <summary>Clicks and waits long enough that the next click is none of a double click.</summary>
    public void Click(Vector2 pixel)
    {
        World.Input.Feed.MoveMouse(pixel);
        World.Input.Feed.Set(Key.MouseLeft, true);
        Step();
        World.Input.Feed.Set(Key.MouseLeft, false);
        Step(0.5f);
    }

    public void Dispose()
    {
        Stage.Dispose();
        World.Dispose();
    }
}
