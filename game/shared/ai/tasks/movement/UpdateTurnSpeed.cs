namespace Game.Match;

/// <summary>Eases a turn in and out: the speed builds up over some ticks, and falls with the angle that is left.</summary>
public sealed class UpdateTurnSpeed(Parameter<Vector3> lookPoint, Parameter<float> speed) : AiAction
{
    const float MaxSpeed = 280;
    const float Acceleration = 1200;
    const float SpeedPerDegree = 5;

    protected override void Execute()
    {
        var angle = Vectors.Angle(Agent.Model.LookDirection.Value, lookPoint.Value - Agent.Position);
        speed.Value = Math.Min(Math.Min(angle * SpeedPerDegree, MaxSpeed), speed.Value + Acceleration * Seconds);
        End(true);
    }
}
