using Game.Utilities;

namespace Game.Match;

/// <summary>Picks a reachable place some way off: a cover spot, or any ground if the level has none. Fails if a few tries find none.</summary>
public sealed class SelectRoamPosition(Parameter<Vector3> movePosition) : AiAction
{
    const int Tries = 4;
    const float Nearest = 6;
    const float Farthest = 20;

    readonly NavPath _path = new();

    protected override void Execute()
    {
        var spots = Agent.Resolve<ManagerHideaways>().GetHideaways;
        for (var i = 0; i < Tries; i++)
        {
            var near = spots is { Count: > 0 }
                ? PickRandom(spots).Position
                : Utils.GetCircleRandomPosition(Random, Agent.Position, Farthest, Nearest / Farthest);
            if (
                Navigation.Sample(near, Nearest, out var point)
                && Navigation.FindPath(Agent.Position, point, _path)
                && _path.Length >= Nearest
            )
            {
                movePosition.Value = point;
                End(true);
                return;
            }
        }
        End(false);
    }
}
