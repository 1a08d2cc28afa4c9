using System.Numerics;

namespace Engine;

/// <summary>A scroll view with dragging, inertia and wheel input. Add a <see cref="Mask"/> to clip its content.</summary>
public sealed class ScrollView : Component, IPointerListener
{
    const float UnitsPerNotch = 90;
    const float GlideLeftAfterSecond = 0.1f;
    const float SpringSeconds = 0.08f;
    const float SlowestGlide = 15;

    /// <summary>Units a second. On a faster list, what a finger comes down on is no longer what it aimed at.</summary>
    const float FastestGlideToClick = 250;

    Vector2 _speed;
    Vector2 _draggedInStep;
    bool _isDragged;

    /// <summary>What moves: a rectangle directly below this object's.</summary>
    public Rectangle? Content { get; set; }

    /// <summary>True if it moves from left to right.</summary>
    public bool IsHorizontal { get; set; }

    /// <summary>True if it moves from top to bottom.</summary>
    public bool IsVertical { get; set; } = true;

    /// <summary>What is seen: 0 is the start (left, top), 1 the end. Setting another place raises <see cref="Scrolled"/> and stops a glide.</summary>
    public Vector2 Position
    {
        get
        {
            World.LayoutQueue.Settle(this.Rectangle);
            return Seen;
        }
        set
        {
            World.LayoutQueue.Settle(this.Rectangle);
            _speed = Vector2.Zero;
            Shift(Vector2.Clamp(value, Vector2.Zero, Vector2.One) * Range - Hidden);
        }
    }

    /// <summary>After each change of the position, by a pointer, while gliding or from code.</summary>
    public event Action<Vector2>? Scrolled;

    // With nothing to scroll it takes no drags, so an unsteady finger still clicks.
    PointerKinds IPointerListener.Wanted =>
        _isDragged || Range * Axes != Vector2.Zero ? PointerKinds.Drags | PointerKinds.DragPossible : PointerKinds.None;

    Vector2 Axes => new(IsHorizontal ? 1 : 0, IsVertical ? 1 : 0);

    /// <summary>How much longer the content is than the window.</summary>
    Vector2 Range => Content is null ? Vector2.Zero : Vector2.Max(Vector2.Zero, Content.Size - this.Rectangle.Size);

    /// <summary>
    /// How much of the content lies beyond the left and the upper edge. Content that is smaller than the window counts as if it had the
    /// window's size.
    /// </summary>
    Vector2 Hidden
    {
        get
        {
            if (Content is null)
                return Vector2.Zero;
            var own = this.Rectangle.Area;
            var place = Content.LocalPosition;
            var pivot = Content.Pivot;
            var size = Vector2.Max(Content.Size, own.Size);
            return new Vector2(own.Min.X - place.X + pivot.X * size.X, place.Y + (1 - pivot.Y) * size.Y - own.Max.Y);
        }
    }

    /// <summary>How far the content has been pulled past its ends: negative at the start, positive at the end.</summary>
    Vector2 Beyond => (Hidden - Vector2.Clamp(Hidden, Vector2.Zero, Range)) * Axes;

    Vector2 Seen
    {
        get
        {
            var hidden = Hidden;
            var range = Range;
            return Vector2.Clamp(
                new Vector2(range.X > 0 ? hidden.X / range.X : 0, range.Y > 0 ? hidden.Y / range.Y : 0),
                Vector2.Zero,
                Vector2.One
            );
        }
    }

    /// <summary>Hides more at the left and the upper edge, on the axes that move.</summary>
    void Shift(Vector2 by)
    {
        by *= Axes;
        if (Content is null || by == Vector2.Zero)
            return;
        var before = Seen;
        Content.LocalPosition += new Vector3(-by.X, by.Y, 0);
        if (Seen is var after && after != before)
            Scrolled?.Invoke(after);
    }

    void IPointerListener.Hear(PointerKinds kind, Pointer pointer)
    {
        switch (kind)
        {
            case PointerKinds.DragPossible:
                if ((_speed * Axes).Length() > FastestGlideToClick)
                    pointer.ClickTarget = null;
                _speed = Vector2.Zero;
                break;
            case PointerKinds.DragBegan:
                _isDragged = true;
                _draggedInStep = Vector2.Zero;
                break;
            case PointerKinds.Dragged:
                var scale = this.Rectangle.Scale;
                var by = pointer.Delta / new Vector2(-scale.X, scale.Y);
                _draggedInStep += by;
                // Beyond the ends the content follows at half the pace.
                var beyond = Beyond;
                Shift(new Vector2(beyond.X * by.X > 0 ? by.X / 2 : by.X, beyond.Y * by.Y > 0 ? by.Y / 2 : by.Y));
                break;
            case PointerKinds.DragEnded:
                _isDragged = false;
                break;
        }
    }

    /// <inheritdoc/>
    protected internal override void Frame()
    {
        if (Content is null || World.FrameTime <= 0)
            return;
        var seconds = World.FrameTime;
        if (_isDragged)
        {
            _speed = Vector2.Lerp(_speed, _draggedInStep / seconds, MathF.Min(1, seconds * 25));
            _draggedInStep = Vector2.Zero;
            return;
        }

        if (World.Input.Wheel != 0 && !World.Input.CursorCaptured && IsUnderMouse())
        {
            _speed = Vector2.Zero;
            var by = new Vector2(IsVertical ? 0 : 1, IsVertical ? 1 : 0) * -World.Input.Wheel * UnitsPerNotch;
            Shift(Vector2.Clamp(Hidden + by, Vector2.Zero, Range) - Hidden);
        }
        var beyond = Beyond;
        if (beyond != Vector2.Zero)
        {
            _speed = Vector2.Zero;
            Shift(beyond.LengthSquared() < 0.25f ? -beyond : -beyond * MathF.Min(1, seconds / SpringSeconds));
        }
        else if (_speed.Length() > SlowestGlide)
        {
            Shift(_speed * seconds);
            _speed *= MathF.Pow(GlideLeftAfterSecond, seconds);
        }
    }

    bool IsUnderMouse() => World.Pointers.Find(World.Input.MousePosition)?.Object.GetAbove<ScrollView>() == this;

    /// <inheritdoc/>
    protected internal override void Disabled()
    {
        _speed = Vector2.Zero;
        _isDragged = false;
        World.Pointers.Forget(Object);
    }
}
