using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>A text set in lines. Keep one for each label: once it has grown it allocates nothing.</summary>
sealed class TextLayout
{
    readonly List<Letter> _letters = [];
    readonly List<Line> _lines = [];

    /// <summary>A letter at its place on its line. <paramref name="At"/> is its place in the text.</summary>
    public readonly record struct Letter(int At, Font Font, int Glyph, float X, float Advance, float Size, Color? Color, bool IsSpace);

    /// <summary>The letters from <paramref name="First"/> up to the next line's, and the distance of their baseline from the top.</summary>
    public record struct Line(int First, float Width, float Baseline, float Height);

    public List<Letter> Letters => _letters;

    public List<Line> Lines => _lines;

    /// <summary>Width of the longest line and height of all.</summary>
    public Vector2 Size { get; private set; }

    public int EndOfLine(int line) => line + 1 < _lines.Count ? _lines[line + 1].First : _letters.Count;

    /// <summary>Sets a text; lines longer than <paramref name="maxWidth"/> go on below. With <paramref name="maxLetters"/> it is one line, cut off by an ellipsis.</summary>
    public void Set(ReadOnlySpan<char> text, Markup markup, Font font, float size, float lineSpacing, float maxWidth, int maxLetters = 0)
    {
        _letters.Clear();
        _lines.Clear();
        Size = Vector2.Zero;

        var x = 0f;
        var scale = 1f;
        var start = 0;
        var breakAt = -1;
        Color? color = null;
        var before = (Font: font, Glyph: 0);
        for (var at = 0; at < text.Length; )
        {
            var tag = markup == Markup.None ? 0 : ReadTag(text[at..], markup, ref scale, ref color);
            if (tag < 0 || (text[at] == '\n' && maxLetters == 0))
            {
                EndLine(ref start, _letters.Count, font, size, lineSpacing);
                x = 0;
                breakAt = -1;
                before = (font, 0);
                at += tag < 0 ? -tag : 1;
                continue;
            }
            if (tag > 0)
            {
                at += tag;
                continue;
            }

            Rune.DecodeFromUtf16(text[at..], out var character, out var length);
            if (Rune.IsControl(character))
                character = new Rune(' ');
            if (maxLetters > 0 && _letters.Count == maxLetters)
            {
                character = new Rune('…');
                length = text.Length - at;
            }
            var found = font.Find(character);
            if (found.Font == before.Font && before.Glyph != 0)
                x += found.Font.Kerning(before.Glyph, found.Glyph) * size * scale;
            var advance = found.Font.Advance(found.Glyph) * size * scale;

            var isSpace = character.Value == ' ';
            // A hair of tolerance: a text must fit into a rectangle made to its measure.
            if (x + advance > maxWidth + 0.01f && !isSpace && _letters.Count > start)
            {
                // Back to the last gap between words; a word longer than a line is cut.
                var end = breakAt > start ? breakAt : _letters.Count;
                EndLine(ref start, end, font, size, lineSpacing);
                var cut = end < _letters.Count ? _letters[end].X : x;
                for (var i = end; i < _letters.Count; i++)
                    _letters[i] = _letters[i] with { X = _letters[i].X - cut };
                x -= cut;
                breakAt = -1;
            }
            _letters.Add(new Letter(at, found.Font, found.Glyph, x, advance, size * scale, color, isSpace));
            x += advance;
            before = found;
            at += length;
            if (isSpace || character.Value >= 0x2E80)
                breakAt = _letters.Count;
        }
        EndLine(ref start, _letters.Count, font, size, lineSpacing);
    }

    void EndLine(ref int start, int end, Font font, float size, float lineSpacing)
    {
        // Smaller letters do not lower a line, larger ones raise it.
        var tallest = size;
        var width = 0f;
        for (var i = start; i < end; i++)
        {
            tallest = MathF.Max(tallest, _letters[i].Size);
            if (!_letters[i].IsSpace)
                width = _letters[i].X + _letters[i].Advance;
        }
        var height = font.LineHeight * tallest;
        var top = _lines.Count == 0 ? 0 : Size.Y + (lineSpacing - 1) * height;
        _lines.Add(new Line(start, width, top + font.Ascent * tallest, height));
        Size = new Vector2(MathF.Max(Size.X, width), top + height);
        start = end;
    }

    /// <summary>Carries out the tag that a text begins with. Gives its length, negative for a line break, 0 if there is none.</summary>
    static int ReadTag(ReadOnlySpan<char> text, Markup markup, ref float scale, ref Color? color)
    {
        if (text[0] != '<')
            return 0;
        var end = text.IndexOf('>');
        if (end < 0)
            return 0;
        var tag = text[1..end];
        if (tag.StartsWith("color=#") && Color.TryParse(tag[7..], out var read))
        {
            color = read;
            return end + 1;
        }
        if (markup != Markup.All)
            return 0;
        if (tag is "br")
            return -(end + 1);
        if (
            tag.StartsWith("size=")
            && tag[^1] == '%'
            && float.TryParse(tag[5..^1], System.Globalization.CultureInfo.InvariantCulture, out var percent)
            && percent is > 0 and <= 1000
        )
        {
            scale = percent / 100;
            return end + 1;
        }
        return 0;
    }
}
