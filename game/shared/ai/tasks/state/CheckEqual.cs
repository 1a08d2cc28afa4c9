namespace Game.Match;

/// <summary>Whether two values are equal.</summary>
public sealed class CheckEqual<T>(Parameter<T> a, Parameter<T> b) : ConditionTask<object>
{
    protected override bool Check() => EqualityComparer<T>.Default.Equals(a.Value, b.Value);
}
