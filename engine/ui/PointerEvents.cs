using System.Numerics;

namespace Engine;

/// <summary>The mouse or a finger during an event. It is valid only for that event.</summary>
public sealed class Pointer
{
    /// <summary>The number of the mouse, which is no finger's.</summary>
    public const int Mouse = int.MinValue;

    internal Pointer(int id) => Id = id;

    /// <summary>The finger's number, or <see cref="Mouse"/>.</summary>
    public int Id { get; }

    /// <summary>The pixel it is at, from the lower left.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Pixels moved since the last event, right and up positive. A drag begins with all movement since the press.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The pixel where it was pressed.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The element that this press has hit.</summary>
    internal Drawable? Hit;

    // The targets of this press. Each is dropped when it leaves the screen.
    internal SceneObject? DownTarget,
        DragPossibleTarget,
        DragTarget,
        UpTarget,
        ClickTarget;

    /// <summary>The listener that it has entered and not yet left.</summary>
    internal SceneObject? EnterTarget;
    internal bool IsDown,
        IsDragging;

    /// <summary>True for a press that was meant for something else and works no control.</summary>
    internal bool IsStray;
}

[Flags]
enum PointerKinds
{
    None = 0,
    Down = 1,
    DragPossible = 2,
    DragBegan = 4,
    Dragged = 8,
    DragEnded = 16,
    Up = 32,
    Clicked = 64,
    Entered = 128,
    Exited = 256,
    Dropped = 512,
    Selected = 1024,
    Deselected = 2048,
    Navigated = 4096,
    Canceled = 8192,
    Drags = DragBegan | Dragged | DragEnded,
    Hovering = Entered | Exited,
    Selection = Selected | Deselected | Navigated | Canceled,
}

/// <summary>A component that pointers can reach.</summary>
interface IPointerListener
{
    /// <summary>The events that it handles now. The others bubble up to its ancestors.</summary>
    PointerKinds Wanted { get; }

    void Hear(PointerKinds kind, Pointer pointer);
}

/// <summary>
/// Hears pointers on an element and on all below it. Can be added to any element at any time. Each kind of event goes to the
/// topmost element that catches the pointer or, if that does not listen to it, to the first above it in the hierarchy that does.
/// </summary>
public sealed class PointerEvents : Component, IPointerListener
{
    /// <summary>Pressed.</summary>
    public event Action<Pointer>? Down;

    /// <summary>Pressed, so that a drag may follow.</summary>
    public event Action<Pointer>? DragPossible;

    /// <summary>Moved by more than 8 units since the press.</summary>
    public event Action<Pointer>? DragBegan;

    /// <summary>Moved on during a drag.</summary>
    public event Action<Pointer>? Dragged;

    /// <summary>Released after a drag; comes after <see cref="Up"/> and <see cref="Clicked"/>.</summary>
    public event Action<Pointer>? DragEnded;

    /// <summary>Released, wherever it is now, or lost to a drag that somebody else took.</summary>
    public event Action<Pointer>? Up;

    /// <summary>Pressed and released on this listener, unless somebody else took a drag.</summary>
    public event Action<Pointer>? Clicked;

    /// <summary>The mouse has come over it, or a finger has come down on it or slid onto it.</summary>
    public event Action<Pointer>? Entered;

    /// <summary>The pointer that entered it has left it or been lifted.</summary>
    public event Action<Pointer>? Exited;

    /// <summary>A drag, its own or another listener's, was released over it; comes just before <see cref="DragEnded"/>.</summary>
    public event Action<Pointer>? Dropped;

    /// <summary>Pressed while it was not selected; comes before <see cref="Down"/>.</summary>
    public event Action<Pointer>? Selected;

    /// <summary>It was selected, and something else has been pressed or selected.</summary>
    public event Action<Pointer>? Deselected;

    /// <summary>An arrow key was pressed or repeated while it is selected. The direction is a unit vector, right and up positive.</summary>
    public event Action<Vector2>? Navigated;

    /// <summary>Escape was pressed while it is selected.</summary>
    public event Action? Canceled;

    PointerKinds IPointerListener.Wanted =>
        (Down is null ? 0 : PointerKinds.Down)
        | (DragPossible is null ? 0 : PointerKinds.DragPossible)
        | (DragBegan is null ? 0 : PointerKinds.DragBegan)
        | (Dragged is null ? 0 : PointerKinds.Dragged)
        | (DragEnded is null ? 0 : PointerKinds.DragEnded)
        | (Up is null ? 0 : PointerKinds.Up)
        | (Clicked is null ? 0 : PointerKinds.Clicked)
        | (Entered is null ? 0 : PointerKinds.Entered)
        | (Exited is null ? 0 : PointerKinds.Exited)
        | (Dropped is null ? 0 : PointerKinds.Dropped)
        | (Selected is null ? 0 : PointerKinds.Selected)
        | (Deselected is null ? 0 : PointerKinds.Deselected)
        | (Navigated is null ? 0 : PointerKinds.Navigated)
        | (Canceled is null ? 0 : PointerKinds.Canceled);

    void IPointerListener.Hear(PointerKinds kind, Pointer pointer)
    {
        var heard = kind switch
        {
            PointerKinds.Down => Down,
            PointerKinds.DragPossible => DragPossible,
            PointerKinds.DragBegan => DragBegan,
            PointerKinds.Dragged => Dragged,
            PointerKinds.DragEnded => DragEnded,
            PointerKinds.Up => Up,
            PointerKinds.Clicked => Clicked,
            PointerKinds.Entered => Entered,
            PointerKinds.Exited => Exited,
            PointerKinds.Dropped => Dropped,
            PointerKinds.Selected => Selected,
            PointerKinds.Deselected => Deselected,
            _ => null,
        };
        heard?.Invoke(pointer);
        if (kind == PointerKinds.Navigated)
            Navigated?.Invoke(pointer.Delta);
        else if (kind == PointerKinds.Canceled)
            Canceled?.Invoke();
    }

    /// <inheritdoc/>
    protected internal override void Disabled() => World.Pointers.Forget(Object);
}
