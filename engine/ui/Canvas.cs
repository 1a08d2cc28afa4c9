using System.Numerics;

namespace Engine;

/// <summary>
/// Covers the window, whatever its size, and shows the elements below its object in hierarchy order, later ones on top. It is 720
/// units high, and as wide as the window's shape makes it. In a window narrower than 4:3 it stays 960 units wide and is higher.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>The canvas' height in units in a window of 4:3 or wider. In a narrower one it is higher.</summary>
    public const float MinHeight = 720;

    /// <summary>The canvas' width in units in a window of 4:3 or narrower. In a wider one it is wider.</summary>
    public const float MinWidth = 960;

    Vector2 _window;

    /// <summary>Pixels of one unit.</summary>
    public float ScaleFactor
    {
        get
        {
            Cover();
            return ScaleIn(_window);
        }
    }

    /// <summary>Pixels of one unit of a canvas in a window of this size.</summary>
    public static float ScaleIn(Vector2 window) => MathF.Min(window.Y / MinHeight, window.X / MinWidth);

    /// <summary>Brings size and scale in line with the window's. A minimised one changes nothing.</summary>
    internal void Cover()
    {
        var window = World.Host.Screen.Size;
        if (window == _window || window.X < 1 || window.Y < 1)
            return;
        _window = window;
        var scale = ScaleIn(window);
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
