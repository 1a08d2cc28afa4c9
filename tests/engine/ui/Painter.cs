/*
 * Draws the quads of a world's canvas picture on the processor, so that tests can ask for the
 * colour of single pixels. The constructor does all the work: it goes through the batches in order
 * and Paint blends each quad over what is already there. For each pixel Paint finds the place
 * within the quad, its colour, and how much of the pixel is covered, using a signed distance that
 * is negative inside the shape. The result is a snapshot, so a change to the world needs a new
 * Painter.
 */
using System.Buffers.Binary;

namespace Tests.EngineLayer;

/// <summary>Paints a world's canvases into memory, point by point, as a graphics card would.</summary>
sealed class Painter
{
    readonly Vector4[] _pixels;
    readonly int _width;
    readonly int _height;

    public Painter(World world, Color background = default)
    {
        var window = world.Host.Screen.Size;
        _width = (int)window.X;
        _height = (int)window.Y;
        _pixels = new Vector4[_width * _height];
        Array.Fill(_pixels, (Vector4)background);
        foreach (var batch in world.CanvasPicture.Batches)
        foreach (ref readonly var quad in world.CanvasPicture.Quads.Slice(batch.First, batch.Count))
            Paint(quad, batch.Texture, world.CanvasPicture.Glyphs.Pixels);
    }

    /// <summary>The colour of a pixel, counted from the lower left.</summary>
    public Color this[int x, int y]
    {
        get
        {
            var pixel = _pixels[y * _width + x];
            return new Color(pixel.X, pixel.Y, pixel.Z, pixel.W);
        }
    }

    /// <summary>
    /// Right and Up are the vectors from the centre to the middle of two sides, so they carry half
    /// the size and the rotation at once.
    /// </summary>
    void Paint(in CanvasQuad quad, Texture? texture, ReadOnlySpan<byte> glyphs)
    {
        var half = new Vector2(quad.Right.Length(), quad.Up.Length());
        // The upright box around the turned quad, with room for the outer half of the blur and one
        // pixel for the smooth edge.
        var reach = Vector2.Abs(quad.Right) + Vector2.Abs(quad.Up) + new Vector2(quad.Blur / 2 + 1);
        var min = Vector2.Max(quad.Center - reach, new Vector2(quad.Clip.X, quad.Clip.Y));
        var max = Vector2.Min(quad.Center + reach, new Vector2(quad.Clip.Z, quad.Clip.W));
        for (var y = Math.Max(0, (int)min.Y); y < Math.Min(_height, max.Y); y++)
        for (var x = Math.Max(0, (int)min.X); x < Math.Min(_width, max.X); x++)
        {
            var way = new Vector2(x + 0.5f, y + 0.5f) - quad.Center;
            // Dividing by the squared length gives -1 to 1 from side to side, whatever the size or
            // rotation. The next line makes 0 to 1 of it.
            var place = new Vector2(Vector2.Dot(way, quad.Right), Vector2.Dot(way, quad.Up)) / (half * half);
            var part = (place + Vector2.One) / 2;
            // A side is cut only where the part really ends short of it. At 0 or 1 the pixels just
            // outside must stay, as they carry the soft edge.
            if (
                part.X < quad.Part.X && quad.Part.X > 0
                || part.Y < quad.Part.Y && quad.Part.Y > 0
                || part.X > quad.Part.Z && quad.Part.Z < 1
                || part.Y > quad.Part.W && quad.Part.W < 1
            )
                continue;
            // Beyond its quad a glyph would pick up its neighbours on the sheet.
            if ((QuadKind)quad.Kind == QuadKind.Glyph && part != Vector2.Clamp(part, Vector2.Zero, Vector2.One))
                continue;
            // The angle runs clockwise from the top as a share of a full turn: right is 0.25, and
            // left, at -0.25, becomes 0.75.
            if (quad.Turn < 1 && (MathF.Atan2(way.X, way.Y) / MathF.Tau + 1) % 1 > quad.Turn)
                continue;
            var color = ColorAt(quad, Vector2.Clamp(part, Vector2.Zero, Vector2.One));
            // The rows of a texture run downwards and y runs upwards, so the vertical source is
            // swapped.
            var uv = new Vector2(float.Lerp(quad.Source.X, quad.Source.Z, part.X), float.Lerp(quad.Source.W, quad.Source.Y, part.Y));
            // A glyph's sheet holds distances, with 0.5 on the outline. A sample of 0.75 with a
            // spread of 8 is 2 pixels inside. The outline width makes the glyph that much fatter.
            var distance =
                (QuadKind)quad.Kind == QuadKind.Glyph
                    ? (0.5f - Sample(glyphs, uv)) * quad.Spread - quad.OutlineWidth
                    : Distance(place * half, half, quad.Corners);
            if ((QuadKind)quad.Kind == QuadKind.Textured)
                color *= Sample(texture!, uv);
            else if ((QuadKind)quad.Kind == QuadKind.Plain && quad.OutlineWidth > 0)
                color = Mix(Over(Unpack(quad.OutlineColor), color), color, Math.Clamp(0.5f - distance - quad.OutlineWidth, 0, 1));
            // A pixel whose centre is right on the edge is half covered. The fade is one pixel
            // wide, or as wide as the blur.
            var covered = Math.Clamp(0.5f - distance / MathF.Max(1, quad.Blur), 0, 1);
            if (quad.Blur > 1)
                covered = covered * covered * (3 - 2 * covered);
            if ((QuadKind)quad.Kind == QuadKind.Shadow)
            {
                // The shadow is left out where the shape that casts it lies, so it doesn't show
                // through a translucent one. Source holds the way to that shape.
                way -= new Vector2(quad.Source.X, quad.Source.Y);
                place = new Vector2(Vector2.Dot(way, quad.Right), Vector2.Dot(way, quad.Up)) / (half * half);
                covered *= Math.Clamp(0.5f + Distance(place * half, half, quad.Corners), 0, 1);
            }
            color.W *= covered;
            ref var pixel = ref _pixels[y * _width + x];
            // The colour is blended straight into the old one. Half a red on an empty pixel
            // therefore gives 0.5 red at an opacity of 0.5, so tests of fading need an opaque
            // background.
            pixel = new Vector4(
                Vector3.Lerp(new Vector3(pixel.X, pixel.Y, pixel.Z), new Vector3(color.X, color.Y, color.Z), color.W),
                color.W + pixel.W * (1 - color.W)
            );
        }
    }

    static Vector4 ColorAt(in CanvasQuad quad, Vector2 part) =>
        Vector4.Lerp(
            Vector4.Lerp(Unpack(quad.LowerLeft), Unpack(quad.LowerRight), part.X),
            Vector4.Lerp(Unpack(quad.UpperLeft), Unpack(quad.UpperRight), part.X),
            part.Y
        );

    /// <summary>Between two colours, each counting by its opacity.</summary>
    static Vector4 Mix(Vector4 from, Vector4 to, float part)
    {
        var alpha = float.Lerp(from.W, to.W, part);
        return alpha <= 0 ? default : ((from * from.W * (1 - part) + to * to.W * part) / alpha) with { W = alpha };
    }

    /// <summary>
    /// The front laid over the back, with the colour divided by the joint opacity again. Where both
    /// are clear, that would divide by zero.
    /// </summary>
    static Vector4 Over(Vector4 front, Vector4 back)
    {
        var alpha = front.W + back.W * (1 - front.W);
        return alpha <= 0 ? default : ((front * front.W + back * back.W * (1 - front.W)) / alpha) with { W = alpha };
    }

    /// <summary>
    /// Red is in the lowest byte and opacity in the highest: 0xFF0000FF is opaque red.
    /// </summary>
    static Vector4 Unpack(uint color) => new Vector4(color & 255, color >> 8 & 255, color >> 16 & 255, color >> 24) / 255;

    /// <summary>
    /// The distance from a place, relative to the centre, to the edge of a box. The corners run
    /// clockwise from the upper left. A positive one is a radius, a negative one the length cut off
    /// both sides.
    /// </summary>
    static float Distance(Vector2 place, Vector2 half, Vector4 corners)
    {
        var corner =
            place.Y > 0
                ? place.X > 0
                    ? corners.Y
                    : corners.X
                : place.X > 0
                    ? corners.Z
                    : corners.W;
        var radius = MathF.Max(0, corner);
        var beyond = Vector2.Abs(place) - half + new Vector2(radius);
        var distance = MathF.Min(MathF.Max(beyond.X, beyond.Y), 0) + Vector2.Max(beyond, Vector2.Zero).Length() - radius;
        // With halves of 50 and a cut of 40, the slanted edge is where |x| + |y| = 60. The tip at
        // (50, 50) is 40 / √2 ≈ 28 outside it.
        return corner >= 0
            ? distance
            : MathF.Max(distance, (MathF.Abs(place.X) + MathF.Abs(place.Y) - half.X - half.Y - corner) / MathF.Sqrt(2));
    }

    static float Sample(ReadOnlySpan<byte> glyphs, Vector2 uv)
    {
        // Values belong to pixel centres, hence the half. The upper limit leaves room for the
        // neighbour to the right and the row below.
        var at = Vector2.Clamp(uv * GlyphSheet.Size - new Vector2(0.5f), Vector2.Zero, new Vector2(GlyphSheet.Size - 2));
        var x = (int)at.X;
        var y = (int)at.Y;
        var first = y * GlyphSheet.Size + x;
        var upper = float.Lerp(glyphs[first], glyphs[first + 1], at.X - x);
        var lower = float.Lerp(glyphs[first + GlyphSheet.Size], glyphs[first + GlyphSheet.Size + 1], at.X - x);
        return float.Lerp(upper, lower, at.Y - y) / 255;
    }

    static Vector4 Sample(Texture texture, Vector2 uv)
    {
        // Takes the nearest pixel. The clamp is for uv of exactly 1, which would be one past the
        // last, and for the soft edge beyond the quad.
        var x = Math.Clamp((int)(uv.X * texture.Width), 0, texture.Width - 1);
        var y = Math.Clamp((int)(uv.Y * texture.Height), 0, texture.Height - 1);
        return Unpack(BinaryPrimitives.ReadUInt32LittleEndian(texture.Pixels.Span[((y * texture.Width + x) * 4)..]));
    }
}
