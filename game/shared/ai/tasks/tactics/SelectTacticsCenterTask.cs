/*
 * Scores the team's tasks by priority, lowered for tasks that already have performers, and uses
 * walking distance to choose among the highest. The winner replaces the selected task only if it
 * is a defend task and beats it. The selection is cleared when there is no tactics center or no
 * task.
 */
namespace Game.Match;

/// <summary>
/// Chooses the team task to follow: the nearest of those with the highest priority. Success means that a new task was selected;
/// failure means that the current one stays, or that there is none.
/// </summary>
public sealed class SelectTacticsCenterTask(
    Parameter<TacticsTaskModel?> selectedTask,
    Parameter<int> additionalModifierCurrentPerformedTask
) : AiAction
{
    const float UnreachableDistance = 100000;

    readonly NavPath _path = new();

    protected override void Execute()
    {
        if (Agent.TacticsCenter is not { } center || GetHighPriorityTacticsTask(center) is not var (best, bestScore))
        {
            selectedTask.Value = null;
            End(false);
            return;
        }
        var isBetter = best is DefendObjectTaskModel && IsBetterThanSelected(center, best, bestScore);
        if (isBetter)
            selectedTask.Value = best;
        End(isBetter);
    }

    bool IsBetterThanSelected(ITacticsCenter center, TacticsTaskModel best, float bestScore)
    {
        if (selectedTask.Value is not { } current)
            return true;
        if (current.ID == best.ID)
            return false;
        // A task that the center no longer knows is replaced whatever its score.
        if (!center.ExistTask(current.ID))
            return true;
        if (current is not DefendObjectTaskModel)
            throw new NotSupportedException($"Not supported: {best.GetType().Name} or {current.GetType().Name}");
        // The current task's priority is not lowered by its performers, unlike the rival's. With a
        // modifier of 2, a current task of priority 10 and distance cost 1 scores 9 and stays
        // against a rival of priority 10 with one performer, which scores 8 at best.
        return current.Priority - GetDistanceCost(current) < bestScore;
    }

    (TacticsTaskModel Task, float Score)? GetHighPriorityTacticsTask(ITacticsCenter center)
    {
        var tasks = center.TeamTasks[Agent.Model.Team.Value];
        var highest = int.MinValue;
        foreach (var task in tasks)
            highest = Math.Max(highest, CalcCurrentPriorityTask(center, task));
        (TacticsTaskModel Task, float Score)? best = null;
        foreach (var task in tasks)
        {
            // Distance never lifts a task over one of higher priority; it only separates equals.
            // On equal scores the earlier task in the list stays.
            if (CalcCurrentPriorityTask(center, task) != highest)
                continue;
            var score = highest - GetDistanceCost(task);
            if (best is null || score > best.Value.Score)
                best = (task, score);
        }
        return best;
    }

    int CalcCurrentPriorityTask(ITacticsCenter center, TacticsTaskModel task) =>
        task.Priority - center.GetPerformersTask(task.ID) * additionalModifierCurrentPerformedTask.Value;

    float GetDistanceCost(TacticsTaskModel task)
    {
        var distancePerPoint = Agent.DefinitionParamsAi.PriorityDistanceCost;
        // Zero or less turns the distance cost off, and also avoids a division by zero.
        if (distancePerPoint <= 0)
            return 0;
        var distance = DistanceToTacticsTask(task);
        // With 20 units per point, a path of 50 costs 2.5 points. Paths of up to 1 unit are free.
        return distance > 1 ? distance / distancePerPoint : 0;
    }

    /// <summary>
    /// Tasks of other kinds and those without a path get the huge distance, so they lose to
    /// reachable ones of equal priority while distance has a cost.
    /// </summary>
    float DistanceToTacticsTask(TacticsTaskModel task) =>
        task is DefendObjectTaskModel defend
        && Navigation.Sample(defend.Position, defend.Radius, out _)
        && Navigation.FindPath(Agent.Position, defend.Position, _path)
            ? _path.Length
            : UnreachableDistance;
}
