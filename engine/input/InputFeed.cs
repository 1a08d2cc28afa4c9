using System.Numerics;

namespace Engine;

/// <summary>Takes in what devices and tests report, for the next step. Pixels count from the lower left.</summary>
public sealed class InputFeed
{
    internal const int AllFingers = int.MinValue;

    readonly bool[] _isDown = new bool[InputState.KeyCount];
    Vector2? _mouse;

    internal InputFeed() { }

    internal readonly record struct Change(Key Key, bool IsDown, bool IsLost);

    /// <summary>A typed character, or a key press with its modifiers.</summary>
    internal readonly record struct Stroke(char Character, Key Key, bool HasShift, bool HasControl);

    internal readonly record struct Report(int FingerId, TouchPhase Phase, Vector2 Position);

    internal List<Change> Changes { get; } = [];

    internal List<Stroke> Strokes { get; } = [];

    internal List<Report> Fingers { get; } = [];

    internal Vector2 MousePosition { get; private set; } = new(-1);

    internal Vector2 MouseMovement { get; set; }

    internal float Wheel { get; set; }

    /// <summary>A key or mouse button is down or up now. Saying it again changes nothing.</summary>
    public void Set(Key key, bool isDown) => Set(key, isDown, isLost: false);

    void Set(Key key, bool isDown, bool isLost)
    {
        if (_isDown[(int)key] == isDown)
            return;
        _isDown[(int)key] = isDown;
        Changes.Add(new Change(key, isDown, isLost));
        if (isDown)
            Repeat(key);
    }

    /// <summary>A key that is held repeats itself, as keys do while typing.</summary>
    public void Repeat(Key key) =>
        Strokes.Add(
            new Stroke(
                '\0',
                key,
                IsDown(Key.LeftShift, Key.RightShift),
                IsDown(Key.LeftControl, Key.RightControl) || IsDown(Key.LeftCommand, Key.RightCommand)
            )
        );

    bool IsDown(Key left, Key right) => _isDown[(int)left] || _isDown[(int)right];

    /// <summary>A character has been typed.</summary>
    public void Type(char character) => Strokes.Add(new Stroke(character, Key.None, false, false));

    /// <summary>The mouse is at a pixel now.</summary>
    public void MoveMouse(Vector2 position)
    {
        if (_mouse is { } before)
            MouseMovement += position - before;
        _mouse = MousePosition = position;
    }

    /// <summary>Reports relative mouse movement, for a captured cursor.</summary>
    public void TurnMouse(Vector2 movement)
    {
        MouseMovement += movement;
        ForgetMouse();
    }

    /// <summary>The mouse has left the window.</summary>
    public void LoseMouse()
    {
        MousePosition = new Vector2(-1);
        ForgetMouse();
    }

    /// <summary>Reports wheel notches; scrolling away from the user is positive.</summary>
    public void TurnWheel(float notches) => Wheel += notches;

    /// <summary>A finger has come down, moved, gone up or been taken away.</summary>
    public void Touch(int fingerId, TouchPhase phase, Vector2 position) => Fingers.Add(new Report(fingerId, phase, position));

    /// <summary>The window has lost the keyboard: all that is held is released.</summary>
    public void LoseFocus()
    {
        for (var key = 0; key < _isDown.Length; key++)
            Set((Key)key, isDown: false, isLost: true);
        Fingers.Add(new Report(AllFingers, TouchPhase.Canceled, default));
        ForgetMouse();
    }

    /// <summary>Makes the next mouse position count as a jump, not as movement.</summary>
    internal void ForgetMouse() => _mouse = null;
}
