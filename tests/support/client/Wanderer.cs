/*
 * Steers one client with random input while it runs the battle, and the seed fixes the sequence of
 * choices.
 */
namespace Tests.ClientMatch;

/// <summary>Runs through the arena, turns, stands and jumps at random.</summary>
public sealed class Wanderer(HeadlessClient player, int seed = 1)
{
    readonly Random _random = new(seed);

    public void Wander(PlayedBattle battle, double seconds)
    {
        for (var end = battle.Server.Clock.Now + seconds; battle.Server.Clock.Now < end; )
        {
            var angle = _random.NextSingle() * MathF.Tau;
            player.Look = new(MathF.Cos(angle), 0, MathF.Sin(angle));
            // Next(6) gives 0 to 5, so about one turn in six is spent standing.
            player.Move(_random.Next(6) == 0 ? default : new(player.Look.X, player.Look.Z));
            if (_random.Next(3) == 0)
                player.Jump();
            battle.Run(_random.NextDouble());
        }
    }
}
