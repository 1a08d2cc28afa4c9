using System.Numerics;

namespace Engine;

/// <summary>What the pointers of a world do on its canvases.</summary>
public sealed class Pointers
{
    const float DragThreshold = 8;

    /// <summary>The farthest that a finger comes down from where it was, if it taps twice.</summary>
    const float DoubleClickReach = 24;

    /// <summary>The longest time from a click that counts to the second click of the same double click.</summary>
    public const double DoubleClickSeconds = 0.4;

    /// <summary>The steps after which a second click can still come that was made during a long frame.</summary>
    const int DoubleClickSteps = 4;

    readonly World _world;
    readonly Pointer _mouse = new(Pointer.Mouse);
    readonly List<Pointer> _fingers = [];

    /// <summary>Carries the direction of an arrow key as its delta.</summary>
    readonly Pointer _keys = new(Pointer.Mouse);
    Control? _selectedControl;
    SceneObject? _selectedListener;
    SceneObject? _clicked;
    double _clickTime;
    long _clickStep;
    Vector2 _clickPosition;
    int _changesSeen;
    Vector2 _hoverSeen;

    internal Pointers(World world) => _world = world;

    /// <summary>
    /// The control that was pressed last, or null. Pressing anything else deselects it, and so does removing it from the screen.
    /// </summary>
    public Control? Selected
    {
        get => _selectedControl;
        set => Select(value, value?.Object, _mouse);
    }

    /// <summary>True while the handlers of a change of selection run.</summary>
    public bool IsSelecting { get; private set; }

    /// <summary>The control that the mouse is over, or null.</summary>
    internal Control? Hovered { get; private set; }

    /// <summary>The topmost element that catches a pointer at a pixel, or null.</summary>
    public Drawable? Find(Vector2 pixel) => _world.CanvasPicture.Find(pixel);

    internal void Step()
    {
        var input = _world.Input;
        if (input.IsAnyPressed && _world.CanvasPicture.FindPressedByKey() is { } button)
            _world.Guard(button, static found => ((Button)found).Click());
        if (input.CursorCaptured || input.IsMouseLost || input.IsMouseFinger)
            Cancel(_mouse);
        else
            Move(_mouse, input.MousePosition);
        Hover(input);
        if (input.IsPressed(Key.MouseLeft) && !input.CursorCaptured && !input.IsMouseFinger)
            Press(_mouse);
        else if (input.IsReleased(Key.MouseLeft))
            Release(_mouse);

        for (var i = 0; i < input.Touches.Count; i++)
            Follow(input.Touches[i]);
        if (_selectedListener is not null)
            SendKeys(input);
    }

    /// <summary>If an object has left the screen, the rest of a press on it reaches nobody, even if the object comes back at once.</summary>
    internal void Forget(SceneObject target)
    {
        if (target.IsActiveInScene)
            return;
        Drop(ref _selectedListener, target);
        Drop(ref _clicked, target);
        Forget(_mouse, target);
        foreach (var finger in _fingers)
            Forget(finger, target);

        static void Forget(Pointer pointer, SceneObject target)
        {
            Drop(ref pointer.DownTarget, target);
            Drop(ref pointer.DragPossibleTarget, target);
            Drop(ref pointer.DragTarget, target);
            Drop(ref pointer.UpTarget, target);
            Drop(ref pointer.ClickTarget, target);
            Drop(ref pointer.EnterTarget, target);
        }

        static void Drop(ref SceneObject? held, SceneObject target) => held = held == target ? null : held;
    }

    void Follow(Touch touch)
    {
        var pointer = FingerOf(touch.FingerId);
        Move(pointer, touch.Position);
        if (touch.Phase is TouchPhase.Began or TouchPhase.Moved)
            Enter(pointer, Find(pointer.Position)?.Object);
        switch (touch.Phase)
        {
            case TouchPhase.Began:
                Press(pointer);
                break;
            case TouchPhase.Ended:
                Release(pointer);
                Enter(pointer, null);
                break;
            case TouchPhase.Canceled:
                Cancel(pointer);
                Enter(pointer, null);
                break;
        }
    }

    Pointer FingerOf(int id)
    {
        foreach (var finger in _fingers)
            if (finger.Id == id)
                return finger;
        _fingers.Add(new Pointer(id));
        return _fingers[^1];
    }

    void Hover(InputState input)
    {
        var changes = _world.CanvasPicture.Changes;
        var pixel = input.CursorCaptured || input.IsMouseFinger ? new Vector2(-1) : input.MousePosition;
        if (pixel == _hoverSeen && changes == _changesSeen)
            return;
        _hoverSeen = pixel;
        _changesSeen = changes;
        var hit = pixel.X < 0 ? null : Find(pixel)?.Object;
        Hovered = hit?.GetAbove<Control>();
        Enter(_mouse, hit);
    }

    void Enter(Pointer pointer, SceneObject? element)
    {
        var left = pointer.EnterTarget;
        pointer.EnterTarget = Listener(element, PointerKinds.Hovering);
        if (left == pointer.EnterTarget)
            return;
        Notify(left, PointerKinds.Exited, pointer);
        Notify(pointer.EnterTarget, PointerKinds.Entered, pointer);
    }

    void Select(Control? control, SceneObject? element, Pointer pointer)
    {
        var controlBefore = _selectedControl;
        var listenerBefore = _selectedListener;
        var listener = Listener(element, PointerKinds.Selection);
        var wasSelecting = IsSelecting;
        _selectedControl = control;
        _selectedListener = listener;
        IsSelecting = true;
        if (controlBefore is not null && controlBefore != control)
            _world.Guard(controlBefore, static before => ((Control)before).Deselected());
        if (listenerBefore != listener)
        {
            Notify(listenerBefore, PointerKinds.Deselected, pointer);
            // A handler may have selected something else.
            if (_selectedListener == listener)
                Notify(listener, PointerKinds.Selected, pointer);
        }
        IsSelecting = wasSelecting;
    }

    void SendKeys(InputState input)
    {
        foreach (var stroke in input.Strokes)
        {
            _keys.Delta = stroke.Key switch
            {
                Key.Left => new(-1, 0),
                Key.Right => new(1, 0),
                Key.Down => new(0, -1),
                Key.Up => new(0, 1),
                _ => Vector2.Zero,
            };
            if (_keys.Delta != Vector2.Zero)
                Notify(_selectedListener, PointerKinds.Navigated, _keys);
        }
        if (input.IsPressed(Key.Escape))
            Notify(_selectedListener, PointerKinds.Canceled, _keys);
    }

    void Press(Pointer pointer)
    {
        pointer.PressPosition = pointer.Position;
        pointer.Delta = Vector2.Zero;
        pointer.IsDown = true;
        pointer.IsDragging = false;
        pointer.Hit = Find(pointer.Position);
        pointer.IsStray = IsStray(pointer);

        // All targets are found first, because a handler may close the screen and expose others behind it.
        var hit = pointer.Hit?.Object;
        pointer.DownTarget = Listener(hit, PointerKinds.Down);
        pointer.DragPossibleTarget = Listener(hit, PointerKinds.DragPossible);
        pointer.UpTarget = Listener(hit, PointerKinds.Up);
        pointer.ClickTarget = pointer.IsStray ? null : Listener(hit, PointerKinds.Clicked);
        pointer.DragTarget = Listener(hit, PointerKinds.Drags);
        if (!pointer.IsStray)
            Select(hit?.GetAbove<Control>() is { IsUsable: true, IsRunning: true } control ? control : null, hit, pointer);

        Notify(pointer.DownTarget, PointerKinds.Down, pointer);
        Notify(pointer.DragPossibleTarget, PointerKinds.DragPossible, pointer);
    }

    /// <summary>Whoever clicks twice means what he saw at the first click, not what has come to lie there since.</summary>
    bool IsStray(Pointer pointer) =>
        (_world.GameTime < _clickTime + DoubleClickSeconds || _world.FrameCount <= _clickStep + DoubleClickSteps)
        && IsNear(pointer.Position, _clickPosition, DoubleClickReach)
        && !IsClickedBefore(pointer.Hit)
        && !IsClickedBefore(Find(_clickPosition));

    /// <summary>False for everything once what was clicked has left the screen.</summary>
    bool IsClickedBefore(Drawable? hit) => _clicked is not null && Listener(hit?.Object, PointerKinds.Clicked) == _clicked;

    bool IsNear(Vector2 a, Vector2 b, float units) => Vector2.Distance(a, b) <= units * Canvas.ScaleIn(_world.Host.Screen.Size);

    void Move(Pointer pointer, Vector2 position)
    {
        if (pointer.Position == position)
            return;
        if (!pointer.IsDown)
        {
            pointer.Position = position;
            return;
        }
        if (!pointer.IsDragging)
        {
            pointer.Position = position;
            if (pointer.DragTarget is null || IsNear(position, pointer.PressPosition, DragThreshold))
                return;
            pointer.IsDragging = true;
            pointer.Delta = position - pointer.PressPosition;
            if (pointer.UpTarget != pointer.DragTarget)
            {
                Notify(pointer.UpTarget, PointerKinds.Up, pointer);
                pointer.UpTarget = null;
            }
            if (pointer.ClickTarget != pointer.DragTarget)
                pointer.ClickTarget = null;
            Notify(pointer.DragTarget, PointerKinds.DragBegan, pointer);
        }
        else
        {
            pointer.Delta = position - pointer.Position;
            pointer.Position = position;
        }
        Notify(pointer.DragTarget, PointerKinds.Dragged, pointer);
    }

    void Release(Pointer pointer)
    {
        if (!pointer.IsDown)
            return;
        pointer.Delta = Vector2.Zero;
        // A button that shrinks while it is pressed would slip away from a pointer at its edge.
        var held = !pointer.IsDragging && IsNear(pointer.Position, pointer.PressPosition, DragThreshold) ? pointer.Hit : null;
        var hit = _world.CanvasPicture.Find(pointer.Position, held)?.Object;
        var under = Listener(hit, PointerKinds.Clicked);
        var dropTarget = pointer.IsDragging ? Listener(hit, PointerKinds.Dropped) : null;
        Notify(pointer.UpTarget, PointerKinds.Up, pointer);
        if (pointer.ClickTarget == under && under is not null)
        {
            (_clicked, _clickTime, _clickStep, _clickPosition) = (under, _world.GameTime, _world.FrameCount, pointer.Position);
            Notify(pointer.ClickTarget, PointerKinds.Clicked, pointer);
        }
        Notify(dropTarget, PointerKinds.Dropped, pointer);
        End(pointer);
    }

    /// <summary>Ends a press without a click.</summary>
    void Cancel(Pointer pointer)
    {
        if (!pointer.IsDown)
            return;
        pointer.Delta = Vector2.Zero;
        Notify(pointer.UpTarget, PointerKinds.Up, pointer);
        End(pointer);
    }

    void End(Pointer pointer)
    {
        if (pointer.IsDragging)
            Notify(pointer.DragTarget, PointerKinds.DragEnded, pointer);
        pointer.IsDown = pointer.IsDragging = false;
        pointer.UpTarget = pointer.ClickTarget = pointer.DragTarget = null;
        pointer.Hit = null;
    }

    /// <summary>The first object from an element upwards on which something listens to some of these events.</summary>
    static SceneObject? Listener(SceneObject? from, PointerKinds kinds)
    {
        for (var at = from?.Transform; at is not null; at = at.Parent)
        {
            var components = at.Object.Components;
            for (var i = 0; i < components.Count; i++)
                if (components[i] is { IsRunning: true } and IPointerListener listener && (listener.Wanted & kinds) != 0)
                    return at.Object;
        }
        return null;
    }

    void Notify(SceneObject? target, PointerKinds kind, Pointer pointer)
    {
        for (var i = 0; target.Exists() && target.IsActiveInScene && i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (component is not IPointerListener listener || !component.IsRunning || (listener.Wanted & kind) == 0)
                continue;
            try
            {
                listener.Hear(kind, pointer);
            }
            catch (Exception error)
            {
                _world.Report(error, component);
            }
        }
    }
}
