using System.Numerics;
using Engine;

namespace Game.Match;

/// <summary>Picks the longest of a few random views, so that a waiting bot watches lanes and not walls.</summary>
public sealed class SelectOpenLookPoint(Parameter<Vector3> lookPoint) : AiAction
{
    const int Tries = 4;
    const float LongestView = 30;

    protected override void Execute()
    {
        var longest = -1f;
        for (var i = 0; i < Tries; i++)
        {
            var direction = Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(0, Random.Float(0, 360)));
            var view = Agent.MeasureClearance(Agent.ShootPivot.Position, direction, LongestView);
            if (view <= longest)
                continue;
            longest = view;
            lookPoint.Value = CalcLookRotationPointForMove.PointAhead(Agent.Position, direction);
        }
        End(true);
    }
}
