/*
 * Every half second, prunes the tasks of the first and second team and then tries to add one to
 * each. A task stays while it is young enough and a character of another team can be seen from its
 * place. A new place is a random spot near an enemy, brought down to the level by a ray and kept
 * only if that enemy is visible from it. The creation times in _timeCreateTask are added and
 * removed together with the tasks, because the age check looks up each one.
 */
using Game.Utilities;

namespace Game.Match;

/// <summary>Keeps for each team a few places from which an enemy can be seen, and drops those that are old or see nobody.</summary>
public class ManagerTeamFightTacticsCenter(
    ManagerNetworkModelsCharacters managerModelsCharacters,
    ManagerCheckVisibleServer visibleManager,
    ManagerControllerCharacters managerControllerCharacters,
    World world
) : AbstractManagerAITacticsCenter
{
    const float RayStartHeight = 100;
    const float RayLength = 300;

    readonly Dictionary<ID, double> _timeCreateTask = [];
    readonly CoroutineSystemWaitForSeconds _timer = new(0.5);
    ConfigTeamFightTacticsCenter _config = null!;

    public override void Initialize()
    {
        base.Initialize();
        _config = world.Resources.Load<ConfigTeamFightTacticsCenter>(ConfigTeamFightTacticsCenter.Path)!;
        ProcessAggregator.RegisterIEnumerateProcessor(Process());
    }

    IEnumerator Process()
    {
        while (true)
        {
            UpdateTasks(TeamNumber.First);
            UpdateTasks(TeamNumber.Second);
            yield return _timer;
        }
    }

    void UpdateTasks(TeamNumber team)
    {
        var tasks = TeamTasks[team];
        // Runs backwards because RemoveTaskBase takes the task out of this same list.
        for (var i = tasks.Count - 1; i >= 0; i--)
        {
            var task = (DefendObjectTaskModel)tasks[i];
            if (world.RealTime - _timeCreateTask[task.ID] <= _config.MaxTaskLifeTime && SeesAnyEnemy(task.Position, team))
                continue;
            _timeCreateTask.Remove(task.ID);
            RemoveTaskBase(team, task);
        }
        // The count is compared before the addition, so with the default limit of 5 a team can
        // reach 6 tasks.
        if (tasks.Count > _config.MaxTasksCount || CreateTeamFightTask(team) is not { } created)
            return;
        _timeCreateTask.Add(created.ID, world.RealTime);
        AddTaskBase(team, created);
    }

    /// <summary>Tries one random place around the first living enemy.</summary>
    DefendObjectTaskModel? CreateTeamFightTask(TeamNumber team)
    {
        foreach (var (id, enemy) in managerModelsCharacters.Models)
        {
            if (enemy.Team.Value == team || !enemy.IsAlive)
                continue;
            // The ray starts 100 above the spot and is 300 long, so it finds ground down to 200
            // below the spot's height.
            var above =
                Utils.GetCircleRandomPosition(world.Host.Random, enemy.Position.Value, _config.RandomRadiusCharacter)
                + Vector3.UnitY * RayStartHeight;
            // A failed try gives null without turning to another enemy; the next pass tries again
            // with a new random spot.
            return
                world.Physics.CastRayNearest(above, -Vector3.UnitY, RayLength, Layers.Of(PhysicsLayers.ServerLevel), out var ground)
                && managerControllerCharacters.TryGetController(id, out var controller)
                && Sees(ground.Point, controller)
                ? this.CreateDefendTask(ground.Point, _config.AroundAreaPoint)
                : null;
        }
        return null;
    }

    bool SeesAnyEnemy(Vector3 place, TeamNumber team)
    {
        foreach (var (_, character) in managerControllerCharacters.Controllers)
            if (character.Model.Team.Value != team && Sees(place, character))
                return true;
        return false;
    }

    /// <summary>
    /// Sight starts one unit above the place, not in the ground that the ray hit.
    /// </summary>
    bool Sees(Vector3 place, ControllerCharacter character) =>
        visibleManager.CheckVisibleCharacterFromPosition(
            place + Vector3.UnitY,
            character.CharacterSceneObjectsSettings.Head.Transform.Position
        );
}
