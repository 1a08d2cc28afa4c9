using System.Numerics;

namespace Engine;

/// <summary>What a finger does in a step.</summary>
public enum TouchPhase
{
    /// <summary>It has come down.</summary>
    Began,

    /// <summary>It has moved.</summary>
    Moved,

    /// <summary>It lies still.</summary>
    Stationary,

    /// <summary>It has gone up.</summary>
    Ended,

    /// <summary>The system has taken it away.</summary>
    Canceled,
}

/// <summary>A finger on the screen: its number, pixel from the lower left, movement since the last step, and phase.</summary>
public readonly record struct Touch(int FingerId, Vector2 Position, Vector2 Delta, TouchPhase Phase);
