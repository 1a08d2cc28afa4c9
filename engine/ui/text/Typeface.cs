namespace Engine;

/// <summary>A source of glyphs by index; 0 is the missing-character glyph. All lengths are in ems.</summary>
abstract class Typeface
{
    public float Ascent { get; protected init; }

    public float Descent { get; protected init; }

    public float LineGap { get; protected init; }

    public abstract int Find(int character);

    public abstract float Advance(int glyph);

    public virtual float Kerning(int left, int right) => 0;

    public abstract GlyphPath Trace(int glyph);
}
