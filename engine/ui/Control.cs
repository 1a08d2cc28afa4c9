namespace Engine;

/// <summary>Something that a pointer works. A press on it selects it, a press on anything else ends that.</summary>
public abstract class Control : Component
{
    private protected Control()
    {
    }

    /// <summary>False if it can't be worked now; it then is dimmed.</summary>
    public bool IsUsable { get; set; } = true;

    /// <summary>True while a pointer holds it down.</summary>
    public bool IsPressed => throw new NotImplementedException();

    /// <summary>True while the mouse is over it.</summary>
    public bool IsHovered => throw new NotImplementedException();
}

/// <summary>A control that is clicked.</summary>
public sealed class Button : Control
{
    /// <summary>Once for each click.</summary>
    public event Action? Clicked;
}

/// <summary>A switch that is on or off.</summary>
public sealed class Toggle : Control
{
    /// <summary>On or off. Setting another value raises <see cref="Changed"/>.</summary>
    public bool IsOn { get; set; }

    /// <summary>What is seen only while it is on.</summary>
    public Drawable? Mark { get; set; }

    /// <summary>After each change, with the new value.</summary>
    public event Action<bool>? Changed;

    /// <summary>Sets the value without raising <see cref="Changed"/>.</summary>
    public void SetSilently(bool isOn) => throw new NotImplementedException();
}
