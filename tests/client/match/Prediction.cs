/*
 * Sends a player in a hundred random directions for 0.3 s each, with a jump at every other one,
 * lets it rest for a second and ends in Assert.Fail, whose message carries the corrections, the
 * lead, both positions and the errors.
 */
using Game.Match;

namespace Tests.ClientMatch;

public class Prediction
{
    [Fact]
    public void Walks()
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        var random = new Random(1);
        for (var i = 0; i < 100; i++)
        {
            var angle = random.NextSingle() * MathF.Tau;
            player.Move(new(MathF.Cos(angle), MathF.Sin(angle)));
            if (i % 2 == 0) player.Jump();
            battle.Run(0.3);
        }
        player.Move(default);
        battle.Run(1);
        var lead = player.Get<ManagerClientTicksServerOvertaking>().OvertakingValue;
        Assert.Fail($"corrections {player.Get<ManagerPrediction>().OutOfSyncCount} lead {lead} {player.Position} {battle.Find(player).MovableComponent.Position} {string.Join(";", battle.Server.Errors)}");
    }
}
