namespace Engine;

/// <summary>Where a font has its letters from. Letters go by numbers; 0 is the sign for a missing one. All lengths are in ems.</summary>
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
