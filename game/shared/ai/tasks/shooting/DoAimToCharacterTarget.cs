namespace Game.Match;

/// <summary>Turns the bot towards a point by one tick's worth, at the speed that the aim curve gives.</summary>
public sealed class DoAimToCharacterTarget(Parameter<Transform?> aimPivot) : AiAction
{
    protected override void Update()
    {
        if (!aimPivot.Value.Exists())
        {
            End(false);
            return;
        }
        var direction = aimPivot.Value.Position - Agent.ShootPivot.Position;
        Agent.TurnTowards(direction, Agent.DefinitionCharacterAI.AimCurve.At(Vectors.Angle(Agent.Model.LookDirection.Value, direction)));
        End(true);
    }
}
