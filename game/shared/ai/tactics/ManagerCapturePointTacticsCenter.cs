/*
 * Works out a priority for each pair of team and capture point, waits a second and starts over. A
 * null priority withdraws the pair's task; a number publishes one if there is none yet and
 * refreshes its priority. The published task of each pair is remembered in _innerTasks, so its id
 * and performers last while only the priority changes. Initialize loads the config before it
 * registers the loop, because each pass reads it.
 */
using Game.Utilities;

namespace Game.Match;

/// <summary>Sends each team to attack the points that it does not own, and to defend its own while enemies are on or near them.</summary>
public class ManagerCapturePointTacticsCenter(
    IDefinitionHolder definitionHolder,
    ManagerNetworkModelsCapturePoints managerModelsCapturePoints,
    ManagerNetworkModelsCharacters managerModelsCharacters,
    World world
) : AbstractManagerAITacticsCenter
{
    readonly Dictionary<(TeamNumber Team, ID Point), TacticsTaskModel> _innerTasks = [];
    readonly CoroutineSystemWaitForSeconds _timer = new(1);
    ConfigCapturePointTacticsCenter _config = null!;

    public override void Initialize()
    {
        base.Initialize();
        _config = world.Resources.Load<ConfigCapturePointTacticsCenter>(ConfigCapturePointTacticsCenter.Path)!;
        ProcessAggregator.RegisterIEnumerateProcessor(Process());
    }

    IEnumerator Process()
    {
        while (true)
        {
            UpdateTasks();
            yield return _timer;
        }
    }

    void UpdateTasks()
    {
        foreach (var team in Teams)
        foreach (var (_, point) in managerModelsCapturePoints.Models)
            UpdateTask(team, point);
    }

    void UpdateTask(TeamNumber team, ModelCapturePoint point)
    {
        var definition = (DefinitionCapturePoint)definitionHolder[point.DefinitionID];
        var position = definition.Place!.Position;
        var priority = point.TeamOwner.Value == team ? GetDefendPriority(team, point, position) : _config.PriorityAttackEnemyCapturePoint;
        if (priority is null)
        {
            if (_innerTasks.Remove((team, point.ID), out var obsolete))
                RemoveTaskBase(team, obsolete);
            return;
        }
        if (!_innerTasks.TryGetValue((team, point.ID), out var task))
        {
            // Attack and defence share this kind of task, since both mean being within the capture
            // radius. A change of owner therefore keeps the task as long as the priority does not
            // become null.
            task = this.CreateDefendTask(position, definition.captureSelector.radius);
            _innerTasks.Add((team, point.ID), task);
            AddTaskBase(team, task);
        }
        task.Priority = priority.Value;
    }

    /// <summary>Null if no enemy threatens the point.</summary>
    int? GetDefendPriority(TeamNumber team, ModelCapturePoint point, Vector3 position)
    {
        var on = 0;
        var near = 0;
        foreach (var (id, character) in managerModelsCharacters.Models)
        {
            if (!character.IsAlive || Utils.Match.GetUnionType(character.Team.Value, team) != UnionType.Enemy)
                continue;
            if (point.EntitiesOnPoint.Contains(id))
                on++;
            else if (Vector3.Distance(character.Position.Value, position) <= _config.AroundAreaCapturePoint)
                near++;
        }
        // With the default config, two enemies on the point and one near it give 2 * 5 + 1 * 3 =
        // 13, against 5 for an attack. An enemy on the point is not counted as near too.
        return on + near == 0 ? null : on * _config.PriorityDefendTeamCapturePoint + near * _config.PriorityDefendAroundCapturePoint;
    }
}
