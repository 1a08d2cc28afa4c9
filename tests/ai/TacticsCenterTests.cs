/*
 * Checks which tasks the tactics center offers each team as enemies and the owners of points
 * change. The tests never ask the center to recalculate: they change the battle, let it run for a
 * moment and read TeamTasks again.
 */
using Tests.Simulation;

namespace Tests.Bots;

public class TacticsCenterTests
{
    [Fact]
    public void ATeamFightKeepsSixTasksThatSeeAnEnemyForTwentySecondsAtMost()
    {
        using var battle = new ServerBattle();
        var center = battle.Get<ITacticsCenter>();
        var enemy = battle.CreateCharacter(TeamNumber.Second, Vector3.Zero);
        battle.Run(19);
        // Copied into an array, because the center's own collection changes while the battle goes
        // on, and the IDs of these six are needed later.
        var tasks = center.TeamTasks[TeamNumber.First].Cast<DefendObjectTaskModel>().ToArray();
        Assert.Equal(6, tasks.Length);
        Assert.All(tasks, task => Assert.InRange((task.Position with { Y = 0 }).Length(), 0, 15));
        Assert.Empty(center.TeamTasks[TeamNumber.Second]);

        // Performers 3 and 4 share one task. Stopping 3 must leave 4 in place, hence a count of 1.
        center.StartPerformedTask(tasks[0].ID, new(3));
        center.StartPerformedTask(tasks[0].ID, new(4));
        center.StopAllPerformerTask(new(3));
        Assert.Equal(1, center.GetPerformersTask(tasks[0].ID));

        // The battle is now at 19 + 21 = 40 seconds, so tasks made in the first 19 are older than
        // 20. New ones may have replaced them, which is why the IDs are compared and not the
        // number.
        battle.Run(21);
        Assert.DoesNotContain(tasks, task => center.ExistTask(task.ID));

        battle.Get<ManagerControllerCharacters>().RemoveController(enemy.ID);
        battle.Run(0.6);
        Assert.Empty(center.TeamTasks[TeamNumber.First]);
    }

    [Fact]
    public void AnOwnedPointIsDefendedByTheNumberOfEnemiesOnAndNearIt()
    {
        using var battle = new ServerBattle(1, new() { matchType = Constants.Matches.CAPTURE_POINT });
        // Set before the first Run, so that every priority in this test is worked out with the
        // value 3.
        battle
            .World.Resources.Load<ConfigCapturePointTacticsCenter>(ConfigCapturePointTacticsCenter.Path)!
            .PriorityDefendAroundCapturePoint = 3;
        var tasks = battle.Get<ITacticsCenter>().TeamTasks;
        var middle = battle.Get<ManagerNetworkModelsCapturePoints>().Models.Values.Single(point => point.DefinitionID == "Capture_B");
        middle.TeamOwner.Value = TeamNumber.First;
        battle.Run(1.1);
        Assert.Equal([5, 5], Priorities(TeamNumber.First));
        Assert.Equal([5, 5, 5], Priorities(TeamNumber.Second));

        // Before the enemies come, the owned point gives its team no third task. With enemies at x
        // = -1, 1 and 7 there is one of priority 13, and it goes when they die.
        var enemies = new[] { -1, 1, 7 }.Select(x => battle.CreateCharacter(TeamNumber.Second, new(x, 0, 0))).ToList();
        battle.Run(1.7);
        Assert.Equal([5, 5, 13], Priorities(TeamNumber.First));

        enemies.ForEach(enemy => enemy.Kill());
        battle.Run(1.1);
        Assert.Equal([5, 5], Priorities(TeamNumber.First));

        IEnumerable<int> Priorities(TeamNumber team) => tasks[team].Select(task => task.Priority);
    }
}
