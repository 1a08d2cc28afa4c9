/*
 * Checks how held points drain the health of the other team, and how a capture point match ends.
 * Hold sets the owners directly on the server's models, without characters that capture them, and
 * the tests then step the battle.
 */
using Tests.Simulation;

namespace Tests.MatchFlow;

public class CapturePointMatchTests
{
    static void Hold(ServerBattle battle, params TeamNumber[] owners)
    {
        // Zip stops at the shorter list, so points without a given owner stay as they are.
        foreach (var (point, owner) in battle.Get<ManagerNetworkModelsCapturePoints>().Models.Values.Zip(owners))
            point.TeamOwner.Value = owner;
    }

    [Theory]
    [InlineData(0, 0, 100, 100)]
    [InlineData(1, 0, 100, 98)]
    [InlineData(2, 1, 98, 95)]
    // 2 + 3 + 4.5 = 9.5, which is rounded to the even number 10.
    [InlineData(0, 3, 90, 100)]
    public void PointsWearTheOthersDown(int ofFirst, int ofSecond, int first, int second)
    {
        using var battle = Match.CapturePoint(seconds: 100, health: 100).Begin();
        var model = battle.Get<ManagerNetworkModelsMatchCapturePoint>().Model;
        Hold(battle, [.. Enumerable.Repeat(TeamNumber.First, ofFirst), .. Enumerable.Repeat(TeamNumber.Second, ofSecond)]);
        // One second of play is one round of damage: the first point costs 2 and the second 3, so
        // two points take 100 to 95.
        while (model.Timer.Value != 99)
            battle.Step();
        Assert.Equal((first, second), (model.TeamFirstHealth.Value, model.TeamSecondHealth.Value));
    }

    /// <summary>
    /// Two held points cost 5 a second, more than the 3 health of the first row. The second row
    /// starts both teams at zero, which is a draw, though WinnerTeam still reads Second. The third
    /// runs out of time.
    /// </summary>
    [Theory]
    [InlineData(3, 2, TeamNumber.Second, false)]
    [InlineData(0, 9, TeamNumber.First, true)]
    [InlineData(100, 1, TeamNumber.Second, false)]
    public void TheMatchEndsWhenATeamOrTheTimeIsOut(int health, int seconds, TeamNumber holder, bool isDraw)
    {
        using var battle = Match.CapturePoint(seconds, health).Begin();
        Hold(battle, holder, holder);
        battle.Run(1.2);
        var result = battle.Get<ManagerNetworkModelMatchResult>();
        Assert.Equal((true, isDraw, TeamNumber.Second), (result.MatchIsCompleted.Value, result.IsDraw, result.WinnerTeam));
    }
}
