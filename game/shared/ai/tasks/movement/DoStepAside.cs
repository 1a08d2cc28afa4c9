namespace Game.Match;

/// <summary>Walks a few steps into open space without a path, which frees a bot that is caught on an edge or is off the mesh.</summary>
public sealed class DoStepAside(Parameter<Vector3> currentTargetPoint) : AiAction
{
    const float Distance = 2.5f;
    const float KneeHeight = 0.5f;

    protected override void Execute()
    {
        var direction = PickOpenDirection(Agent.Position + Vector3.UnitY * KneeHeight, Distance);
        currentTargetPoint.Value = Agent.Position + direction * Distance;
        Bot.Walk(new(direction.X, direction.Z));
    }

    protected override void Update()
    {
        if (Elapsed * Bot.Definition.speed < Distance)
            return;
        Bot.Stand();
        End(true);
    }
}
