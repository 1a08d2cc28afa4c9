using System.Numerics;

namespace Engine;

/// <summary>The mouse or a finger, as an event finds it. Valid during the event only.</summary>
public sealed class Pointer
{
    /// <summary>The number of the mouse, which is no finger's.</summary>
    public const int Mouse = -1;

    internal Pointer(int id) => Id = id;

    /// <summary>The finger's number, or <see cref="Mouse"/>.</summary>
    public int Id { get; }

    /// <summary>The pixel it is at, from the lower left.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Pixels moved since the last event, right and up positive. The first drag holds all movement since the press.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The pixel where it was pressed.</summary>
    public Vector2 PressPosition { get; internal set; }
}

/// <summary>
/// Hears pointers on an element and on all below it. Can be added to any element at any time. Each kind of event goes to the
/// topmost element that catches the pointer or, if that does not listen to it, to the first above it in the hierarchy that does.
/// </summary>
public sealed class PointerEvents : Component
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
}

/// <summary>What the pointers of a world do on its canvases.</summary>
public sealed class Pointers
{
    internal Pointers()
    {
    }

    /// <summary>The control that was pressed last, unless something else has been pressed since or it can't be seen any more; or null.</summary>
    public Control? Selected { get; set; }

    /// <summary>The topmost element that catches a pointer at a pixel, or null.</summary>
    public Drawable? Find(Vector2 pixel) => throw new NotImplementedException();
}
