namespace Game.Match;

/// <summary>Whether the bot can walk to a point.</summary>
public sealed class CheckPathExists(Parameter<Vector3> point) : AiCondition
{
    readonly NavPath _path = new();

    protected override bool Check() => Agent.World.Navigation.FindPath(Agent.Position, point.Value, _path);
}
