namespace Engine;

/// <summary>Sets the opacity and pointer blocking of all elements on and below its object.</summary>
public sealed class Group : Component
{
    /// <summary>Opacity, times that of the groups above.</summary>
    public float Alpha
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (IsRunning)
                World.CanvasPicture.Invalidate();
        }
    } = 1;

    /// <summary>False if pointers pass through the whole group.</summary>
    public bool BlocksPointer { get; set; } = true;

    /// <inheritdoc/>
    protected internal override void Enabled() => World.CanvasPicture.InvalidateOrder();

    /// <inheritdoc/>
    protected internal override void Disabled() => World.CanvasPicture.InvalidateOrder();
}
