using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What a quad is painted with.</summary>
public enum QuadKind
{
    /// <summary>Its colours alone.</summary>
    Plain,

    /// <summary>Its colours times the batch's texture.</summary>
    Textured,

    /// <summary>Its colours where the glyph sheet's distance says that the letter is.</summary>
    Glyph,
}

/// <summary>
/// One shape of the canvases' picture, in pixels from the lower left. Laid out so that an array of them can go to the graphics
/// card as it is, one instance a quad.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct CanvasQuad
{
    /// <summary>The middle.</summary>
    public Vector2 Center;

    /// <summary>From the middle to the middle of the right edge.</summary>
    public Vector2 Right;

    /// <summary>From the middle to the middle of the upper edge.</summary>
    public Vector2 Up;

    /// <summary>Angle of a clock's hand up to which it is seen, in turns from the top; 1 for all of it.</summary>
    public float Turn;

    /// <summary>A <see cref="QuadKind"/>.</summary>
    public float Kind;

    /// <summary>Place on the texture, 0 to 1: left, upper, right, lower edge.</summary>
    public Vector4 Source;

    /// <summary>The upper left, upper right, lower right and lower left corner: a radius if positive, a cut if negative.</summary>
    public Vector4 Corners;

    /// <summary>The part that is seen, 0 to 1 of the quad from its lower left: left, lower, right, upper edge.</summary>
    public Vector4 Part;

    /// <summary>The pixels outside of which nothing is seen: left, lower, right, upper edge.</summary>
    public Vector4 Clip;

    /// <summary>Colours of the upper left, upper right, lower right and lower left corner, a byte each for red (lowest), green, blue and alpha.</summary>
    public uint UpperLeft, UpperRight, LowerRight, LowerLeft;

    /// <summary>Colour of the outline.</summary>
    public uint OutlineColor;

    /// <summary>Width of the outline: inwards from a shape's edge, outwards from a letter's.</summary>
    public float OutlineWidth;

    /// <summary>Width over which the edge fades, half of it outside; 0 for a sharp edge.</summary>
    public float Blur;

    /// <summary>For a letter: pixels from the darkest to the brightest value of the glyph sheet.</summary>
    public float Spread;
}

/// <summary>Quads that one call can draw.</summary>
public readonly record struct CanvasBatch(int First, int Count, Texture? Texture, Material? Material);

/// <summary>
/// Distances to the edges of all letters in use, a byte each: 128 on the edge, more within. Upload it again when
/// <see cref="Version"/> has changed.
/// </summary>
public sealed class GlyphSheet
{
    internal GlyphSheet()
    {
    }

    /// <summary>Bytes in a row.</summary>
    public int Width => throw new NotImplementedException();

    /// <summary>Rows.</summary>
    public int Height => throw new NotImplementedException();

    /// <summary>The distances, the upper row first.</summary>
    public ReadOnlySpan<byte> Pixels => throw new NotImplementedException();

    /// <summary>Changes with the content.</summary>
    public int Version => throw new NotImplementedException();
}

/// <summary>
/// All that the canvases of a world show, in the order in which it is painted. Made when asked for, and anew only if something
/// has changed.
/// </summary>
public sealed class CanvasPicture
{
    internal CanvasPicture()
    {
    }

    /// <summary>The shapes, the hindmost first.</summary>
    public ReadOnlySpan<CanvasQuad> Quads => throw new NotImplementedException();

    /// <summary>Runs of quads with the same texture and material, in their order.</summary>
    public ReadOnlySpan<CanvasBatch> Batches => throw new NotImplementedException();

    /// <summary>The letters.</summary>
    public GlyphSheet Glyphs => throw new NotImplementedException();

    /// <summary>Changes whenever <see cref="Quads"/> or <see cref="Batches"/> do.</summary>
    public int Version => throw new NotImplementedException();
}

public sealed partial class World
{
    /// <summary>The mouse and the fingers on the canvases.</summary>
    public Pointers Pointers => field ??= new();

    /// <summary>What the canvases show now.</summary>
    public CanvasPicture CanvasPicture => field ??= new();
}
