namespace Engine;

/// <summary>Succeeds with a probability given in percent, and fails otherwise.</summary>
public sealed class Chance(Parameter<float> percent) : Node
{
    private protected override Outcome Go(float seconds) => percent.Value > Tree.Random.Int(0, 100) ? Outcome.Success : Outcome.Failure;
}
