using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>A colour of four floats, 0 to 1. Equality is exact.</summary>
public record struct Color(float R, float G, float B, float A = 1)
{
    /// <summary>Opaque white.</summary>
    public static Color White => new(1, 1, 1);

    /// <summary>Opaque black.</summary>
    public static Color Black => new(0, 0, 0);

    /// <summary>Fully transparent.</summary>
    public static Color Clear => new(0, 0, 0, 0);

    /// <summary>Reads "RRGGBB" or "RRGGBBAA", with or without "#".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        text = text.TrimStart('#');
        color = default;
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var bits))
            return false;
        if (text.Length == 6)
            bits = bits << 8 | 0xFF;
        color = new Color((bits >> 24) / 255f, (bits >> 16 & 0xFF) / 255f, (bits >> 8 & 0xFF) / 255f, (bits & 0xFF) / 255f);
        return true;
    }

    /// <summary>The colour of a text such as "#FF8020"; fails on anything else.</summary>
    public static Color Hex(string text) =>
        TryParse(text, out var color)
            ? color
            : throw new FormatException($"\"{text}\" is not a colour; write \"#RRGGBB\" or \"#RRGGBBAA\".");

    /// <summary>The colour part of the way from one to the other.</summary>
    public static Color Lerp(Color from, Color to, float part)
    {
        var mixed = Vector4.Lerp(from, to, Math.Clamp(part, 0, 1));
        return new Color(mixed.X, mixed.Y, mixed.Z, mixed.W);
    }

    /// <summary>The same colour with another opacity.</summary>
    public readonly Color Fade(float alpha) => this with { A = alpha };

    /// <summary>The product, part by part.</summary>
    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>The four numbers as a vector.</summary>
    public static implicit operator Vector4(Color color) => new(color.R, color.G, color.B, color.A);
}
