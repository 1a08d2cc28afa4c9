using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What a quad is painted with.</summary>
public enum QuadKind
{
    /// <summary>Vertex colours only.</summary>
    Plain,

    /// <summary>Vertex colours multiplied by the batch's texture.</summary>
    Textured,

    /// <summary>
    /// Vertex colours inside the glyph's shape, which is read from the glyph sheet. The sheet has other glyphs right beside it.
    /// </summary>
    Glyph,

    /// <summary>Vertex colours, left out behind the shape that casts the shadow, because that shape may be transparent.</summary>
    Shadow,
}

/// <summary>
/// One shape of the canvases' picture, in pixels from the lower left. Laid out so that an array of them can go to the graphics
/// card as it is, one instance a quad.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct CanvasQuad
{
    /// <summary>The quad's centre.</summary>
    public Vector2 Center;

    /// <summary>From the middle to the middle of the right edge.</summary>
    public Vector2 Right;

    /// <summary>From the middle to the middle of the upper edge.</summary>
    public Vector2 Up;

    /// <summary>The radial fill amount, clockwise from the top, from 0 to 1.</summary>
    public float Turn;

    /// <summary>A <see cref="QuadKind"/>.</summary>
    public float Kind;

    /// <summary>
    /// Place on the texture or on the glyph sheet, 0 to 1: left, upper, right, lower edge. For a shadow, X and Y are the offset from its
    /// centre to that of the shape that casts it.
    /// </summary>
    public Vector4 Source;

    /// <summary>The upper left, upper right, lower right and lower left corner: a radius if positive, a cut if negative.</summary>
    public Vector4 Corners;

    /// <summary>The part that is seen, 0 to 1 of the quad from its lower left: left, lower, right, upper edge.</summary>
    public Vector4 Part;

    /// <summary>The pixels outside of which nothing is seen: left, lower, right, upper edge.</summary>
    public Vector4 Clip;

    /// <summary>Colour of the upper left corner, as all colours here a byte each for red (the lowest), green, blue and alpha.</summary>
    public uint UpperLeft;

    /// <summary>Colour of the upper right corner.</summary>
    public uint UpperRight;

    /// <summary>Colour of the lower right corner.</summary>
    public uint LowerRight;

    /// <summary>Colour of the lower left corner.</summary>
    public uint LowerLeft;

    /// <summary>Colour of a shape's outline.</summary>
    public uint OutlineColor;

    /// <summary>Width of a shape's outline, inwards from its edge; for a letter, how far it is grown beyond its edge.</summary>
    public float OutlineWidth;

    /// <summary>Width over which the edge fades, half of it outside; 0 for a sharp edge.</summary>
    public float Blur;

    /// <summary>For a letter: pixels from the lowest to the highest value of the glyph sheet.</summary>
    public float Spread;
}

/// <summary>
/// A run of quads that one call can draw. The texture is null if no quad has one; the material is null for the canvas' default.
/// </summary>
public readonly record struct CanvasBatch(int First, int Count, Texture? Texture, Material? Material);
