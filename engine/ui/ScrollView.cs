using System.Numerics;

namespace Engine;

/// <summary>A window onto something larger that is dragged, thrown or wheeled through it. Add a <see cref="Mask"/> to hide what is outside.</summary>
public sealed class ScrollView : Component
{
    /// <summary>What moves: a rectangle below this object's.</summary>
    public Rectangle? Content { get; set; }

    /// <summary>True if it moves from left to right.</summary>
    public bool IsHorizontal { get; set; }

    /// <summary>True if it moves from top to bottom.</summary>
    public bool IsVertical { get; set; } = true;

    /// <summary>What is seen: 0 is the start (left, top), 1 the end. Setting another place raises <see cref="Scrolled"/> and stops a glide.</summary>
    public Vector2 Position { get; set; }

    /// <summary>After each change of the position, by a pointer, while gliding or from code.</summary>
    public event Action<Vector2>? Scrolled;
}
