using System.Numerics;

namespace Engine;

/// <summary>Shows a band through some points that always turns its broad side to the camera.</summary>
public sealed class LineRenderer : Renderer
{
    /// <summary>Number of points. New ones are at the origin.</summary>
    public int Count { get; set; }

    /// <summary>True if the points move with the object, false if they are places in the world.</summary>
    public bool IsLocal { get; set; }

    /// <summary>Width in metres at the first point.</summary>
    public float StartWidth { get; set; } = 0.05f;

    /// <summary>Width in metres at the last point.</summary>
    public float EndWidth { get; set; } = 0.05f;

    /// <summary>Colour at the first point.</summary>
    public Color StartColor { get; set; } = Color.White;

    /// <summary>Colour at the last point.</summary>
    public Color EndColor { get; set; } = Color.White;

    /// <summary>One of the points.</summary>
    public Vector3 this[int index] { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <inheritdoc/>
    public override Bounds Bounds => throw new NotImplementedException();
}
