/*
 * Lets one of two joined players walk for a second and writes the positions that the clients see,
 * and the server's for the walker, to the test output without checking them.
 */
using Game.Match;
using Xunit.Abstractions;
namespace Tests.Simulation;
public class Scratch(ITestOutputHelper output)
{
    [Fact]
    public void Walk()
    {
        using var battle = new ServerBattle();
        var one = battle.Join(1, TeamNumber.First);
        var two = battle.Join(2, TeamNumber.Second);
        output.WriteLine($"{one.Character!.Position.Value} {two.Character!.Position.Value}");
        one.Move = new System.Numerics.Vector2(0, 1);
        battle.Run(1);
        output.WriteLine($"{one.Character!.Position.Value} {two.Character!.Position.Value} {battle.Find(one).Model.Position.Value}");
    }
}
