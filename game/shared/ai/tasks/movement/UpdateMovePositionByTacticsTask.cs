using Game.Utilities;

namespace Game.Match;

/// <summary>Picks a random walkable point within a defend task's radius; fails for any other task or if there is no ground.</summary>
public sealed class UpdateMovePositionByTacticsTask(Parameter<TacticsTaskModel?> tacticsTask, Parameter<Vector3> movePosition) : AiAction
{
    const float InnerFraction = 0.2f;

    protected override void Execute()
    {
        if (
            tacticsTask.Value is DefendObjectTaskModel task
            && Navigation.Sample(
                Utils.GetCircleRandomPosition(Random, task.Position, task.Radius, InnerFraction),
                task.Radius,
                out var point
            )
        )
        {
            movePosition.Value = point;
            End(true);
        }
        else
            End(false);
    }
}
