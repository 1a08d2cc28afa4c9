using System.Numerics;

namespace Engine;

/// <summary>Something that is seen on a canvas, in the rectangle of its object.</summary>
public abstract class Drawable : Component
{
    CanvasQuad[] _quads = [];
    int _quadCount;
    bool _isStale = true;

    private protected Drawable() { }

    /// <summary>The colour that it is multiplied with.</summary>
    public Color Color
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    /// <summary>Opacity of this one element, times that of its colour and of the groups above.</summary>
    public float Alpha
    {
        get;
        set => Change(ref field, value);
    } = 1;

    /// <summary>True if pointers end here instead of reaching what lies behind.</summary>
    public bool CatchesPointer { get; set; } = true;

    /// <summary>
    /// True for a background that fills the window and is opaque. While no group fades it, nothing behind it is drawn: no elements, and no
    /// cameras whose picture is not shown in front of it. Set it before the element is shown.
    /// </summary>
    public bool CoversWindow { get; set; }

    /// <summary>What it is drawn with in place of the canvas' own material. Others may use the same one: change a copy.</summary>
    public Material? Material
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Shows that a control is hovered, pressed or unusable: lighter above 0, darker below.</summary>
    internal float Glow
    {
        get;
        set => Change(ref field, value);
    }

    internal virtual Texture? DrawnTexture => null;

    /// <summary>The element's quads, in canvas units relative to the pivot.</summary>
    internal ReadOnlySpan<CanvasQuad> Quads
    {
        get
        {
            if (_isStale)
            {
                _isStale = false;
                _quadCount = 0;
                Draw();
            }
            return _quads.AsSpan(0, _quadCount);
        }
    }

    private protected abstract void Draw();

    /// <summary>Adds a quad. The returned reference is valid until the next one is added.</summary>
    private protected ref CanvasQuad Add(QuadKind kind, Vector2 center, Vector2 halfSize, Color color)
    {
        if (_quadCount == _quads.Length)
            Array.Resize(ref _quads, Math.Max(1, _quadCount * 2));
        ref var quad = ref _quads[_quadCount++];
        quad = new CanvasQuad
        {
            Kind = (float)kind,
            Center = center,
            Right = new Vector2(halfSize.X, 0),
            Up = new Vector2(0, halfSize.Y),
            Turn = 1,
            Source = new Vector4(0, 0, 1, 1),
            Part = new Vector4(0, 0, 1, 1),
        };
        quad.UpperLeft = quad.UpperRight = quad.LowerRight = quad.LowerLeft = Pack(color);
        return ref quad;
    }

    /// <summary>A colour as the graphics card takes it, with the element's own opacity.</summary>
    private protected uint Pack(Color color)
    {
        color = Color.Lerp(color, Glow > 0 ? Color.White.Fade(color.A) : Color.Black.Fade(color.A), MathF.Abs(Glow));
        var bytes = Vector4.Clamp(color with { A = color.A * Alpha }, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return (uint)bytes.X | (uint)bytes.Y << 8 | (uint)bytes.Z << 16 | (uint)bytes.W << 24;
    }

    /// <summary>Sets a visible property. Returns true if the value changed.</summary>
    private protected bool Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        field = value;
        Invalidate();
        return true;
    }

    /// <summary>Marks the element's quads as stale.</summary>
    internal void Invalidate()
    {
        _isStale = true;
        if (IsRunning)
            World.CanvasPicture.Invalidate();
    }

    internal override void Resized() => Invalidate();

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
