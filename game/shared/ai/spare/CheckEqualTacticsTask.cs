namespace Game.Match;

/// <summary>Whether two tasks are the same, or both unset.</summary>
public sealed class CheckEqualTacticsTask(Parameter<TacticsTaskModel?> taskA, Parameter<TacticsTaskModel?> taskB) : AiCondition
{
    protected override bool Check() => taskA.Value?.ID == taskB.Value?.ID;
}
