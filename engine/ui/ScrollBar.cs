namespace Engine;

/// <summary>A handle on a track. Serves as slider and as progress bar too.</summary>
public sealed class ScrollBar : Control
{
    /// <summary>Place of the handle, 0 to 1 from the left, or from the top if it is vertical. Setting another value raises <see cref="Changed"/>.</summary>
    public float Value { get; set; }

    /// <summary>Length of the handle, 0 to 1 of the track's.</summary>
    public float HandleSize { get; set; } = 0.2f;

    /// <summary>True if it runs from top to bottom.</summary>
    public bool IsVertical { get; set; }

    /// <summary>The handle: a rectangle below this object's, which is the track.</summary>
    public Rectangle? Handle { get; set; }

    /// <summary>After each change of the value, by a pointer or by code, with the new value.</summary>
    public event Action<float>? Changed;
}
