using System.Numerics;

namespace Engine;

/// <summary>
/// All letters in use as distances to their edges, a byte each: 0 well outside, 255 well inside, 127.5 on the edge. So one
/// picture of a letter serves for every size, for outlines and for soft shadows.
/// </summary>
public sealed class GlyphSheet
{
    /// <summary>Bytes in a row, and rows.</summary>
    public const int Size = 2048;

    const float TexelsPerEm = 64;
    const int Reach = 8;

    readonly World _world;
    readonly byte[] _pixels = new byte[Size * Size];
    readonly Dictionary<(Font Font, int Glyph), Slot> _slots = [];
    readonly float[] _row = new float[Size];
    readonly List<(float X, int Turn)> _crossings = [];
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

    /// <summary>Changes when the sheet was full and began anew: every letter lies elsewhere.</summary>
    internal int Epoch { get; private set; }

    /// <summary>The rows that have changed since this was last asked.</summary>
    public Range TakeChanges()
    {
        var changes = Math.Min(_firstChange, _endOfChanges).._endOfChanges;
        (_firstChange, _endOfChanges) = (Size, 0);
        return changes;
    }

    internal Slot Get(Font font, int glyph)
    {
        if (!_slots.TryGetValue((font, glyph), out var slot))
            _slots[(font, glyph)] = slot = Add(font, glyph);
        return slot;
    }

    Slot Add(Font font, int glyph)
    {
        GlyphPath path;
        try
        {
            path = font.Trace(glyph);
        }
        catch (InvalidDataException error)
        {
            _world.Report(error);
            return default;
        }
        if (path.Lines.Count == 0)
            return default;

        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var (from, to) in path.Lines)
        {
            min = Vector2.Min(min, Vector2.Min(from, to));
            max = Vector2.Max(max, Vector2.Max(from, to));
        }
        var room = new Vector2(path.Pen * TexelsPerEm + Reach + 1);
        var corner = Floor(min * TexelsPerEm - room);
        var size = Vector2.Min(Floor(max * TexelsPerEm + room) - corner, new Vector2(Size));
        var (width, height) = ((int)size.X, (int)size.Y);
        var (x, y) = Reserve(width, height);
        for (var row = 0; row < height; row++)
            PaintRow(path, new Vector2(corner.X + 0.5f, corner.Y + height - row - 0.5f), _pixels.AsSpan((y + row) * Size + x, width));
        _firstChange = Math.Min(_firstChange, y);
        _endOfChanges = Math.Max(_endOfChanges, y + height);

        return new Slot(new Vector4(x, y, x + width, y + height) / Size, (corner + size / 2) / TexelsPerEm, size / 2 / TexelsPerEm);
    }

    (int X, int Y) Reserve(int width, int height)
    {
        if (_x + width > Size)
            (_x, _y, _rowHeight) = (0, _y + _rowHeight, 0);
        if (_y + height > Size)
        {
            _slots.Clear();
            (_x, _y, _rowHeight) = (0, 0, 0);
            Epoch++;
        }
        var place = (_x, _y);
        _x += width;
        _rowHeight = Math.Max(_rowHeight, height);
        return place;
    }

    /// <summary>Paints the distances of a row of points, the first one given in texels from the letter's place.</summary>
    void PaintRow(GlyphPath path, Vector2 first, Span<byte> into)
    {
        var nearest = _row.AsSpan(0, into.Length);
        nearest.Fill(Reach + path.Pen * TexelsPerEm);
        _crossings.Clear();
        foreach (var line in path.Lines)
        {
            var (from, to) = (line.From * TexelsPerEm, line.To * TexelsPerEm);
            if (path.Pen == 0 && from.Y <= first.Y != to.Y <= first.Y)
                _crossings.Add((from.X + (first.Y - from.Y) / (to.Y - from.Y) * (to.X - from.X), to.Y > from.Y ? 1 : -1));
            Approach(from, to, first, nearest, Reach + path.Pen * TexelsPerEm);
        }
        _crossings.Sort(static (a, b) => a.X.CompareTo(b.X));

        var (next, winding) = (0, 0);
        for (var i = 0; i < into.Length; i++)
        {
            while (next < _crossings.Count && _crossings[next].X <= first.X + i)
                winding += _crossings[next++].Turn;
            var inside = path.Pen > 0 ? path.Pen * TexelsPerEm - nearest[i]
                : winding != 0 ? nearest[i]
                : -nearest[i];
            into[i] = (byte)Math.Clamp((inside / (2 * Reach) + 0.5f) * 255 + 0.5f, 0, 255);
        }
    }

    /// <summary>Lowers the distances of a row of points where a line is nearer.</summary>
    static void Approach(Vector2 from, Vector2 to, Vector2 first, Span<float> nearest, float reach)
    {
        if (MathF.Min(from.Y, to.Y) - reach > first.Y || MathF.Max(from.Y, to.Y) + reach < first.Y)
            return;
        var begin = Math.Max(0, (int)(MathF.Min(from.X, to.X) - reach - first.X));
        var end = Math.Min(nearest.Length, (int)(MathF.Max(from.X, to.X) + reach - first.X) + 2);
        var way = to - from;
        var perLength = way == Vector2.Zero ? 0 : 1 / way.LengthSquared();
        for (var i = begin; i < end; i++)
        {
            var apart = first + new Vector2(i, 0) - from;
            var along = Math.Clamp(Vector2.Dot(apart, way) * perLength, 0, 1);
            nearest[i] = MathF.Min(nearest[i], (apart - way * along).Length());
        }
    }

    static Vector2 Floor(Vector2 vector) => new(MathF.Floor(vector.X), MathF.Floor(vector.Y));
}
