namespace Engine;

/// <summary>A control that is clicked.</summary>
public sealed class Button : Control
{
    /// <summary>Once for each click.</summary>
    public event Action? Clicked;

    private protected override void Hear(PointerKinds kind, Pointer pointer)
    {
        if (kind == PointerKinds.Clicked)
            Clicked?.Invoke();
    }
}
