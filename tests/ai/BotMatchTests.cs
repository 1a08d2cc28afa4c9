/*
 * Plays a whole match between two teams of bots and checks both its outcome and how the bots
 * behaved. The test steps the battle itself and calls Observe after each step, which feeds the
 * watches and captures that are judged at the end.
 */
namespace Tests.Bots;

public class BotMatchTests
{
    [Theory]
    [InlineData(Constants.Matches.TEAM_FIGHT)]
    [InlineData(Constants.Matches.CAPTURE_POINT)]
    public void BetterBotsWinAMatchInWhichNobodyIsStuckOrStandsAbout(string mode)
    {
        using var match = new BotMatch(1, "SceneGame_level_1", mode, CreateTeam(-10, accuracy: 60), CreateTeam(-20, accuracy: 25));
        while (!match.IsOver)
        {
            match.Battle.Step();
            match.Observe();
        }

        Assert.True(match.Result.MatchIsCompleted.Value);
        Assert.Equal(TeamNumber.First, match.Result.WinnerTeam);
        // Ten rows must be bots that dealt damage, so one idle bot fails the test even if its team
        // wins.
        Assert.Equal(10, match.Result.Players.Values.Count(row => row.IsBot && row.DealDamages > 0));
        Assert.Empty(match.Watches.SelectMany(watch => watch.StuckAt));
        Assert.All(match.Watches, watch => Assert.InRange(watch.LongestIdle, 0, 12));
        Assert.All(match.Watches, watch => Assert.InRange(watch.FastestTurn, 100, 450));
        Assert.All(match.Points, point => Assert.Contains((point, TeamNumber.First), match.Captures));

        // One more second, after which the brains must have let go of movement, trigger and aim.
        match.Battle.Run(1);
        Assert.All(match.Battle.Get<ManagerControllerCharacters>().Controllers.Values, BrainRig.AssertAtRest);
    }

    /// <summary>Bots that differ from others in their accuracy alone.</summary>
    static List<DefinitionParamsAi> CreateTeam(int firstID, float accuracy)
    {
        var team = BotMatch.Team(1000, firstID);
        foreach (var bot in team)
        {
            // Accuracy falls by half at long range, so the teams compare as 60 to 25 near and 30
            // to 12.5 far.
            bot.AccuracyLowDistance = accuracy;
            bot.AccuracyHighDistance = accuracy / 2;
            bot.FirstInventory = "Def_Weapon_Separator";
            bot.SecondInventory = null;
        }
        return team;
    }
}
