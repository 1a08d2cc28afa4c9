/*
 * Builds its own canvas with a frame, a close button and the exception list, and reports through
 * OnClose when the user closes it. SetException has to be called first: until then there is no
 * canvas and CloseButton is null.
 */
using Game.DevTools;

namespace Core.ErrorHandling;

/// <summary>Shows one exception over the whole screen. It needs no container and no GUI manager, since those may be what failed.</summary>
public class RuntimeExceptionHandleWindow : Component
{
    const float Margin = 20;
    const float HeadHeight = 60;
    const float FootHeight = 56;

    SceneObject? _window;

    public event EventHandler? OnClose;

    public ExceptionDrawer Drawer { get; private set; } = new();
    public Button CloseButton { get; private set; } = null!;

    /// <summary>
    /// A second call replaces the canvas, the Drawer and the CloseButton without raising OnClose,
    /// so callers must fetch both again.
    /// </summary>
    public void SetException(Exception exception)
    {
        _window?.Destroy();
        _window = Object.AddChild("Canvas");
        _window.Add<Canvas>();
        var (width, height) = (_window.Rectangle.Width - 2 * Margin, _window.Rectangle.Height - 2 * Margin);
        var frame = Widgets.AddShape(_window, "Window", Margin, Margin, width, height, HouseStyle.Window, HouseStyle.Corners());
        Widgets.AddText(frame.Object, nameof(RuntimeExceptionHandleWindow), Margin, 10, width - 100, 40, 20).Color = Widgets.Quiet;
        CloseButton = Widgets.AddButton(frame.Object, " X ", width - 50, 10, 40, 40, CloseWindow);
        CloseButton.Object.Get<Image>()!.Color = HouseStyle.Bad;

        var column = frame.Object.AddColumn(HouseStyle.Tight);
        column.Rectangle.Pin(Alignment.UpperLeft, Margin, -HeadHeight, width - 2 * Margin, 0);
        Drawer = new() { Exception = exception };
        // Below the head, two foot heights are kept free for the heading and the subclass's row: a
        // frame 680 high leaves 508 for the list.
        Drawer.AddTo(column, width - 2 * Margin, height - HeadHeight - 2 * FootHeight);
        AddWindowBottom(column);
    }

    /// <summary>Lets a subclass add one row of its own below the exception.</summary>
    protected virtual void AddWindowBottom(SceneObject column) { }

    protected void CloseWindow()
    {
        // Handlers run before the object is destroyed, so they can still read the window.
        OnClose?.Invoke(this, EventArgs.Empty);
        Object.Destroy();
    }
}
