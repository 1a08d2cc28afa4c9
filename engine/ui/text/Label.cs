using System.Numerics;

namespace Engine;

/// <summary>Which markup tags are interpreted. All others are shown as text.</summary>
public enum Markup
{
    /// <summary>None.</summary>
    None,

    /// <summary>Colours only, as in the names that players choose: <c>&lt;color=#RRGGBB&gt;</c>.</summary>
    Color,

    /// <summary>Colours, sizes relative to the label's (<c>&lt;size=60%&gt;</c>) and line breaks (<c>&lt;br&gt;</c>).</summary>
    All,
}

/// <summary>What of its rectangle a label sets itself.</summary>
public enum FitText
{
    /// <summary>Nothing.</summary>
    None,

    /// <summary>The height, to hold all lines.</summary>
    Height,

    /// <summary>Width and height, to hold the text; only the height if it wraps.</summary>
    Both,
}

/// <summary>A text in the rectangle of its object.</summary>
public sealed class Label : Drawable, IArranged
{
    readonly TextLayout _layout = new();
    (string Text, Markup Markup, Font Font, int FontVersion, float Size, float LineSpacing, float MaxWidth, int MaxLetters) _laidFrom;
    bool _isFitStale;

    /// <summary>A label that lets pointers through.</summary>
    public Label() => CatchesPointer = false;

    /// <summary>The displayed text.</summary>
    public string Text
    {
        get;
        set => ChangeText(ref field, value);
    } = "";

    /// <summary>Which markup tags in the text are interpreted.</summary>
    public Markup Markup
    {
        get;
        set => ChangeText(ref field, value);
    }

    /// <summary>The typeface, or null for the built-in one.</summary>
    public Font? Font
    {
        get;
        set => ChangeText(ref field, value);
    }

    /// <summary>Height of the letters' body in units.</summary>
    public float Size
    {
        get;
        set => ChangeText(ref field, value);
    } = 24;

    /// <summary>Where the text stands in the rectangle.</summary>
    public Alignment Alignment
    {
        get;
        set => Change(ref field, value);
    } = Alignment.MiddleCenter;

    /// <summary>True if long lines wrap.</summary>
    public bool Wraps
    {
        get;
        set => ChangeText(ref field, value);
    }

    /// <summary>Distance of the lines, times that of the typeface.</summary>
    public float LineSpacing
    {
        get;
        set => ChangeText(ref field, value);
    } = 1;

    /// <summary>What of the rectangle follows the text, before drawing and whenever a layout above asks.</summary>
    public FitText Fit
    {
        get;
        set => ChangeText(ref field, value);
    }

    /// <summary>True if a line that is too long for its rectangle gets smaller letters, down to half their size.</summary>
    public bool Shrinks
    {
        get;
        set => ChangeText(ref field, value);
    }

    /// <summary>
    /// A value above 0 limits the text to one line of that many letters. If it has more, or can't shrink enough to fit, it ends in an
    /// ellipsis.
    /// </summary>
    public int MaxLetters
    {
        get;
        set => ChangeText(ref field, value);
    }

    /// <summary>The maximum width of a label that <see cref="Shrinks"/> and fits its rectangle to its text.</summary>
    public float MaxWidth
    {
        get;
        set => ChangeText(ref field, value);
    } = float.MaxValue;

    /// <summary>A line around the letters, at most an eighth of their size wide.</summary>
    public Outline Outline
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>A shadow behind the letters.</summary>
    public Shadow Shadow
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Width and height that the text takes, in units; with <see cref="Wraps"/>, within the rectangle's width.</summary>
    public Vector2 TextSize => Laid.Size;

    bool IArranged.IsStale => _isFitStale;

    /// <summary>The selected range while editing.</summary>
    internal (int From, int To) Marked
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The place in the text before which a cursor stands, or −1.</summary>
    internal int Cursor
    {
        get;
        set => Change(ref field, value);
    } = -1;

    /// <summary>
    /// How far a text that is too long for its rectangle is scrolled to the left; null unless a place in it must stay visible.
    /// </summary>
    internal float? Moved
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The text as it is set now.</summary>
    TextLayout Laid
    {
        get
        {
            var font = Font ?? Font.BuiltIn;
            var shrinks = Shrinks && !Wraps;
            var room = Wraps || (shrinks && Fit != FitText.Both) ? this.Rectangle.Width : MaxWidth;
            var wanted = (Text, Markup, font, font.Version, Size, LineSpacing, room, MaxLetters);
            if (_laidFrom != wanted)
            {
                _laidFrom = wanted;
                _layout.Set(Text, Markup, font, Size, LineSpacing, Wraps ? room : float.MaxValue, MaxLetters);
                if (shrinks && _layout.Size.X > room)
                    Shrink(font, room);
            }
            return _layout;
        }
    }

    void Shrink(Font font, float room)
    {
        var size = Size * MathF.Max(0.5f, room / _layout.Size.X);
        _layout.Set(Text, Markup, font, size, LineSpacing, float.MaxValue, MaxLetters);
        for (var letters = MaxLetters - 1; letters > 0 && _layout.Size.X > room + 0.01f; letters--)
            _layout.Set(Text, Markup, font, size, LineSpacing, float.MaxValue, letters);
    }

    void IArranged.Arrange()
    {
        _isFitStale = false;
        var size = this.Rectangle.Size;
        if (Fit == FitText.Both && !Wraps)
            size.X = TextSize.X;
        size.Y = TextSize.Y;
        this.Rectangle.Size = size;
    }

    void ChangeText<T>(ref T field, T value)
    {
        if (Change(ref field, value))
            InvalidateFit();
    }

    void InvalidateFit()
    {
        if (Fit == FitText.None || _isFitStale || !IsRunning)
            return;
        _isFitStale = true;
        World.LayoutQueue.Add(this);
    }

    internal override void Resized()
    {
        base.Resized();
        if (Wraps)
            InvalidateFit();
    }

    /// <inheritdoc/>
    protected internal override void Enabled()
    {
        base.Enabled();
        InvalidateFit();
    }

    /// <inheritdoc/>
    protected internal override void Disabled()
    {
        base.Disabled();
        _isFitStale = false;
    }

    /// <summary>The place in a text of one line that is nearest to a point of the rectangle's space.</summary>
    internal int PlaceAt(Vector2 point)
    {
        var x = point.X - LineStart(0).X;
        foreach (var letter in Laid.Letters)
            if (x < letter.X + letter.Advance / 2)
                return letter.At;
        return Text.Length;
    }

    /// <summary>Moves a line that is too long for its rectangle so that a place in it is seen.</summary>
    internal void Reveal(int place)
    {
        var room = this.Rectangle.Width;
        var x = DistanceTo(place);
        Moved = TextSize.X <= room ? null : Math.Clamp(Math.Clamp(Moved ?? 0, x - room, x), 0, TextSize.X - room);
    }

    /// <summary>How far along a line a place in it is.</summary>
    float DistanceTo(int place)
    {
        var x = 0f;
        foreach (var letter in Laid.Letters)
            if (letter.At < place)
                x = letter.X + letter.Advance;
        return x;
    }

    /// <summary>Where the baseline of a line begins in the rectangle's space.</summary>
    Vector2 LineStart(int line)
    {
        var area = this.Rectangle.Area;
        var align = Alignment.Point();
        var laid = Laid;
        var left = area.Min.X + (-Moved ?? (area.Size.X - laid.Lines[line].Width) * align.X);
        var top = area.Max.Y - (area.Size.Y - laid.Size.Y) * (1 - align.Y);
        return new Vector2(left, top - laid.Lines[line].Baseline);
    }

    private protected override void Draw()
    {
        if (Marked.From < Marked.To)
            DrawBar(DistanceTo(Marked.From), DistanceTo(Marked.To), Color.Fade(0.3f));
        if (Shadow.Color.A > 0)
            DrawLetters(Shadow.Offset, Shadow.Color, 0, Shadow.Blur);
        if (Outline.Width > 0)
            DrawLetters(Vector2.Zero, Outline.Color, Outline.Width, 0);
        DrawLetters(Vector2.Zero, null, 0, 0);
        if (Cursor >= 0)
            DrawBar(DistanceTo(Cursor), DistanceTo(Cursor) + Size * 0.08f, Color);
        World.CanvasPicture.Follow(_laidFrom.Font);
    }

    void DrawLetters(Vector2 offset, Color? behind, float growth, float blur)
    {
        var laid = Laid;
        var sheet = World.CanvasPicture.Glyphs;
        for (var line = 0; line < laid.Lines.Count; line++)
        {
            var start = LineStart(line) + offset;
            for (var i = laid.Lines[line].First; i < laid.EndOfLine(line); i++)
            {
                var letter = laid.Letters[i];
                if (letter.IsSpace)
                    continue;
                var slot = sheet.Get(letter.Font, letter.Glyph);
                if (slot.HalfSize == Vector2.Zero)
                    continue;
                // The sheet knows distances up to half its spread only.
                var reach = GlyphSheet.Spread * letter.Size * 0.48f;
                var color = (behind ?? letter.Color) is { } other ? other with { A = other.A * Color.A } : Color;
                ref var quad = ref Add(
                    QuadKind.Glyph,
                    start + new Vector2(letter.X, 0) + slot.Center * letter.Size,
                    slot.HalfSize * letter.Size,
                    color
                );
                quad.Source = slot.Source;
                quad.Spread = GlyphSheet.Spread * letter.Size;
                quad.OutlineWidth = MathF.Min(growth, reach);
                quad.Blur = MathF.Min(blur, reach * 2);
            }
        }
    }

    /// <summary>Draws a bar as high as the line between two distances along it.</summary>
    void DrawBar(float from, float to, Color color) =>
        Add(QuadKind.Plain, LineStart(0) + new Vector2((from + to) / 2, Size * 0.3f), new Vector2(to - from, Size * 1.15f) / 2, color);
}
