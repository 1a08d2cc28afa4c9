namespace Game.Match;

/// <summary>Whether a point is nearer to the bot than a distance.</summary>
public sealed class CheckPointWithin(Parameter<Vector3> point, float distance) : AiCondition
{
    protected override bool Check() => Vector3.Distance(point.Value, Agent.Position) < distance;
}
