namespace Game.Match;

/// <summary>Whether a task is set and has a type name.</summary>
public sealed class CheckTypeTacticsTask(Parameter<TacticsTaskModel?> task, Parameter<string> type) : AiCondition
{
    protected override bool Check() => task.Value is { } set && set.Type == type.Value;
}
