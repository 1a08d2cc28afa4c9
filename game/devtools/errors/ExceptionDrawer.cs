/*
 * Turns an exception into a heading and a scrolling list of boxes, one for each exception in the
 * chain of inner exceptions. AddTo starts the list and AddChain fills it by recursion. Clicks on a
 * stack trace leave through OnExceptionClicked, so the owner decides what they do.
 */
using Core.EventSystem;

namespace Core.ErrorHandling;

/// <summary>Lays out an exception and its causes, the innermost first.</summary>
public sealed class ExceptionDrawer
{
    const float TextSize = 14;

    public Exception? Exception { get; set; }

    /// <summary>Raised with the exception whose stack trace was clicked.</summary>
    public GameEvent<GenericEventArg<Exception>> OnExceptionClicked { get; } = new();

    /// <summary>Adds a heading and a scrolling list to a column. Without an exception it adds nothing.</summary>
    public void AddTo(SceneObject column, float width, float listHeight)
    {
        if (Exception is null)
            return;
        AddText(column, $"{Exception.GetType().CodeName()} handled. ", 22).Color = HouseStyle.Bad;
        column.AddScrolling(width, listHeight, out var list);
        AddChain(list, Exception);
    }

    static Label AddText(SceneObject column, string text, float size)
    {
        var label = column.AddText().Wrapping();
        // Messages and stack traces may contain angle brackets, as in generic type names, which
        // must be shown and not read as tags.
        label.Markup = Markup.None;
        label.Alignment = Alignment.UpperLeft;
        label.Size = size;
        label.Text = text;
        return label;
    }

    static SceneObject AddBox(SceneObject column, Color color)
    {
        var box = column.AddColumn(4);
        box.Get<ColumnLayout>()!.Padding = new Padding(10);
        box.Paint(color);
        return box;
    }

    void AddChain(SceneObject list, Exception exception)
    {
        // Recursing before adding its own box puts the deepest cause on top: A caused by B caused
        // by C is listed as C, B, A.
        if (exception.InnerException is { } cause)
            AddChain(list, cause);
        var box = AddBox(list, HouseStyle.Raised);
        AddText(box, $"Type: {exception.GetType().CodeName()}", 18).Color = HouseStyle.Accent;
        AddText(box, $"Message: {exception.Message}", 18);
        // An exception that was never thrown has no stack trace. It gets a plain line and no
        // button, so it can't be clicked.
        if (string.IsNullOrEmpty(exception.StackTrace))
        {
            AddText(box, "Stacktrace: empty", TextSize).Color = HouseStyle.Quiet;
            return;
        }
        var trace = AddBox(box, HouseStyle.Window);
        AddText(trace, $"Stacktrace: {exception.StackTrace}", TextSize).Color = HouseStyle.Quiet;
        // The lambda captures this call's exception, so a click reports the one in this box and
        // not the outermost.
        trace.Add<Button>().Clicked += () => OnExceptionClicked.Dispatch(this, new(exception));
    }
}
