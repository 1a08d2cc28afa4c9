using System.Numerics;

namespace Engine;

/// <summary>A control that is clicked.</summary>
public sealed class Button : Control
{
    /// <summary>Once for each click.</summary>
    public event Action? Clicked;

    /// <summary>A key that clicks the button while nothing lies over it.</summary>
    public Key Key { get; set; }

    internal bool IsReachable => IsUsable && World.Pointers.Find(Middle)?.Object.GetAbove<Control>() == this;

    Vector2 Middle
    {
        get
        {
            var middle = Object.Rectangle.ToWorld(new Vector3(Object.Rectangle.Area.Center, 0));
            return new(middle.X, middle.Y);
        }
    }

    internal void Click() => Clicked?.Invoke();

    /// <inheritdoc/>
    protected internal override void Enabled() => World.Pointers.Buttons.Add(this);

    /// <inheritdoc/>
    protected internal override void Disabled()
    {
        World.Pointers.Buttons.Remove(this);
        base.Disabled();
    }

    private protected override void Hear(PointerKinds kind, Pointer pointer)
    {
        if (kind == PointerKinds.Clicked)
            Clicked?.Invoke();
    }
}
