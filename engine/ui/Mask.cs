namespace Engine;

/// <summary>Hides what lies below its object and outside its rectangle, from pointers too. The rectangle must stand upright.</summary>
public sealed class Mask : Component
{
    internal override void Resized() => World.CanvasPicture.Invalidate();

    /// <inheritdoc/>
    protected internal override void Enabled()
    {
        this.Rectangle.PlacementChanged += World.CanvasPicture.PlacementChanged;
        World.CanvasPicture.InvalidateOrder();
    }

    /// <inheritdoc/>
    protected internal override void Disabled()
    {
        this.Rectangle.PlacementChanged -= World.CanvasPicture.PlacementChanged;
        World.CanvasPicture.InvalidateOrder();
    }
}
