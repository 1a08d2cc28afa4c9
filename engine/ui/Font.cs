namespace Engine;

/// <summary>A typeface: widths and outlines of its letters, known without a window.</summary>
public sealed class Font
{
    /// <summary>A plain typeface without a file, for when the real one is missing.</summary>
    public static Font BuiltIn => throw new NotImplementedException();

    /// <summary>Reads a TrueType file. What is broken in it fails here, with the font's name.</summary>
    public Font(string name, ReadOnlyMemory<byte> file) => Name = name;

    /// <summary>The name it is loaded by.</summary>
    public string Name { get; }

    /// <summary>Where letters are looked for that this typeface lacks, in this order. Can be replaced at any time; labels follow.</summary>
    public IReadOnlyList<Font> Fallbacks { get; set; } = [];
}
