namespace Game.Match;

/// <summary>Picks the longest of a few random views, so that a waiting bot watches lanes and not walls.</summary>
public sealed class SelectOpenLookPoint(Parameter<Vector3> lookPoint) : AiAction
{
    const float LongestView = 30;

    protected override void Execute()
    {
        var direction = PickOpenDirection(Agent.ShootPivot.Position, LongestView);
        lookPoint.Value = CalcLookRotationPointForMove.PointAhead(Agent.Position, direction);
        End(true);
    }
}
