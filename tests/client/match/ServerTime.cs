using ApplicationSystems.DataModels;
using Engine;
using Game.Match;

namespace Tests.ClientMatch;

public class ServerTime
{
    /// <summary>Steps that come up to five milliseconds early or late must not find the same tick twice, and then miss one.</summary>
    [Fact]
    public void EachStepFindsTheNextTick()
    {
        using var battle = new PlayedBattle();
        var player = battle.Add(new ModelPlayerState { playerId = 1 });
        var ticks = player.Get<ManagerClientServerTickUpdater>();
        var (clock, random) = (battle.Server.Clock, new Random(1));
        var start = clock.Now;
        for (var step = 1; step <= 600; step++)
        {
            clock.WaitUntil(start + step * World.FixedStep + (step == 1 ? 0 : random.NextDouble() * 0.01 - 0.005));
            battle.World.Step(World.FixedStep);
            Assert.Equal(step - 1, ticks.GetCurrentServerWorldIDWithoutOffset());
        }
    }

    /// <summary>A small change is followed tick by tick, a great one at once.</summary>
    [Fact]
    public void TheLeadFollowsTheLine()
    {
        using var battle = new PlayedBattle();
        battle.Server.Network.Delay = 0.05;
        var player = battle.Join(1, TeamNumber.First);
        var overtaking = player.Get<ManagerClientTicksServerOvertaking>();
        List<int> leads = [];
        battle.Framed += () =>
        {
            if (leads.Count == 0 || leads[^1] != overtaking.OvertakingValue)
                leads.Add(overtaking.OvertakingValue);
        };
        battle.Run(2);
        battle.Server.Network.Delay = 0.11;
        battle.Run(9);
        battle.Server.Network.Delay = 0.31;
        battle.Run(9);
        Assert.Equal([5, 6, 7, 13], leads);
        // The input still comes before its tick.
        Assert.Equal(0.62, player.Get<ManagerClientTimeSynchronization>().AveragePing, 0.04);
    }
}
