/*
 * Mirrors the world's console into a fixed number of text rows. Receive only queues a message when
 * the console raises one; Frame later empties the queue, trims the list to the number of rows and
 * writes the labels. Add has to build the rows, because a panel without any keeps no lines.
 */
using System.Collections.Concurrent;

namespace Game.DevTools;

/// <summary>Shows the newest messages of the world's console, for scenes whose components report there.</summary>
sealed class LogPanel : Component
{
    const float LineHeight = 22;

    readonly ConcurrentQueue<string> _arrived = new();
    readonly List<string> _lines = [];
    readonly List<Label> _rows = [];

    /// <summary>The messages on the panel, oldest first.</summary>
    public IReadOnlyList<string> Lines => _lines;

    public static LogPanel Add(SceneObject under, float x, float y, float width, float height)
    {
        var panel = Widgets.AddPanel(under, "Log", x, y, width, height);
        var log = panel.Add<LogPanel>();
        // Rows start below the title and end 8 units above the bottom edge: a height of 200 gives
        // six, at 40, 62, 84, 106, 128 and 150.
        for (var top = 40f; top + LineHeight < height - 8; top += LineHeight)
        {
            var row = Widgets.AddText(panel, "", 14, top, width - 28, LineHeight, 16);
            row.Markup = Markup.None;
            row.Shrinks = true;
            log._rows.Add(row);
        }
        return log;
    }

    public bool Has(string start) => _lines.Exists(line => line.StartsWith(start, StringComparison.Ordinal));

    protected override void Woken() => World.Host.Console.Written += Receive;

    protected override void Destroyed() => World.Host.Console.Written -= Receive;

    protected override void Frame()
    {
        while (_arrived.TryDequeue(out var message))
            _lines.Add(message.Split('\n')[0]);
        // Drops the oldest lines first, so that every index into _lines below has a row.
        _lines.RemoveRange(0, Math.Max(0, _lines.Count - _rows.Count));
        for (var i = 0; i < _lines.Count; i++)
            _rows[i].Text = _lines[i];
    }

    void Receive(MessageKind kind, string message) => _arrived.Enqueue(message);
}
