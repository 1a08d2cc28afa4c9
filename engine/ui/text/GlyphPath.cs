using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The lines that bound a letter or, with a pen, run along its middle. In ems from its place on the baseline.</summary>
sealed class GlyphPath
{
    // Glyphs are rasterised at first use, so there is no time for tiered compilation.
    const MethodImplOptions AtOnce = MethodImplOptions.AggressiveOptimization;
    const float Tolerance = 0.0015f;
    const float Near = 0.0001f;

    readonly List<Line> _lines = [];

    public readonly record struct Line(Vector2 From, Vector2 To);

    /// <summary>Half the width of the pen that draws the lines; 0 if they bound an area.</summary>
    public float Pen { get; init; }

    public List<Line> Lines => _lines;

    public void AddLine(Vector2 from, Vector2 to)
    {
        if (from != to || Pen > 0)
            _lines.Add(new Line(from, to));
    }

    /// <summary>Adds a quadratic curve as lines.</summary>
    public void AddCurve(Vector2 from, Vector2 control, Vector2 to)
    {
        var bend = (from - 2 * control + to).Length() / 4;
        var steps = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(bend / Tolerance)), 1, 32);
        var last = from;
        for (var step = 1; step <= steps; step++)
        {
            var t = step / (float)steps;
            var next = Vector2.Lerp(Vector2.Lerp(from, control, t), Vector2.Lerp(control, to, t), t);
            AddLine(last, next);
            last = next;
        }
    }

    /// <summary>The winding number of a point; anticlockwise is positive.</summary>
    [MethodImpl(AtOnce)]
    public int Winding(Vector2 point)
    {
        var winding = 0;
        foreach (var (from, to) in CollectionsMarshal.AsSpan(_lines))
        {
            if (from.Y <= point.Y == to.Y <= point.Y)
                continue;
            var x = from.X + (point.Y - from.Y) / (to.Y - from.Y) * (to.X - from.X);
            if (x > point.X)
                winding += to.Y > from.Y ? 1 : -1;
        }
        return winding;
    }

    /// <summary>Removes the lines inside the letter where its parts overlap, which would show as seams.</summary>
    public void DropSeams()
    {
        SplitCrossings();
        var whole = new GlyphPath();
        whole._lines.AddRange(_lines);
        _lines.RemoveAll(line =>
        {
            var way = line.To - line.From;
            var side = new Vector2(-way.Y, way.X) * (0.0002f / way.Length());
            var middle = (line.From + line.To) / 2;
            return whole.Winding(middle + side) != 0 == (whole.Winding(middle - side) != 0);
        });
        // Where two parts share an edge, only one of the two equal lines may stay, or the winding number would be wrong.
        for (var i = _lines.Count - 1; i > 0; i--)
        for (var k = 0; k < i; k++)
            if (Vector2.Distance(_lines[i].From, _lines[k].From) < Near && Vector2.Distance(_lines[i].To, _lines[k].To) < Near)
            {
                _lines.RemoveAt(i);
                break;
            }
    }

    [MethodImpl(AtOnce)]
    void SplitCrossings()
    {
        for (var i = 0; i < _lines.Count; i++)
        for (var k = i + 1; k < _lines.Count; k++)
        {
            var a = _lines[i];
            var b = _lines[k];
            if (MathF.Max(a.From.X, a.To.X) < MathF.Min(b.From.X, b.To.X) || MathF.Max(b.From.X, b.To.X) < MathF.Min(a.From.X, a.To.X))
                continue;
            var wayA = a.To - a.From;
            var wayB = b.To - b.From;
            var cross = wayA.X * wayB.Y - wayA.Y * wayB.X;
            var apart = b.From - a.From;
            if (MathF.Abs(cross) < 1e-9f)
            {
                // Overlapping edges are split where one of them ends, because what lies beside them may change there.
                if (SplitAt(i, b.From) || SplitAt(i, b.To) || SplitAt(k, a.From) || SplitAt(k, a.To))
                    k--;
                continue;
            }
            var onA = (apart.X * wayB.Y - apart.Y * wayB.X) / cross;
            var onB = (apart.X * wayA.Y - apart.Y * wayA.X) / cross;
            const float End = 0.001f;
            if (onA is < -End or > 1 + End || onB is < -End or > 1 + End)
                continue;
            var point = a.From + wayA * onA;
            if (onA is > End and < 1 - End)
            {
                _lines[i] = new Line(a.From, point);
                _lines.Add(new Line(point, a.To));
            }
            if (onB is > End and < 1 - End)
            {
                _lines[k] = new Line(b.From, point);
                _lines.Add(new Line(point, b.To));
            }
        }
    }

    /// <summary>Divides a line where a point lies on it, but not at its ends.</summary>
    bool SplitAt(int index, Vector2 point)
    {
        var (from, to) = _lines[index];
        var way = to - from;
        var length = way.Length();
        var along = Vector2.Dot(point - from, way) / length;
        if (along < Near || along > length - Near || MathF.Abs((point.X - from.X) * way.Y - (point.Y - from.Y) * way.X) > Near * length)
            return false;
        _lines[index] = new Line(from, point);
        _lines.Add(new Line(point, to));
        return true;
    }
}
