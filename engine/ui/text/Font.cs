using System.Text;

namespace Engine;

/// <summary>A typeface: widths and outlines of its letters, known without a window.</summary>
public sealed class Font
{
    /// <summary>Reads a TrueType file. One that is broken or of another kind fails here, with the font's name.</summary>
    public Font(string name, ReadOnlyMemory<byte> file)
        : this(name, TrueType.Read(name, file)) { }

    Font(string name, Typeface face)
    {
        Name = name;
        Face = face;
    }

    /// <summary>A plain typeface without a file, for when the real one is missing.</summary>
    public static Font BuiltIn { get; } = new("built in", new StrokeFace());

    /// <summary>The name it is loaded by.</summary>
    public string Name { get; }

    /// <summary>Where letters are looked for that this typeface lacks, in this order. Can be replaced at any time; labels follow.</summary>
    public IReadOnlyList<Font> Fallbacks
    {
        get;
        set
        {
            if (this == BuiltIn)
                throw new InvalidOperationException("The built-in font is shared and can't be given fallbacks.");
            field = value;
            Version++;
        }
    } = [];

    /// <summary>The same letters with fallbacks of their own, for another world.</summary>
    public Font Copy() => new(Name, Face) { Fallbacks = Fallbacks };

    /// <summary>Where the letters come from.</summary>
    internal Typeface Face { get; }

    /// <summary>Changes when letters may be found elsewhere than before.</summary>
    internal int Version { get; private set; }

    /// <summary>From the baseline up to the top of a line, in ems.</summary>
    internal float Ascent => Face.Ascent;

    /// <summary>From the baseline down to the bottom of a line, in ems.</summary>
    internal float Descent => Face.Descent;

    /// <summary>From one baseline to the next, in ems.</summary>
    internal float LineHeight => Face.Ascent + Face.Descent + Face.LineGap;

    /// <summary>Where a character is drawn from: this font, the first fallback that has it, the built-in one, or this font's sign for a missing letter.</summary>
    internal (Font Font, int Glyph) Find(Rune character)
    {
        if (Face.Find(character.Value) is var own and > 0)
            return (this, own);
        var fallbacks = Fallbacks;
        for (var i = 0; i < fallbacks.Count; i++)
            if (fallbacks[i].Face.Find(character.Value) is var found and > 0)
                return (fallbacks[i], found);
        return BuiltIn.Face.Find(character.Value) is var plain and > 0 ? (BuiltIn, plain) : (this, 0);
    }

    /// <summary>Distance from a letter to the next, in ems.</summary>
    internal float Advance(int glyph) => Face.Advance(glyph);

    /// <summary>What is added to that distance between two letters.</summary>
    internal float Kerning(int left, int right) => Face.Kerning(left, right);
}
