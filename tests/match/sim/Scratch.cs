using System.Numerics;
using Xunit.Abstractions;
namespace Tests.Simulation;
public class Scratch(ITestOutputHelper output)
{
    [Fact]
    public void Jump()
    {
        using var arena = new Arena();
        var body = arena.AddBody(new(0, 0, -27));
        for (var i = 0; i < 5; i++) body.Step(new(0, 1));
        for (var i = 0; i < 40; i++)
        {
            body.Step(new(0, 1), i == 0);
            output.WriteLine($"{i} {body.Position} v{body.Velocity.Y:f4} g{body.IsGrounded} j{body.IsJumped.Value}");
        }
    }
}
