namespace Engine;

/// <summary>The alignment of something within an area.</summary>
public enum Alignment
{
    /// <summary>Above, to the left.</summary>
    UpperLeft,

    /// <summary>Above, in the middle.</summary>
    UpperCenter,

    /// <summary>Above, to the right.</summary>
    UpperRight,

    /// <summary>Half-way up, to the left.</summary>
    MiddleLeft,

    /// <summary>In the middle.</summary>
    MiddleCenter,

    /// <summary>Half-way up, to the right.</summary>
    MiddleRight,

    /// <summary>Below, to the left.</summary>
    LowerLeft,

    /// <summary>Below, in the middle.</summary>
    LowerCenter,

    /// <summary>Below, to the right.</summary>
    LowerRight,
}
