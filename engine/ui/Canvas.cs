using System.Numerics;

namespace Engine;

/// <summary>
/// Covers the window, whatever its size, and shows the elements below its object in hierarchy order, later ones on top. It is
/// always 720 units high.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>The canvas' height in units.</summary>
    public const float Height = 720;

    Vector2 _window;

    /// <summary>Pixels of one unit.</summary>
    public float ScaleFactor
    {
        get
        {
            Cover();
            return _window.Y / Height;
        }
    }

    /// <summary>Brings size and scale in line with the window's. A minimised one changes nothing.</summary>
    internal void Cover()
    {
        var window = World.Host.Screen.Size;
        if (window == _window || window.X < 1 || window.Y < 1)
            return;
        _window = window;
        var scale = window.Y / Height;
        var rectangle = this.Rectangle;
        rectangle.AnchorMin = rectangle.AnchorMax = rectangle.Pivot = new Vector2(0.5f);
        rectangle.SizeDelta = window / scale;
        rectangle.LocalScale = new Vector3(scale);
        rectangle.Position = new Vector3(window / 2, 0);
    }

    /// <inheritdoc/>
    protected internal override void Woken()
    {
        this.Rectangle.OwnCanvas = this;
        Cover();
    }

    /// <inheritdoc/>
    protected internal override void Enabled() => World.CanvasPicture.Add(this);

    /// <inheritdoc/>
    protected internal override void Disabled() => World.CanvasPicture.Remove(this);

    /// <inheritdoc/>
    protected internal override void Destroyed() => this.Rectangle.OwnCanvas = null;
}
