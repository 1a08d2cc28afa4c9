namespace Engine;

/// <summary>A control that is clicked.</summary>
public sealed class Button : Control
{
    /// <summary>Once for each click.</summary>
    public event Action? Clicked;

    /// <summary>A key that clicks the button too, unless something lies over it. Of several such buttons, the foremost hears it.</summary>
    public Key Key { get; set; }

    internal void Click() => Clicked?.Invoke();

    private protected override void Hear(PointerKinds kind, Pointer pointer)
    {
        if (kind == PointerKinds.Clicked)
            Clicked?.Invoke();
    }
}
