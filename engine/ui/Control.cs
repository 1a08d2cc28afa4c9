namespace Engine;

/// <summary>The base of interactive controls. Pressing one selects it, and pressing anything else deselects it.</summary>
public abstract class Control : Component, IPointerListener
{
    const float FadeSeconds = 0.15f;

    int _presses;

    private protected Control() { }

    /// <summary>False if the control is disabled; it is then dimmed.</summary>
    public bool IsUsable { get; set; } = true;

    /// <summary>True while a pointer holds it down.</summary>
    public bool IsPressed => _presses > 0;

    /// <summary>True while the mouse is over it.</summary>
    public bool IsHovered => World.Pointers.Hovered == this;

    /// <summary>What lights up when it is hovered and darkens when it is pressed; the object's own element unless set.</summary>
    public Drawable? Face { get; set; }

    PointerKinds IPointerListener.Wanted => PointerKinds.Down | PointerKinds.Up | PointerKinds.Clicked | WantedToo;

    private protected virtual PointerKinds WantedToo => PointerKinds.None;

    void IPointerListener.Hear(PointerKinds kind, Pointer pointer)
    {
        if (pointer.IsStray)
            return;
        if (kind == PointerKinds.Down)
            _presses++;
        else if (kind == PointerKinds.Up)
            _presses = Math.Max(0, _presses - 1);
        if (IsUsable)
            Hear(kind, pointer);
    }

    private protected virtual void Hear(PointerKinds kind, Pointer pointer) { }

    /// <summary>Called when the control loses the selection.</summary>
    internal virtual void Deselected() { }

    /// <inheritdoc/>
    protected internal override void Frame()
    {
        if ((Face ??= Object.Get<Drawable>()) is not { } face)
            return;
        var glow =
            !IsUsable ? -0.5f
            : IsPressed ? -0.2f
            : IsHovered ? 0.12f
            : 0;
        var step = World.FrameTime / FadeSeconds * 0.3f;
        // A press shows at once, or a short one would not be seen.
        face.Glow = IsPressed ? glow : Math.Clamp(glow, face.Glow - step, face.Glow + step);
    }

    /// <inheritdoc/>
    protected internal override void Disabled()
    {
        _presses = 0;
        if (World.Pointers.Selected == this)
            World.Pointers.Selected = null;
        World.Pointers.Forget(Object);
    }
}
