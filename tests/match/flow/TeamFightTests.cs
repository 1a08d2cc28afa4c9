/*
 * Checks how a team fight counts lives, gives a last chance and ends. The tests run on the server
 * alone, cause deaths with Kill and compare the model that the match manager keeps after a known
 * time. Short steps before the first check let the match reach its battle state.
 */
namespace Tests.MatchFlow;

public class TeamFightTests
{
    [Fact]
    public void EveryDeathCountsAndALastChanceCanTurnTheFight()
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 2).Begin();
        var model = battle.Get<ManagerNetworkModelsMatchTeamFight>().Model;
        var pair = battle.AddPair();
        // Both teams start with 2 lives. In the third row the first team dies with none left, but
        // the second already has 2 and gains nothing; in the fifth it has 1 and goes back to 2.
        battle.Run(0.1);
        (int Dead, int First, int Second, bool LastChance, bool Blood)[] course =
        [
            (1, 1, 2, false, false),
            (1, 0, 2, true, false),
            // While a team has no lives, each of its deaths gives the other team a life, up to the number at the start.
            (1, 0, 2, true, false),
            (2, 0, 1, true, false),
            (1, 0, 2, true, false),
            (2, 0, 1, true, false),
            (2, 0, 0, false, true),
            // From here on, the next death decides the match.
            (2, 1, 0, true, true),
        ];
        foreach (var expected in course)
        {
            var victim = pair[expected.Dead - 1];
            // Picks the other one of the pair: if 1 dies, index 1 kills; if 2 dies, index 0 does.
            var killer = pair[2 - expected.Dead];
            battle.Kill(victim, killer);
            // Revived at once, so that the same two characters can die eight times.
            victim.Recovery();
            Assert.Equal(
                expected,
                (expected.Dead, model.TeamFirstHealth.Value, model.TeamSecondHealth.Value, model.LastChance.Value, model.BloodBattle.Value)
            );
            battle.Run(1.2);
        }
        // The last row opened a new last chance of 20 s, of which 1.2 s have passed.
        Assert.Equal(19, model.ComebackTimer.Value);
    }

    [Fact]
    public void TheLivesCanBeSetWhileTheMatchRuns()
    {
        using var battle = Match.TeamFight(seconds: 300, lives: 0).Begin();
        var model = battle.Get<ManagerNetworkModelsMatchTeamFight>().Model;
        battle.Run(0.1);
        Assert.Equal((true, false), (model.BloodBattle.Value, model.LastChance.Value));
        model.TeamSecondHealth.Value = 3;
        // The check is called directly, so the result doesn't depend on a further step or a death.
        battle.Get<ManagerControllerMatchTeamFight>().CheckMatchPoints();
        Assert.True(model.LastChance.Value);
    }

    /// <summary>
    /// The timer holds at most 255, so 300 lasts 255 s, and a last chance of 0 still lasts about a
    /// second. The 1000 s of the match keep its own timer from ending it first.
    /// </summary>
    [Theory]
    [InlineData(3, 3)]
    [InlineData(0, 1)]
    [InlineData(300, 255)]
    public void ALastChanceRunsOut(int comeback, int seconds)
    {
        using var battle = Match.TeamFight(seconds: 1000, lives: 1, comeback).Begin();
        var model = battle.Get<ManagerNetworkModelsMatchTeamFight>().Model;
        var pair = battle.AddPair();
        battle.Run(0.1);
        battle.Kill(pair[0], pair[1]);
        Assert.Equal(Math.Min(comeback, 255), model.ComebackTimer.Value);
        // Still running at 95 % of the time, over at 105 %.
        battle.Run(0.95 * seconds);
        Assert.Equal(MatchState.Battle, model.State.Value);
        battle.Run(0.1 * seconds);
        Assert.Equal((MatchState.EndBattle, false), (model.State.Value, model.LastChance.Value));
        var result = battle.Get<ManagerNetworkModelMatchResult>();
        Assert.Equal((false, TeamNumber.Second), (result.IsDraw, result.WinnerTeam));
    }

    [Theory]
    [InlineData(3, new[] { 30, 59, 88 }, 88)]
    [InlineData(0, new int[0], 30)]
    public void TheMatchEndsWithItsTimer(int seconds, int[] steps, int end)
    {
        using var battle = Match.TeamFight(seconds, lives: 5).Begin();
        var model = battle.Get<ManagerNetworkModelsMatchTeamFight>().Model;
        var step = 0;
        var changes = new List<int>();
        battle.Step();
        Assert.Equal((MatchState.Battle, seconds), (model.State.Value, model.Timer.Value));
        model.Timer.OnValueChanged.AddSubscription((_, _) => changes.Add(step));
        // The step is counted before it is made, so a change during the first step of the loop is
        // recorded as 1.
        for (; model.State.Value == MatchState.Battle; battle.Step())
            step++;
        Assert.Equal(steps, changes);
        Assert.Equal(end, step);
        Assert.True(battle.Get<ManagerNetworkModelMatchResult>().IsDraw);
    }
}
