namespace Game.Match;

/// <summary>Copies one reference to a tree into another.</summary>
public sealed class SetBehaviourTreeVariable(Parameter<TreeBuilder?> valueA, Parameter<TreeBuilder?> valueB) : ActionTask<object>
{
    protected override void Execute()
    {
        valueA.Value = valueB.Value;
        End(true);
    }
}
