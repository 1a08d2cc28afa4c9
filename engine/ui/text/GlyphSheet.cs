using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A signed distance field atlas of the glyphs in use, one byte per texel with 127.5 on the edge. One entry serves all sizes, outlines and
/// shadows.
/// </summary>
public sealed class GlyphSheet
{
    /// <summary>Width and height in texels.</summary>
    public const int Size = 2048;

    const float TexelsPerEm = 64;
    const int Reach = 8;

    readonly World _world;
    readonly byte[] _pixels = new byte[Size * Size];
    readonly Dictionary<(Typeface Face, int Glyph), Slot> _slots = [];
    float[] _nearest = [];
    int[] _turns = [];
    int _x;
    int _y;
    int _rowHeight;
    int _firstChange = Size;
    int _endOfChanges;

    internal GlyphSheet(World world) => _world = world;

    /// <summary>Where a letter lies on the sheet (as <see cref="CanvasQuad.Source"/>) and on its line, in ems.</summary>
    internal readonly record struct Slot(Vector4 Source, Vector2 Center, Vector2 HalfSize);

    /// <summary>Ems from the lowest to the highest value.</summary>
    internal const float Spread = 2 * Reach / TexelsPerEm;

    /// <summary>The distances, the upper row first.</summary>
    public ReadOnlySpan<byte> Pixels => _pixels;

    /// <summary>Incremented when the full atlas is reset, which moves every glyph.</summary>
    internal int Epoch { get; private set; }

    /// <summary>The rows that have changed since this was last asked.</summary>
    public Range TakeChanges()
    {
        var changes = Math.Min(_firstChange, _endOfChanges).._endOfChanges;
        _firstChange = Size;
        _endOfChanges = 0;
        return changes;
    }

    internal Slot Get(Font font, int glyph)
    {
        if (!_slots.TryGetValue((font.Face, glyph), out var slot))
            _slots[(font.Face, glyph)] = slot = Add(font, glyph);
        return slot;
    }

    Slot Add(Font font, int glyph)
    {
        GlyphPath path;
        try
        {
            path = font.Face.Trace(glyph);
        }
        catch (InvalidDataException error)
        {
            _world.Report(error);
            return default;
        }
        if (path.Lines.Count == 0)
            return default;

        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        foreach (var (from, to) in path.Lines)
        {
            min = Vector2.Min(min, Vector2.Min(from, to));
            max = Vector2.Max(max, Vector2.Max(from, to));
        }
        var room = new Vector2(path.Pen * TexelsPerEm + Reach + 1);
        var corner = Floor(min * TexelsPerEm - room);
        var size = Vector2.Min(Floor(max * TexelsPerEm + room) - corner, new Vector2(Size));
        var width = (int)size.X;
        var height = (int)size.Y;
        var (x, y) = Reserve(width, height);
        Paint(path, new Vector2(corner.X + 0.5f, corner.Y + height - 0.5f), width, height, _pixels.AsSpan(y * Size + x));
        _firstChange = Math.Min(_firstChange, y);
        _endOfChanges = Math.Max(_endOfChanges, y + height);

        return new Slot(new Vector4(x, y, x + width, y + height) / Size, (corner + size / 2) / TexelsPerEm, size / 2 / TexelsPerEm);
    }

    (int X, int Y) Reserve(int width, int height)
    {
        if (_x + width > Size)
        {
            _x = 0;
            _y = _y + _rowHeight;
            _rowHeight = 0;
        }
        if (_y + height > Size)
        {
            _slots.Clear();
            _x = 0;
            _y = 0;
            _rowHeight = 0;
            Epoch++;
        }
        var place = (_x, _y);
        _x += width;
        _rowHeight = Math.Max(_rowHeight, height);
        return place;
    }

    /// <summary>Paints the distances of a letter's points; the upper left one is given in texels from the letter's place.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // Letters are painted when first shown: no time to warm up.
    void Paint(GlyphPath path, Vector2 first, int width, int height, Span<byte> into)
    {
        // Each row is padded to a whole SIMD vector.
        var stride = width + Vector<float>.Count;
        if (_nearest.Length < stride * height)
        {
            _nearest = new float[stride * height];
            _turns = new int[stride * height];
        }
        var pen = path.Pen * TexelsPerEm;
        var reach = Reach + pen;
        _nearest.AsSpan(0, stride * height).Fill(reach * reach);
        _turns.AsSpan(0, stride * height).Clear();

        foreach (var line in path.Lines)
        {
            var from = line.From * TexelsPerEm - first;
            var to = line.To * TexelsPerEm - first;
            var low = MathF.Min(from.Y, to.Y);
            var high = MathF.Max(from.Y, to.Y);
            var end = Math.Min(height, (int)(reach - low) + 1);
            for (var row = Math.Max(0, (int)(-high - reach)); row < end; row++)
            {
                var up = new Vector2(0, row);
                Approach(from + up, to + up, _nearest.AsSpan(row * stride, stride), width, reach);
                if (from.Y <= -row == to.Y <= -row)
                    continue;
                var crossing = from.X + (-row - from.Y) / (to.Y - from.Y) * (to.X - from.X);
                _turns[row * stride + Math.Clamp((int)MathF.Ceiling(crossing), 0, width)] += to.Y > from.Y ? 1 : -1;
            }
        }

        for (var row = 0; row < height; row++)
        {
            var winding = 0;
            for (var i = 0; i < width; i++)
            {
                winding += _turns[row * stride + i];
                var distance = MathF.Sqrt(_nearest[row * stride + i]);
                var inside =
                    pen > 0 ? pen - distance
                    : winding != 0 ? distance
                    : -distance;
                into[row * Size + i] = (byte)Math.Clamp((inside / (2 * Reach) + 0.5f) * 255 + 0.5f, 0, 255);
            }
        }
    }

    /// <summary>Lowers the squared distances of the points 0, 1, 2 … on the X axis where a line is nearer.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Approach(Vector2 from, Vector2 to, Span<float> nearest, int count, float reach)
    {
        var begin = Math.Max(0, (int)(MathF.Min(from.X, to.X) - reach));
        var end = Math.Min(count, (int)(MathF.Max(from.X, to.X) + reach) + 2);
        var way = to - from;
        var perLength = way == Vector2.Zero ? 0 : 1 / way.LengthSquared();
        var x = Vector<float>.Indices + new Vector<float>(begin - from.X);
        for (var i = begin; i < end; i += Vector<float>.Count, x += new Vector<float>(Vector<float>.Count))
        {
            var along = Vector.Min(
                Vector.Max((x * way.X - new Vector<float>(from.Y * way.Y)) * perLength, Vector<float>.Zero),
                Vector<float>.One
            );
            var apartX = x - along * way.X;
            var apartY = new Vector<float>(-from.Y) - along * way.Y;
            var at = nearest[i..];
            Vector.Min(new Vector<float>(at), apartX * apartX + apartY * apartY).CopyTo(at);
        }
    }

    static Vector2 Floor(Vector2 vector) => new(MathF.Floor(vector.X), MathF.Floor(vector.Y));
}
