using EngineCore.CoroutineSystem;

namespace Tests.ClientMatch;

public class ServerTimeTests
{
    /// <summary>
    /// Frames come slightly late, and some take long. Apart from those, no two steps may get the same tick, and none may be skipped.
    /// </summary>
    [Fact]
    public void EachStepFindsTheNextTick()
    {
        using var battle = new PlayedBattle();
        var player = battle.Add(new ModelPlayerState { playerId = 1 });
        var ticks = player.Get<ManagerClientServerTickUpdater>();
        var clock = battle.Server.Clock;
        var random = new Random(1);
        var last = clock.Now;
        var due = clock.Now;
        var known = 0;
        var isEven = false;
        player.Get<EngineComponentFixedUpdateTimeProvider>().OnUpdate += () =>
        {
            if (isEven)
                Assert.Equal(known + 1, ticks.GetCurrentServerWorldIDWithoutOffset());
            known = ticks.GetCurrentServerWorldIDWithoutOffset();
        };
        for (var frame = 0; frame < 6000; frame++)
        {
            isEven = frame % 300 > 2;
            due += 1 / 60.0 + (frame % 300 == 0 ? random.NextDouble() / 2 : 0);
            clock.WaitUntil(due + random.NextDouble() * 0.005);
            battle.World.Step(clock.Now - last);
            last = clock.Now;
        }
        Assert.Empty(battle.Server.Errors);
        Assert.InRange(known, 3000, 4000);
    }

    /// <summary>The lead follows a small change of the delay one tick at a time, and a large one at once.</summary>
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

    /// <summary>The server's clock is measured every few seconds, each time a little differently.</summary>
    [Theory]
    [InlineData(60, 0, 0.026)]
    [InlineData(60, 0, 0.032)]
    [InlineData(30, 0, 0.05)]
    [InlineData(30, 0.3, 0.03)]
    public void OnAnEvenLineThePlayerDoesNotStumble(double framesPerSecond, double unevenness, double delay)
    {
        using var battle = new PlayedBattle { FrameSeconds = 1 / framesPerSecond };
        var random = new Random(3);
        battle.Framed += () => battle.FrameSeconds = (1 + unevenness * random.NextDouble()) / framesPerSecond;
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = delay;
        Wanderer wanderer = new(player);
        wanderer.Wander(battle, 20);
        var input = player.Input.InputClient;
        var last = input.ToStateID;
        List<int> advances = [];
        player.Get<EngineComponentFixedUpdateTimeProvider>().OnUpdate += () =>
        {
            advances.Add(input.ToStateID - last);
            last = input.ToStateID;
        };
        wanderer.Wander(battle, 40);
        Assert.All(advances, ticks => Assert.Equal(1, ticks));
    }
}
