/*
 * Plays one team fight with ten soldiers and records its course as text: how long building and
 * baking took, then the score at intervals, then the first errors. The test ends with Assert.Fail,
 * whose message carries that text.
 */
using System.Diagnostics;
using Engine;
using Game.Match;

namespace Tests.MatchFlow;

public class WholeMatches
{
    [Fact]
    public async Task Fight()
    {
        var text = "";
        var watch = Stopwatch.StartNew();
        using var battle = Match.TeamFight(seconds: 120, lives: 6).Play();
        text += $"built {watch.Elapsed}\n";
        await battle.World.Scene.Roots[0].Object.Add<WalkableArea>().Bake();
        text += $"baked {watch.Elapsed} {string.Join(",", battle.World.Scene.Roots.Select(r => r.Object.Name))}\n";
        (battle.Server.Network.Delay, battle.Server.Network.Jitter, battle.Server.Network.Loss) = (0.03, 0.02, 0.03);
        var soldiers = Enumerable.Range(1, 10).Select(id => new Soldier(battle.Add(id, id <= 5 ? TeamNumber.First : TeamNumber.Second), battle.World.Navigation, default)).ToArray();
        var model = battle.Server.Get<ManagerNetworkModelsMatchTeamFight>().Model;
        // At 30 steps a second this allows 150 s, enough for the 120 s of the match and some time
        // to close the room.
        for (var i = 0; i < 30 * 150 && !battle.Server.Battle.RoomCompleted.Value; i++)
        {
            battle.Step();
            foreach (var soldier in soldiers)
                soldier.Act(battle.Server.Clock.Now);
            // One line for each 5 s of the match, with the real time that has passed.
            if (i % 150 == 0)
                text += $"{watch.Elapsed.TotalSeconds:f1} {model.State.Value} {model.Timer.Value} {model.TeamFirstHealth.Value}:{model.TeamSecondHealth.Value} {model.LastChance.Value} {model.ComebackTimer.Value}\n";
        }
        foreach (var e in battle.Server.Errors.Take(5)) text += e + "\n";
        battle.Server.Errors.Clear();
        Assert.Fail(text);
    }
}
