using System.Numerics;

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

/// <summary>Takes in what devices and tests report. Pixels count from the lower left.</summary>
public sealed class InputFeed
{
    internal InputFeed()
    {
    }

    /// <summary>A key or mouse button is up or down now. Saying it again changes nothing.</summary>
    public void Set(Key key, bool isDown) => throw new NotImplementedException();

    /// <summary>A key that is held repeats itself, as keys do while typing.</summary>
    public void Repeat(Key key) => throw new NotImplementedException();

    /// <summary>A character has been typed.</summary>
    public void Type(char character) => throw new NotImplementedException();

    /// <summary>The mouse is at a pixel now.</summary>
    public void MoveMouse(Vector2 position) => throw new NotImplementedException();

    /// <summary>The mouse has moved by some pixels; a captured one has no place but moves on.</summary>
    public void TurnMouse(Vector2 movement) => throw new NotImplementedException();

    /// <summary>The wheel has turned by some notches, away from the hand positive.</summary>
    public void TurnWheel(float notches) => throw new NotImplementedException();

    /// <summary>A finger has come down, moved, gone up or been taken away.</summary>
    public void Touch(int fingerId, TouchPhase phase, Vector2 position) => throw new NotImplementedException();

    /// <summary>The window has lost the keyboard: all that is held is released.</summary>
    public void LoseFocus() => throw new NotImplementedException();
}
