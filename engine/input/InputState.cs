using System.Numerics;

namespace Engine;

/// <summary>What the player's hands do in this step. Stays the same from the frame callbacks to the next step.</summary>
public sealed class InputState
{
    internal InputState()
    {
    }

    /// <summary>Takes reports by hand, as from a device: they show in the next step.</summary>
    public InputFeed Feed => throw new NotImplementedException();

    /// <summary>True while a key or mouse button is down.</summary>
    public bool IsHeld(Key key) => throw new NotImplementedException();

    /// <summary>True in the step in which it came down.</summary>
    public bool IsPressed(Key key) => throw new NotImplementedException();

    /// <summary>True in the step in which it went up.</summary>
    public bool IsReleased(Key key) => throw new NotImplementedException();

    /// <summary>
    /// Movement of the mouse in this step: "Horizontal" as a fraction of the window's width, right positive, "Vertical" of its
    /// height, up positive.
    /// </summary>
    public float GetAxis(string name) => throw new NotImplementedException();

    /// <summary>The pixel that the mouse is at, from the lower left.</summary>
    public Vector2 MousePosition => throw new NotImplementedException();

    /// <summary>Notches that the wheel has turned in this step, away from the hand positive.</summary>
    public float Wheel => throw new NotImplementedException();

    /// <summary>Each finger once, in the order in which they came down. The mouse is never among them.</summary>
    public IReadOnlyList<Touch> Touches => throw new NotImplementedException();

    /// <summary>True to hide the cursor and hold it in the window. The mouse then works no elements.</summary>
    public bool CursorCaptured { get; set; }
}

public sealed partial class World
{
    /// <summary>Keys, mouse and fingers.</summary>
    public InputState Input => field ??= new();
}

public sealed partial class Host
{
    /// <summary>Keyboard, mouse and touch screen, if there are any.</summary>
    public IDevices? Devices { get; init; }
}
