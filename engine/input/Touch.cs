using System.Numerics;

namespace Engine;

/// <summary>The state of a touch in one step.</summary>
public enum TouchPhase
{
    /// <summary>The finger has touched the screen.</summary>
    Began,

    /// <summary>The finger has moved.</summary>
    Moved,

    /// <summary>The finger has not moved.</summary>
    Stationary,

    /// <summary>The finger was lifted.</summary>
    Ended,

    /// <summary>The system has taken it away.</summary>
    Canceled,
}

/// <summary>A finger on the screen: its number, pixel from the lower left, movement since the last step, and phase.</summary>
public readonly record struct Touch(int FingerId, Vector2 Position, Vector2 Delta, TouchPhase Phase);
