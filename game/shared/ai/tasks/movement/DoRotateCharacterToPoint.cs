namespace Game.Match;

/// <summary>Turns the bot towards a point by one tick's worth, at a speed in degrees per second.</summary>
public sealed class DoRotateCharacterToPoint(Parameter<Vector3> currentTargetPoint, Parameter<float> speedRotation) : AiAction
{
    protected override void Update()
    {
        Agent.TurnTowards(currentTargetPoint.Value - Agent.Position, speedRotation.Value);
        End(true);
    }
}
