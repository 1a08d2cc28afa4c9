namespace Game.Match;

/// <summary>
/// Picks a point to one side of a long way, so that bots with the same destination spread over the map's lanes instead of walking
/// in single file. Fails if the way is short, or if the point would make it much longer or make the bot double back.
/// </summary>
public sealed class SelectDetour(Parameter<Vector3> destination, Parameter<Vector3> detour) : AiAction
{
    const int Tries = 3;
    const float ShortestWay = 14;
    const float LongestStretch = 1.35f;
    const float SharpestTurn = 70;

    readonly NavPath _first = new();
    readonly NavPath _second = new();

    protected override void Execute()
    {
        var way = (destination.Value - Agent.Position) with { Y = 0 };
        if (way.Length() >= ShortestWay && Navigation.FindPath(Agent.Position, destination.Value, _first))
        {
            var longest = _first.Length * LongestStretch;
            for (var i = 0; i < Tries; i++)
            {
                var aside = new Vector3(way.Z, 0, -way.X) * Random.Float(-0.4f, 0.4f);
                if (
                    Navigation.Sample(Agent.Position + way * Random.Float(0.35f, 0.7f) + aside, 2, out var point)
                    && LiesOnTheWay(point, longest)
                )
                {
                    detour.Value = point;
                    End(true);
                    return;
                }
            }
        }
        End(false);
    }

    bool LiesOnTheWay(Vector3 point, float longest) =>
        Navigation.FindPath(Agent.Position, point, _first)
        && Navigation.FindPath(point, destination.Value, _second)
        && _first.Length + _second.Length <= longest
        && Vectors.Angle(_first.Corners[^1] - _first.Corners[^2], _second.Corners[1] - _second.Corners[0]) <= SharpestTurn;
}
