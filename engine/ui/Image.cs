using System.Numerics;

namespace Engine;

/// <summary>From where an image is filled.</summary>
public enum FillFrom
{
    /// <summary>From the left.</summary>
    Left,

    /// <summary>From the right.</summary>
    Right,

    /// <summary>From below.</summary>
    Below,

    /// <summary>From above.</summary>
    Above,

    /// <summary>Like a clock's hand, from the top.</summary>
    Clockwise,
}

/// <summary>A sprite, or a plain shape without one.</summary>
public sealed class Image : Drawable
{
    /// <summary>The picture, or null for a plain shape.</summary>
    public Sprite? Sprite
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>True if the sprite keeps its own proportions within the rectangle.</summary>
    public bool KeepsProportions
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>How much of it is seen, 0 to 1.</summary>
    public float Fill
    {
        get;
        set => Change(ref field, Math.Clamp(value, 0, 1));
    } = 1;

    /// <summary>Where the filled part begins.</summary>
    public FillFrom FillFrom
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Rounded and cut corners.</summary>
    public Corners Corners
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>
    /// The colour at the lower edge of a vertical gradient that begins with <see cref="Drawable.Color"/> at the top; null for one colour.
    /// </summary>
    public Color? LowerColor
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>A line along the inner edge.</summary>
    public Outline Outline
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>A shadow behind it.</summary>
    public Shadow Shadow
    {
        get;
        set => Change(ref field, value);
    }

    internal override Texture? DrawnTexture => Sprite?.Texture;

    private protected override void Draw()
    {
        var area = this.Rectangle.Area;
        if (area.IsEmpty || Fill <= 0)
            return;
        var half = area.Size / 2;
        if (KeepsProportions && Sprite is { } sprite)
            half = sprite.Size * MathF.Min(half.X / sprite.Size.X, half.Y / sprite.Size.Y);

        if (Shadow.Color.A > 0)
        {
            ref var shadow = ref Add(QuadKind.Shadow, area.Center + Shadow.Offset, half, Shadow.Color);
            shadow.Source = new Vector4(-Shadow.Offset, 0, 0);
            shadow.Corners = PackCorners(half);
            shadow.Blur = Shadow.Blur;
        }
        if (Sprite is { Border: var border } && border != Vector4.Zero)
            DrawFramed(Sprite, area);
        else
            DrawWhole(area.Center, half);
    }

    void DrawWhole(Vector2 center, Vector2 half)
    {
        ref var quad = ref Add(Sprite is null ? QuadKind.Plain : QuadKind.Textured, center, half, Color);
        if (Sprite is { } sprite)
            quad.Source = new Vector4(sprite.UvMin, sprite.UvMax.X, sprite.UvMax.Y);
        if (LowerColor is { } lower)
            quad.LowerLeft = quad.LowerRight = Pack(lower);
        quad.Corners = PackCorners(half);
        quad.OutlineColor = Pack(Outline.Color);
        quad.OutlineWidth = Outline.Width;
        switch (FillFrom)
        {
            case FillFrom.Left:
                quad.Part.Z = Fill;
                break;
            case FillFrom.Right:
                quad.Part.X = 1 - Fill;
                break;
            case FillFrom.Below:
                quad.Part.W = Fill;
                break;
            case FillFrom.Above:
                quad.Part.Y = 1 - Fill;
                break;
            default:
                quad.Turn = Fill;
                break;
        }
    }

    /// <summary>Draws the sprite nine-sliced.</summary>
    void DrawFramed(Sprite sprite, Area area)
    {
        var border = sprite.Border;
        var shrink = MathF.Min(1, MathF.Min(area.Size.X / (border.X + border.Z), area.Size.Y / (border.Y + border.W)));
        Span<float> x = [area.Min.X, area.Min.X + border.X * shrink, area.Max.X - border.Z * shrink, area.Max.X];
        Span<float> y = [area.Min.Y, area.Min.Y + border.Y * shrink, area.Max.Y - border.W * shrink, area.Max.Y];
        var perPixel = (sprite.UvMax - sprite.UvMin) / sprite.Size;
        Span<float> u = [sprite.UvMin.X, sprite.UvMin.X + border.X * perPixel.X, sprite.UvMax.X - border.Z * perPixel.X, sprite.UvMax.X];
        Span<float> v = [sprite.UvMax.Y, sprite.UvMax.Y - border.Y * perPixel.Y, sprite.UvMin.Y + border.W * perPixel.Y, sprite.UvMin.Y];
        for (var row = 0; row < 3; row++)
        for (var column = 0; column < 3; column++)
        {
            var min = new Vector2(x[column], y[row]);
            var max = new Vector2(x[column + 1], y[row + 1]);
            if (max.X - min.X < 0.001f || max.Y - min.Y < 0.001f)
                continue;
            ref var quad = ref Add(QuadKind.Textured, (min + max) / 2, (max - min) / 2, Color);
            quad.Source = new Vector4(u[column], v[row + 1], u[column + 1], v[row]);
        }
    }

    Vector4 PackCorners(Vector2 half)
    {
        var maximum = MathF.Min(half.X, half.Y);
        return new Vector4(Size(Corners.UpperLeft), Size(Corners.UpperRight), Size(Corners.LowerRight), Size(Corners.LowerLeft));

        float Size(Corner corner) => corner.IsCut ? -MathF.Min(corner.Size, 2 * maximum) : MathF.Min(corner.Size, maximum);
    }
}
