/*
 * Checks how far the player's own predicted movement strays from the server's, and how often it is
 * put right. Most tests join a battle, set up the line, let time pass and only then attach
 * PredictionErrors, so that corrections from the settling do not count. battle.Find gives the
 * server's character to compare with or to disturb, and Network.Passes cuts the line at a chosen
 * moment.
 */
namespace Tests.ClientMatch;

public class PredictionTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(0.1)]
    public void AnEvenLineNeverPutsThePlayerRight(double delay)
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = delay;
        // The lead needs time to follow the new delay; corrections from that phase must not be
        // recorded.
        battle.Run(3);
        PredictionErrors errors = new(battle, player);
        var start = player.Position;
        new Wanderer(player).Wander(battle, 40);
        player.Move(default);
        // The client runs ahead of the server, so the two places can be compared exactly only once
        // the last input has arrived and both stand still.
        battle.Run(1);

        Assert.Empty(errors.Corrections);
        Assert.Equal(0, errors.LargestError, 0.01f);
        Assert.Equal(battle.Find(player).MovableComponent.Position, player.Position);
        // Keeps the test from passing with a player who never went anywhere.
        Assert.NotInRange(Vector3.Distance(start, player.Position), 0, 5);
    }

    [Fact]
    public void ABadLinePutsThePlayerRightSeldomAndByLittle()
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = 0.1;
        battle.Server.Network.Jitter = 0.03;
        battle.Server.Network.Loss = 0.05;
        battle.Run(5);
        PredictionErrors errors = new(battle, player);
        new Wanderer(player).Wander(battle, 120);

        // Lost input can make the server move differently from the prediction, so a few
        // corrections are allowed here, but at most four in two minutes.
        Assert.InRange(errors.Corrections.Count, 0, 4);
        Assert.All(errors.Corrections, distance => Assert.InRange(distance, 0, 1));
        Assert.InRange(errors.LongestError, 0, 0.5);
    }

    /// <summary>The player turns back while no datagram reaches the server.</summary>
    [Fact]
    public void AfterLostStepsThePlayerIsSoonPutRight()
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = 0.1;
        player.Move(Vector2.UnitX);
        battle.Run(2);
        PredictionErrors errors = new(battle, player);
        player.Move(-Vector2.UnitX);
        // Cut after the turn, so that the server goes on without knowing of it while the client
        // already runs back.
        battle.Server.Network.Passes = _ => false;
        battle.Run(0.2);
        battle.Server.Network.Passes = null;
        battle.Run(1);

        Assert.NotEmpty(errors.Corrections);
        Assert.InRange(errors.LongestError, 0.1, 0.5);
        // The new direction must reach the server once the line is back, though the player does
        // not send it anew.
        Assert.Equal(battle.Find(player).Model.MoveDirection.Value.Vector, -Vector2.UnitX);
    }

    [Theory]
    [InlineData(0.1f, 0)]
    [InlineData(0.15f, 1)]
    public void SmallDifferencesAreLetBe(float difference, int corrections)
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Run(1);
        var truth = battle.Find(player);
        var prediction = player.Get<ManagerPrediction>();
        // Only the server's character is shifted, so the client learns of it from a snapshot. The
        // tolerance lies between the two cases: 0.1 is ignored, 0.15 is corrected.
        truth.Move(truth.MovableComponent.Position + new Vector3(difference, 0, 0));
        // Without a newer snapshot there must be no second correction.
        battle.Server.Network.Passes = _ => prediction.OutOfSyncCount == 0;
        battle.Run(0.5);
        Assert.Equal(corrections, prediction.OutOfSyncCount);
    }

    [Fact]
    public void APlayerWhoIsPushedIsPutRightOnce()
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = 0.1;
        battle.Run(3);
        PredictionErrors errors = new(battle, player);
        player.Move(Vector2.UnitY);
        battle.Run(1);
        // Moves the character on the server alone while the client keeps predicting the run. The
        // lower bound of 0.2 below equals two trips at a delay of 0.1 s.
        battle.Find(player).Move(new(0, 0, -27));
        battle.Run(1);

        Assert.Single(errors.Corrections);
        Assert.InRange(errors.LongestError, 0.2, 0.5);
    }

    /// <summary>The player holds the stick forward through death and respawn.</summary>
    [Fact]
    public void ANewLifeBeginsWithoutAStumble()
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = 0.1;
        player.Move(Vector2.UnitY);
        battle.Run(2);
        var truth = battle.Find(player);
        truth.Kill();
        battle.Run(1);
        Assert.False(player.IsPlaying);

        // Attached after the death, so that only the new life is measured. The stick is still held
        // forward, as Move has not been called since.
        PredictionErrors errors = new(battle, player);
        truth.Move(new(0, 0, -27));
        truth.Recovery();
        battle.Run(1);
        Assert.True(player.IsPlaying);
        Assert.Empty(errors.Corrections);
    }

    [Fact]
    public void TheEndOfAnotherCharacterStopsNobody()
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        var other = battle.World.Copy(battle.World.Resources.Load<CharacterSettings>(SoldierBody.ServerTemplate)!);
        // The message names a character that is not the player's, so the player's own prediction
        // must go on.
        player.Get<ManagerPrediction>().StopPrediction(new(other, new(), new()));
        var start = player.Position;
        player.Move(Vector2.UnitY);
        battle.Run(1);
        Assert.NotEqual(start, player.Position);
    }
}
