/*
 * Tests a value against a target with a comparison chosen at run time.
 */
namespace EngineCore.Aggregators;

public enum ComparisonType
{
    Less,
    LessOrEqual,
    Equal,
    NotEqual,
    GreaterOrEqual,
    Greater,
}

public static class ComparisonHelper
{
    public static bool MathCompareResult<T>(T value, T targetValue, ComparisonType comparisonType)
        where T : IComparable<T>
    {
        // CompareTo promises only a sign, so the result is tested against zero. For 3 against 5 it
        // is negative: Less, LessOrEqual and NotEqual hold. Equality here is that of CompareTo,
        // not of Equals.
        var order = value.CompareTo(targetValue);
        return comparisonType switch
        {
            ComparisonType.Less => order < 0,
            ComparisonType.LessOrEqual => order <= 0,
            ComparisonType.Equal => order == 0,
            ComparisonType.NotEqual => order != 0,
            ComparisonType.GreaterOrEqual => order >= 0,
            ComparisonType.Greater => order > 0,
            _ => throw new ArgumentOutOfRangeException(nameof(comparisonType), comparisonType, null),
        };
    }
}
