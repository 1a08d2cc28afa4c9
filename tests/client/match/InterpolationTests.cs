/*
 * Checks how a watching client turns buffered states of a character into movement, and how the
 * server judges shots at a target that the shooter sees late. The first test feeds
 * InterpolationCharacterData by hand; the others run whole battles through PlayedBattle, where
 * frames and server steps share one clock. Where the line is bad, the players join before delay,
 * jitter and loss are set, and some seconds pass before anything is measured.
 */
namespace Tests.ClientMatch;

public class InterpolationTests
{
    /// <summary>The states of ticks 100, 101 and 104 say that something is at 0, 1 and 7 m.</summary>
    [Theory]
    [InlineData(99, 0)]
    [InlineData(100.5, 0.5)]
    [InlineData(102, 3)]
    [InlineData(103.5, 6)]
    [InlineData(110, 7)]
    public void BetweenTwoStatesLiesTheWayFromOneToTheOther(double tick, float place)
    {
        ModelCharacter model = new();
        InterpolationCharacterData data = new(model);
        var shown = float.NaN;
        data.OnInterpolatePosition += position => shown = position.X;
        data.Interpolate(3.3f);
        // NaN counts as equal to itself here, so this holds only while an empty buffer yields no
        // position.
        Assert.Equal(float.NaN, shown);

        // The last two entries must change nothing: a second state for tick 104 and a late one for
        // tick 99 both say 50, yet tick 110 still gives 7 and tick 99 gives 0. Tick 102 is a third
        // of the way from 101 to 104, so it gives 1 + 6 / 3 = 3.
        foreach (var (state, x) in new[] { (100, 0), (101, 1), (104, 7), (104, 50), (99, 50) })
        {
            model.Position.Value = new(x, 0, 0);
            data.FillContainer(state * World.FixedDeltaTime);
        }
        var time = (float)(tick * World.FixedStep);
        data.Interpolate(time);
        Assert.Equal(place, shown, 0.01f);
        // Clearing must keep the older neighbour of the given time; for tick 102 that is the state
        // of tick 101.
        data.ClearOldBuffer(time);
        data.Interpolate(time);
        Assert.Equal(place, shown, 0.01f);
    }

    [Fact]
    public void OthersGlideOverABadLine()
    {
        using var battle = new PlayedBattle();
        var runner = battle.Join(1, TeamNumber.First);
        var watcher = battle.Join(2, TeamNumber.Second);
        battle.Server.Network.Delay = 0.1;
        battle.Server.Network.Jitter = 0.03;
        battle.Server.Network.Loss = 0.05;
        battle.Run(5);
        var seen = watcher.Others.Single();
        var time = watcher.Get<ManagerInterpolation>();
        var last = seen.Position;
        var largestLeap = 0f;
        var largestDelay = 0f;
        battle.Framed += () =>
        {
            var way = new Vector2(seen.Position.X - last.X, seen.Position.Z - last.Z).Length();
            last = seen.Position;
            // Takes off 5 m for each second, about 0.083 m in a frame of 1/60 s, so only the
            // excess counts. Height is left out.
            largestLeap = MathF.Max(largestLeap, way - 5 * battle.World.FrameTime);
            largestDelay = MathF.Max(largestDelay, time.LastReceivedWorldTime - time.WorldTimeVisible);
        };
        // Short enough that the watching player does not count as inactive.
        new Wanderer(runner).Wander(battle, 9);
        Assert.InRange(largestLeap, 0, 0.04f);
        Assert.InRange(largestDelay, 0.1f, 0.25f);
    }

    [Fact]
    public void AViewThatFailsStopsNobodyElse()
    {
        using var battle = new PlayedBattle();
        var runner = battle.Join(1, TeamNumber.First);
        var watcher = battle.Join(2, TeamNumber.Second);
        InterpolationCharacterData broken = new(watcher.Character!);
        var calls = 0;
        broken.OnInterpolatePosition += _ =>
        {
            // Only the first call throws. The handler that PlayedBattle.Add hooks up puts the
            // exception into Server.Errors.
            if (calls++ == 0)
                throw new TimeoutException();
        };
        watcher.Get<ManagerInterpolation>().RegisterInterpolationEntity(broken);
        battle.Run(0.2);
        Assert.IsType<TimeoutException>(Assert.Single(battle.Server.Errors));
        battle.Server.Errors.Clear();

        var start = watcher.Others.Single().Position;
        runner.Move(Vector2.UnitY);
        battle.Run(1);
        Assert.NotEqual(start, watcher.Others.Single().Position);
    }

    /// <summary>The target runs to and fro before a sniper who sees it a quarter of a second late.</summary>
    [Fact]
    public void AShotHitsWhatThePlayerSaw()
    {
        using var battle = new PlayedBattle();
        var sniper = battle.Join(1, TeamNumber.First);
        var target = battle.Join(2, TeamNumber.Second);
        battle.Find(sniper).Move(new(-12, 0, 0));
        battle.Find(target).Move(new(4, 0, 0));
        battle.Find(target).Model.Health = 1000;
        battle.Server.Network.Delay = 0.1;
        battle.Server.Network.Jitter = 0.03;
        battle.Server.Network.Loss = 0.1;
        var rifle = sniper.Get<ManagerNetworkModelsWeapons>().GetWeaponsForOwner(sniper.Character!.ID)[1];
        sniper.Input.SendWeaponChange(rifle.ID);
        sniper.Input.SendIsAim(true);
        battle.Run(3);

        var shots = 0;
        // Counted on the server's model, and only after the weapon change and the aim have had
        // three seconds to arrive.
        battle.Find(sniper).CurrentActiveWeapon!.Model.OnShoot.AddSubscription((_, _) => shots++);
        var hits = 0;
        battle.Server.Get<ManagerNetworkModelGlobalGameData>().BattleEvents.OnCharacterTakeDamage.AddSubscription((_, _) => hits++);
        sniper.Target = sniper.FindEnemy();
        sniper.IsFiring = true;
        for (var turn = 0; turn < 12; turn++)
        {
            target.Move(new(0, turn % 2 == 0 ? 1 : -1));
            battle.Run(0.4);
        }
        // The server has the target further along its way than the sniper sees it, so each shot
        // must be judged by the place that was seen. The range below keeps 0 == 0 from passing.
        Assert.Equal(shots, hits);
        Assert.InRange(hits, 3, 12);
    }
}
