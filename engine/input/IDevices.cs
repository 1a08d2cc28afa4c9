namespace Engine;

/// <summary>Keyboard, mouse and touch screen. Without a window there are none.</summary>
public interface IDevices
{
    /// <summary>Reports what has happened since the last call, in its order. Called once a step.</summary>
    void Report(InputFeed feed);

    /// <summary>Hides the cursor and holds it in the window, or lets it go.</summary>
    void CaptureCursor(bool captured);

    /// <summary>The text that other programs can paste, or have copied.</summary>
    string Clipboard { get; set; }
}
