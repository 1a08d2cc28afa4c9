namespace Engine;

/// <summary>A transition between two states, taken when all its conditions hold.</summary>
public sealed class AnimatorTransition
{
    readonly AnimatorGraph _graph;
    readonly List<Condition> _conditions = [];

    internal AnimatorTransition(AnimatorGraph graph, AnimatorState to, float blendSeconds)
    {
        _graph = graph;
        To = to;
        BlendSeconds = blendSeconds;
    }

    internal AnimatorState To { get; }

    internal float BlendSeconds { get; }

    internal bool WaitsForEnd { get; private set; }

    internal bool HasTrigger { get; private set; }

    internal float StartTime { get; private set; }

    /// <summary>Skips the beginning of the next state: it starts at this share of its length.</summary>
    public AnimatorTransition StartingAt(float normalizedTime)
    {
        StartTime = normalizedTime;
        return this;
    }

    /// <summary>Only when the state has played through once.</summary>
    public AnimatorTransition AtEnd()
    {
        WaitsForEnd = true;
        return this;
    }

    /// <summary>Adds the condition that a bool parameter is true.</summary>
    public AnimatorTransition When(string name) => Ask(name, ParameterKind.Bool, Test.Is, 1);

    /// <summary>Adds the condition that a bool parameter is false.</summary>
    public AnimatorTransition Unless(string name) => Ask(name, ParameterKind.Bool, Test.Is, 0);

    /// <summary>Only once a trigger is set, which this uses up.</summary>
    public AnimatorTransition On(string trigger)
    {
        HasTrigger = true;
        return Ask(trigger, ParameterKind.Trigger, Test.Is, 1);
    }

    /// <summary>Adds the condition that an int parameter equals a value.</summary>
    public AnimatorTransition Is(string name, int value) => Ask(name, ParameterKind.Int, Test.Is, value);

    /// <summary>Adds the condition that an int parameter differs from a value.</summary>
    public AnimatorTransition IsNot(string name, int value) => Ask(name, ParameterKind.Int, Test.IsNot, value);

    /// <summary>Only while a float is above a value.</summary>
    public AnimatorTransition Above(string name, float value) => Ask(name, ParameterKind.Float, Test.Above, value);

    /// <summary>Only while a float is below a value.</summary>
    public AnimatorTransition Below(string name, float value) => Ask(name, ParameterKind.Float, Test.Below, value);

    AnimatorTransition Ask(string name, ParameterKind kind, Test test, double value)
    {
        _conditions.Add(new Condition(_graph.FindOrAdd(name, kind), kind, test, value));
        return this;
    }

    internal bool IsOpen(ReadOnlySpan<double> values)
    {
        foreach (var condition in _conditions)
        {
            var value = values[condition.Parameter];
            var holds = condition.Test switch
            {
                Test.Is => value == condition.Value,
                Test.IsNot => value != condition.Value,
                Test.Above => value > condition.Value,
                _ => value < condition.Value,
            };
            if (!holds)
                return false;
        }
        return true;
    }

    internal void ConsumeTriggers(Span<bool> used)
    {
        foreach (var condition in _conditions)
            if (condition.Kind == ParameterKind.Trigger)
                used[condition.Parameter] = true;
    }

    enum Test
    {
        Is,
        IsNot,
        Above,
        Below,
    }

    readonly record struct Condition(int Parameter, ParameterKind Kind, Test Test, double Value);
}
