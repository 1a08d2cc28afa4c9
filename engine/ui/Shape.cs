using System.Numerics;

namespace Engine;

/// <summary>A corner that is rounded or cut off.</summary>
public readonly record struct Corner(float Size, bool IsCut = false)
{
    /// <summary>A corner cut off straight, at this distance from where the edges would meet.</summary>
    public static Corner Cut(float size) => new(size, true);

    /// <summary>A corner rounded with this radius.</summary>
    public static implicit operator Corner(float radius) => new(radius);
}

/// <summary>The four corners of a shape; sharp unless set.</summary>
public readonly record struct Corners(Corner UpperLeft, Corner UpperRight, Corner LowerRight, Corner LowerLeft)
{
    /// <summary>Four equal corners.</summary>
    public Corners(Corner all)
        : this(all, all, all, all) { }
}

/// <summary>A line along the inner edge of an image, or around the letters of a label.</summary>
public readonly record struct Outline(Color Color, float Width);

/// <summary>A shadow behind an image or a text, moved by an offset and blurred over a width, in units.</summary>
public readonly record struct Shadow(Color Color, Vector2 Offset, float Blur = 0);
