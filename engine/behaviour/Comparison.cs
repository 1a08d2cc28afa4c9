namespace Engine;

/// <summary>How two numbers are compared in a tree.</summary>
public enum Comparison
{
    /// <summary>The values are equal.</summary>
    Equal,

    /// <summary>The first is greater.</summary>
    Greater,

    /// <summary>The first is less.</summary>
    Less,

    /// <summary>The first is greater or the same.</summary>
    GreaterOrEqual,

    /// <summary>The first is less or the same.</summary>
    LessOrEqual,
}
