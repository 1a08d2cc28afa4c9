/*
 * Fails on purpose and follows the exception through the error handler, the window and the log.
 * Fail hands a chain of three exceptions to the handler, whose editor processor calls Show with
 * the exception and a callback for closing. The checks then verify that the log processor's output
 * appears only after the window is closed.
 */
using Core.ErrorHandling;

namespace Game.DevTools;

/// <summary>An error handler waits for the exception window to be closed before it logs the exception.</summary>
[SceneGroup(SceneGroup.Tools)]
sealed class ExceptionWindowScene : DeveloperScene
{
    readonly ErrorHandler _errors = new();
    RuntimeExceptionHandleWindow? _window;

    public override bool NeedsWholeWindow => true;

    protected override void Build()
    {
        var room = Widgets.AddStage(Object);
        var log = LogPanel.Add(room, 0, 92, 848, 580);
        var again = Widgets.AddButton(room, "Fail again", 0, 16, 260, 52, Fail);
        var editor = new EditorExceptionProcessor();
        // Both processors must be registered before the first Fail below, or that failure would
        // open no window.
        editor.OnException.AddSubscription((_, args) => Show(args.Key, args.Value));
        _errors.RegisterProcessor(editor);
        _errors.RegisterProcessor(new LogExceptionProcessor(World.Host.Console));
        Fail();

        Check(
            "The innermost is first",
            () =>
                FindAll<Label>().Select(label => label.Text).Where(text => text.StartsWith("Type: ")).ToArray()
                    is ["Type: FormatException", "Type: InvalidDataException", "Type: SetupException"]
        );
        // Only the FormatException was thrown and has a trace to click, so the first button
        // besides the close button belongs to it.
        Step("Click its stack trace", () => TapOn(FindAll<Button>().First(button => button != _window!.CloseButton)));
        Check("It is reported", () => log.Has("Clicked: FormatException") && !log.Has("The sample settings"));
        Step("Close the window", () => TapOn(_window!.CloseButton));
        Check("Only now it is logged", () => !_window.Exists() && log.Has("The sample settings"));
        TapStep("Fail again", again);
    }

    List<T> FindAll<T>()
        where T : Component
    {
        List<T> found = [];
        // Gives an empty list before the first window opens. The search starts at the latest
        // window, as Show replaces the field.
        _window?.Object.GetAllBelow(found);
        return found;
    }

    void Fail()
    {
        try
        {
            // Throws a real exception, which gets a stack trace; the two wrapped around it are
            // only constructed, so theirs stay empty.
            _ = int.Parse("many");
        }
        catch (System.FormatException error)
        {
            var cause = new InvalidDataException("The number of players could not be read.", error);
            _errors.Process(new SetupException("The sample settings are wrong. This failure is only a demonstration.", cause));
        }
    }

    void Show(Exception exception, EventHandler onClose)
    {
        _window = Object.AddChild("Exception").Add<RuntimeExceptionHandleWindow>();
        _window.SetException(exception);
        _window.OnClose += onClose;
        // Must follow SetException, which replaces the Drawer; a subscription to the earlier one
        // would never fire.
        _window.Drawer.OnExceptionClicked.AddSubscription((_, args) => World.Host.Console.Info($"Clicked: {args.Value.GetType().Name}"));
    }
}
