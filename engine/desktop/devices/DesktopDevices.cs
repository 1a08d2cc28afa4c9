using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Keyboard, mouse and touch screen of the open window, and the clipboard. Create it after the window.</summary>
public sealed class DesktopDevices : IDevices
{
    static readonly (KeyboardKey Theirs, Key Ours)[] _keys =
    [
        .. Enum.GetValues<Key>().Select(key => (Find(key), key)).Where(pair => pair.Item1 != KeyboardKey.Null),
    ];
    static readonly (MouseButton Theirs, Key Ours)[] _buttons =
    [
        (MouseButton.Left, Key.MouseLeft),
        (MouseButton.Right, Key.MouseRight),
        (MouseButton.Middle, Key.MouseMiddle),
    ];

    readonly bool[] _isDown = new bool[Enum.GetValues<Key>().Length];
    Vector2? _mouse;
    readonly SystemInput? _system = SystemInput.Open();
    readonly int[] _reportsSinceDown = new int[3];
    int _heardOf;
    int _reportsToSettle;
    int _reportsWithoutClicks;
    int _movementsToDrop;
    int _reportedPoll;
    bool _hadFocus;
    bool _wasMouseOver;
    bool _wasFullScreen;
    bool _isCaptured;
    Vector2? _outdatedMouse;

    /// <inheritdoc/>
    public string Clipboard
    {
        // Null if something else than text was copied.
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    /// <inheritdoc/>
    public void CaptureCursor(bool captured)
    {
        _isCaptured = captured;
        _reportsToSettle = 0;
        _reportsWithoutClicks = 0;
        _outdatedMouse = null;
        if (captured)
        {
            Raylib.DisableCursor();
        }
        else if (_hadFocus)
        {
            Raylib.EnableCursor();
            _reportsToSettle = 3;
        }
        else
        {
            // The player is using another window, so the mouse stays where he has it. The click with which he returns is not meant for what
            // has appeared under it meanwhile.
            Raylib.ShowCursor();
            _reportsWithoutClicks = 3;
            _outdatedMouse = Raylib.GetMousePosition();
        }
    }

    /// <inheritdoc/>
    public void Report(InputFeed feed)
    {
        if (_reportedPoll == Window.Polls)
            return;
        _reportedPoll = Window.Polls;
        // The window library may miss that a window which is minimised by a key loses the focus.
        var hasFocus = Raylib.IsWindowFocused() && !Raylib.IsWindowMinimized();
        if (_hadFocus && !hasFocus)
        {
            feed.LoseFocus();
            Array.Clear(_isDown);
            // The click on another window was heard too.
            _heardOf = 0;
            _movementsToDrop = 3;
        }
        _hadFocus = hasFocus;
        var presses = _system?.Read(feed, Raylib.GetScreenHeight()) ?? 0;
        // A click on the title bar may enlarge the window, so that it lies under the mouse a moment later.
        if (!_wasMouseOver)
            presses = 0;
        _wasMouseOver = Raylib.IsCursorOnScreen();
        if (!hasFocus)
            return;
        ReportKeys(feed);
        ReportMouse(feed, presses);
    }

    /// <summary>Reports only changes, because others, such as tests, may hold keys too.</summary>
    void Set(InputFeed feed, Key key, bool isDown)
    {
        if (_isDown[(int)key] != isDown)
            feed.Set(key, isDown);
        _isDown[(int)key] = isDown;
    }

    void ReportKeys(InputFeed feed)
    {
        while (Raylib.GetCharPressed() is var character and > 0)
            foreach (var half in char.ConvertFromUtf32(character))
                feed.Type(half);
        // Catches keys that were pressed and released within one frame.
        while (Raylib.GetKeyPressed() is var pressed and > 0)
            foreach (var (theirs, ours) in _keys)
                if ((int)theirs == pressed)
                    Set(feed, ours, true);
        foreach (var (theirs, ours) in _keys)
        {
            Set(feed, ours, Raylib.IsKeyDown(theirs));
            if (Raylib.IsKeyPressedRepeat(theirs))
                feed.Repeat(ours);
        }
    }

    void ReportMouse(InputFeed feed, int presses)
    {
        var isHeld = false;
        for (var i = 0; i < _buttons.Length; i++)
        {
            var isDown = Raylib.IsMouseButtonDown(_buttons[i].Theirs);
            isHeld |= isDown;
            _reportsSinceDown[i] = isDown ? 0 : _reportsSinceDown[i] + 1;
            if (_reportsWithoutClicks > 0)
                continue;
            // The window may see a press slightly earlier or later; only one that it never sees is reported as a quick click.
            if ((_heardOf & 1 << i) != 0 && _reportsSinceDown[i] > 2 && Raylib.IsCursorOnScreen())
                Set(feed, _buttons[i].Ours, true);
            Set(feed, _buttons[i].Ours, isDown);
        }
        _heardOf = presses;
        if (_reportsWithoutClicks > 0 && !isHeld)
            _reportsWithoutClicks--;
        feed.TurnWheel(Raylib.GetMouseWheelMove());
        if (_isCaptured)
        {
            var movement = Raylib.GetMouseDelta();
            // When the focus returns or the window gets another size, the window library reports jumps between the captured cursor's position
            // and the real one's.
            var isFullScreen = Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
            if (isFullScreen != _wasFullScreen || Raylib.IsWindowResized())
                _movementsToDrop = 3;
            _wasFullScreen = isFullScreen;
            if (movement != Vector2.Zero && _movementsToDrop > 0)
                _movementsToDrop--;
            else
                feed.TurnMouse(movement * new Vector2(1, -1));
            return;
        }
        // A released cursor is centred, but the window still gets its old position a little later.
        if (_reportsToSettle > 0)
        {
            _reportsToSettle--;
            Raylib.SetMousePosition(Raylib.GetScreenWidth() / 2, Raylib.GetScreenHeight() / 2);
        }
        // If the cursor was freed while another window was used, the window library doesn't know where it is until it moves.
        if (_outdatedMouse != Raylib.GetMousePosition())
            _outdatedMouse = null;
        // While a button is held, the mouse is tracked outside the window too.
        Vector2? mouse =
            _outdatedMouse is null && (isHeld || Raylib.IsCursorOnScreen())
                ? new Vector2(Raylib.GetMouseX(), Raylib.GetScreenHeight() - 1 - Raylib.GetMouseY())
                : null;
        if (mouse == _mouse)
            return;
        _mouse = mouse;
        if (mouse is { } place)
            feed.MoveMouse(place);
        else
            feed.LoseMouse();
    }

    static KeyboardKey Find(Key key) =>
        key switch
        {
            >= Key.A and <= Key.Z => KeyboardKey.A + (key - Key.A),
            >= Key.Digit0 and <= Key.Digit9 => KeyboardKey.Zero + (key - Key.Digit0),
            >= Key.F1 and <= Key.F12 => KeyboardKey.F1 + (key - Key.F1),
            >= Key.Keypad0 and <= Key.Keypad9 => KeyboardKey.Kp0 + (key - Key.Keypad0),
            Key.KeypadAdd => KeyboardKey.KpAdd,
            Key.KeypadSubtract => KeyboardKey.KpSubtract,
            Key.KeypadMultiply => KeyboardKey.KpMultiply,
            Key.KeypadDivide => KeyboardKey.KpDivide,
            Key.KeypadDecimal => KeyboardKey.KpDecimal,
            Key.KeypadEnter => KeyboardKey.KpEnter,
            Key.LeftCommand => KeyboardKey.LeftSuper,
            Key.RightCommand => KeyboardKey.RightSuper,
            // All others have the same names.
            _ => Enum.TryParse<KeyboardKey>(key.ToString(), out var same) ? same : KeyboardKey.Null,
        };
}
