/*
 * Maps each comparison to a test on the sign of CompareTo; a value outside the enum throws.
 */
namespace Engine;

/// <summary>Evaluates a <see cref="Comparison"/>.</summary>
public static class Comparisons
{
    /// <summary>Whether the comparison holds between two values.</summary>
    public static bool Holds<T>(this Comparison comparison, T a, T b)
        where T : IComparable<T> =>
        comparison switch
        {
            // For 3 and 5 CompareTo is negative, so Less and LessOrEqual hold.
            Comparison.Equal => a.CompareTo(b) == 0,
            Comparison.Greater => a.CompareTo(b) > 0,
            Comparison.Less => a.CompareTo(b) < 0,
            Comparison.GreaterOrEqual => a.CompareTo(b) >= 0,
            Comparison.LessOrEqual => a.CompareTo(b) <= 0,
            _ => throw new ArgumentOutOfRangeException(nameof(comparison)),
        };
}
