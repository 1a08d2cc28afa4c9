using System.Numerics;

namespace Engine;

/// <summary>The input snapshot of the current step. It stays the same until the next one is read.</summary>
public sealed class InputState
{
    internal static readonly int KeyCount = Enum.GetValues<Key>().Length;

    readonly World _world;
    readonly Fingers _fingers = new();
    readonly bool[] _held = new bool[KeyCount];
    readonly bool[] _changed = new bool[KeyCount];
    Vector2 _look;
    int? _mouseFinger;

    internal InputState(World world) => _world = world;

    /// <summary>Takes reports by hand, as from a device: they show in the next step.</summary>
    public InputFeed Feed { get; } = new();

    /// <summary>The pixel that the mouse is at, from the lower left; outside the window until it is known.</summary>
    public Vector2 MousePosition { get; private set; } = new(-1);

    /// <summary>The wheel notches of this step; scrolling away from the user is positive.</summary>
    public float Wheel { get; private set; }

    /// <summary>Each finger once, in the order in which they came down. The mouse is never among them.</summary>
    public IReadOnlyList<Touch> Touches => _fingers.Touches;

    /// <summary>True from the first step in which a finger touched the screen.</summary>
    public bool HasBeenTouched { get; private set; }

    /// <summary>
    /// True to let one finger at a time also set <see cref="MousePosition"/> and hold the left mouse button. Elements still hear it
    /// only once, as a finger.
    /// </summary>
    public bool TouchActsAsMouse { get; set; }

    /// <summary>True to hide the cursor and hold it in the window. The mouse then works no elements.</summary>
    public bool CursorCaptured
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Feed.ForgetMouse();
            _world.Host.Devices?.CaptureCursor(value);
        }
    }

    /// <summary>The time since somebody last pressed a key or button, moved the mouse or put a finger down; 0 in the step in which he did.</summary>
    public float SecondsSinceUse { get; private set; }

    /// <summary>True while a key or mouse button is down, at least for one step.</summary>
    public bool IsHeld(Key key) => _held[(int)key];

    /// <summary>True in the step in which it came down.</summary>
    public bool IsPressed(Key key) => _held[(int)key] && _changed[(int)key];

    /// <summary>True in the steps in which any key or mouse button came down.</summary>
    internal bool IsAnyPressed { get; private set; }

    /// <summary>True in the step in which it went up.</summary>
    public bool IsReleased(Key key) => !_held[(int)key] && _changed[(int)key];

    /// <summary>
    /// Movement of the mouse in this step: "Horizontal" as a fraction of the window's width, right positive, "Vertical" of its
    /// height, up positive.
    /// </summary>
    public float GetAxis(string name) =>
        name switch
        {
            "Horizontal" => _look.X,
            "Vertical" => _look.Y,
            _ => throw new ArgumentException($"There is no axis \"{name}\", only \"Horizontal\" and \"Vertical\".", nameof(name)),
        };

    /// <summary>What has been typed in this step, in its order: characters, and keys that came down or repeated themselves.</summary>
    internal List<InputFeed.Stroke> Strokes { get; } = [];

    /// <summary>True if the mouse was taken away while its button was held: that is no click.</summary>
    internal bool IsMouseLost { get; private set; }

    /// <summary>True if a finger stands in for the mouse in this step.</summary>
    internal bool IsMouseFinger { get; private set; }

    internal void Step()
    {
        _world.Host.Devices?.Report(Feed);

        // A key changes once a step: one that was only tapped is still seen as held.
        Array.Clear(_changed);
        IsMouseLost = false;
        IsAnyPressed = false;
        var rest = 0;
        for (var i = 0; i < Feed.Changes.Count; i++)
        {
            var change = Feed.Changes[i];
            if (_changed[(int)change.Key])
            {
                Feed.Changes[rest++] = change;
                continue;
            }
            _changed[(int)change.Key] = true;
            _held[(int)change.Key] = change.IsDown;
            IsMouseLost |= change is { Key: Key.MouseLeft, IsLost: true };
            IsAnyPressed |= change.IsDown;
        }
        Feed.Changes.RemoveRange(rest, Feed.Changes.Count - rest);

        Strokes.Clear();
        Strokes.AddRange(Feed.Strokes);
        Feed.Strokes.Clear();
        MousePosition = Feed.MousePosition;
        var window = _world.Host.Screen.Size;
        _look = window is { X: >= 1, Y: >= 1 } ? Feed.MouseMovement / window : Vector2.Zero;
        Wheel = Feed.Wheel;
        Feed.MouseMovement = Vector2.Zero;
        Feed.Wheel = 0;
        _fingers.Step(Feed.Fingers);
        HasBeenTouched |= Touches.Count > 0;
        var isUsed = IsAnyPressed || _look != Vector2.Zero || _fingers.Touches.Exists(static touch => touch.Phase == TouchPhase.Began);
        SecondsSinceUse = isUsed ? 0 : SecondsSinceUse + _world.FrameTime;
        FollowMouseFinger();
    }

    void FollowMouseFinger()
    {
        IsMouseFinger = false;
        foreach (var touch in _fingers.Touches)
        {
            if (TouchActsAsMouse && touch.Phase == TouchPhase.Began)
                _mouseFinger ??= touch.FingerId;
            if (touch.FingerId != _mouseFinger)
                continue;
            var isDown = touch.Phase is not (TouchPhase.Ended or TouchPhase.Canceled);
            IsMouseFinger = true;
            MousePosition = touch.Position;
            _changed[(int)Key.MouseLeft] = _held[(int)Key.MouseLeft] != isDown;
            _held[(int)Key.MouseLeft] = isDown;
            if (!isDown)
                _mouseFinger = null;
            return;
        }
    }
}
