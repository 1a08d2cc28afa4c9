using System.Numerics;

namespace Engine;

/// <summary>A part of a texture that is shown as one picture, in the world or on a canvas.</summary>
public sealed class Sprite
{
    /// <summary>The whole texture.</summary>
    public Sprite(string name, Texture texture)
        : this(name, texture, Vector2.Zero, new Vector2(texture.Width, texture.Height)) { }

    /// <summary>A part of a texture, by its upper left corner and its size in pixels.</summary>
    public Sprite(string name, Texture texture, Vector2 corner, Vector2 size)
    {
        Name = name;
        Texture = texture;
        Size = size;
        var whole = new Vector2(texture.Width, texture.Height);
        UvMin = corner / whole;
        UvMax = (corner + size) / whole;
    }

    /// <summary>The name it is loaded by.</summary>
    public string Name { get; }

    /// <summary>The texture it lies on.</summary>
    public Texture Texture { get; }

    /// <summary>Width and height in pixels.</summary>
    public Vector2 Size { get; }

    /// <summary>Place of the upper left corner on the texture, 0 to 1.</summary>
    public Vector2 UvMin { get; }

    /// <summary>Place of the lower right corner on the texture, 0 to 1.</summary>
    public Vector2 UvMax { get; }

    /// <summary>The point of the sprite that lies at the object's position, 0 to 1 from the lower left corner.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    /// <summary>Pixels of one metre when shown in the world.</summary>
    public float PixelsPerMeter { get; init; } = 100;

    /// <summary>The nine-slice borders in pixels: left, bottom, right and top.</summary>
    public Vector4 Border { get; init; }
}
