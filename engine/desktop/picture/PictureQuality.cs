namespace Engine.Desktop;

/// <summary>How well worlds are drawn, from the best to the fastest. Each level also makes the savings of those before it.</summary>
public enum PictureQuality
{
    /// <summary>Soft shadows and multisampled edges.</summary>
    Full,

    /// <summary>The shadow map has half the resolution.</summary>
    CoarseShadows,

    /// <summary>Edges are not multisampled.</summary>
    HardEdges,

    /// <summary>
    /// For a processor that does the graphics card's work: lighting per vertex, one shadow sample, no blending between mipmap levels
    /// and fewer bones per vertex.
    /// </summary>
    Simple,
}
