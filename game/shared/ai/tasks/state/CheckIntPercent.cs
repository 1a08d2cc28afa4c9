namespace Game.Match;

/// <summary>Compares a number with a percentage of another, which is truncated towards zero.</summary>
public sealed class CheckIntPercent(Parameter<int> valueTarget, Comparison checkType, Parameter<float> percent, Parameter<int> valueSource)
    : ConditionTask<object>
{
    protected override bool Check() => checkType.Holds(valueTarget.Value, (int)(percent.Value * valueSource.Value / 100));
}
