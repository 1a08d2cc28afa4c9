/*
 * Compares two integers by an operator that is chosen as data, and gives that operator's symbol
 * for texts. CheckDaysInGame and CheckMatchCount pass the player's number as left and the authored
 * limit as right, then build their text from the symbol.
 */
namespace ApplicationSystems.DataModels;

public enum CompareOperand
{
    /// <summary>
    /// Also the enum's default value, so a condition whose comparator is not set tests for
    /// equality.
    /// </summary>
    Equal = 0,
    Greater = 1,
    GreaterOrEqual = 2,
    Lower = 3,
    LowerOrEqual = 4,
}

public class LoggerOffers : Logger<LoggerOffers>;

public static class CompareOperandExtension
{
    /// <summary>An unknown operator is logged and gives false.</summary>
    public static bool Compare(this CompareOperand comparator, int left, int right)
    {
        // The operator stands between left and right: Greater with 5 and 3 tests 5 > 3.
        switch (comparator)
        {
            case CompareOperand.Equal:
                return left == right;
            case CompareOperand.Greater:
                return left > right;
            case CompareOperand.GreaterOrEqual:
                return left >= right;
            case CompareOperand.Lower:
                return left < right;
            case CompareOperand.LowerOrEqual:
                return left <= right;
            default:
                LoggerOffers.LogError($"Compatator type:{comparator} is not inplemented");
                return false;
        }
    }

    /// <summary>The operator's symbol.</summary>
    public static string ToGetValue(this CompareOperand comparator) =>
        comparator switch
        {
            CompareOperand.Equal => "==",
            CompareOperand.Greater => ">",
            CompareOperand.GreaterOrEqual => ">=",
            CompareOperand.Lower => "<",
            CompareOperand.LowerOrEqual => "<=",
            _ => "not defined",
        };
}
