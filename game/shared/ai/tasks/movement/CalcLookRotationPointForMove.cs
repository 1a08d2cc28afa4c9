namespace Game.Match;

/// <summary>Gives a level point far ahead on the line from one position through another.</summary>
public sealed class CalcLookRotationPointForMove(
    Parameter<Vector3> movePosition,
    Parameter<Vector3> calcLookPoint,
    Parameter<Vector3> fromPosition
) : AiAction
{
    const float Distance = 100;

    public static Vector3 PointAhead(Vector3 from, Vector3 direction) => from + (Vectors.Normalize(direction) * Distance) with { Y = 0 };

    protected override void Execute()
    {
        calcLookPoint.Value = PointAhead(fromPosition.Value, movePosition.Value - fromPosition.Value);
        End(true);
    }
}
