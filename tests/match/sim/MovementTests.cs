using System.Numerics;
using ApplicationSystems;
using Engine;

namespace Tests.Simulation;

public class MovementTests
{
    static readonly Vector3 _open = new(3, 0, -27);

    [Fact]
    public void AJumpIsAMetreHighAndLastsNineTenthsOfASecond()
    {
        using var arena = new Arena();
        var body = arena.Add(_open);
        body.Step(0, 1, times: 3);
        var ground = body.Position.Y;

        body.Step(0, 1, jumps: true);
        var (steps, height) = (1, 0f);
        for (; !body.IsGrounded; steps++)
        {
            Assert.True(body.IsJumped.Value);
            body.Step(0, 1);
            height = MathF.Max(height, body.Position.Y - ground);
        }
        Assert.Equal(1, height, 0.01f);
        Assert.Equal(0.9, steps * World.FixedStep, 0.02);
        body.Step(0, 1);
        Assert.False(body.IsJumped.Value);
        Assert.Equal(ground, body.Position.Y, 1e-4f);
    }

    [Theory]
    [InlineData(127, 0, 5)]
    [InlineData(127, 127, 5)] // No faster across.
    [InlineData(42, 0, 1.654f)] // A slow walk.
    public void TheLengthOfTheInputIsTheSpeed(sbyte x, sbyte y, float speed)
    {
        using var arena = new Arena();
        var body = arena.Add(_open);
        var from = body.Position;
        for (var i = 0; i < 10; i++)
            body.MoveByDirection(new ExactNormalizedVector2(x, y), false);
        Assert.Equal(speed, Vector3.Distance(from, body.Position) / World.FixedDeltaTime / 10, 0.03f);
    }

    [Fact]
    public void WhoWalksOffAnEdgeFallsAndLands()
    {
        using var arena = new Arena();
        // On First's high floor, where nothing shuts off its edge.
        var body = arena.Add(new(-10.5f, 3.01f, -8.6f));
        body.Step(0, 0, times: 2);
        Assert.Equal(3, body.Position.Y, 0.01f);
        var steps = 0;
        for (; body.Position.Y > 0.01f; steps++)
            body.Step(0, 1);
        // Three metres take a little less than 0.8 seconds; the way to the edge comes before.
        Assert.InRange(steps * World.FixedStep, 0.75, 1.2);
        body.Step(0, 0);
        Assert.InRange(body.Velocity.Y, -0.02f, 0);
    }

    [Fact]
    public void WhoBumpsHisHeadFallsAtOnce()
    {
        using var arena = new Arena();
        arena.AddBox(_open + new Vector3(0, 2.1f, 0), new(3, 0.2f, 3));
        var body = arena.Add(_open);
        body.Step(0, 0, times: 2);
        body.Step(0, 0, jumps: true);
        var steps = 1;
        for (; body.Position.Y > 0.01f; steps++)
            body.Step(0, 0);
        Assert.InRange(steps, 5, 9);
    }

    [Fact]
    public void WhatIsPutIntoABodyPushesItOut()
    {
        using var arena = new Arena();
        var body = arena.Add(_open);
        arena.AddBox(_open + new Vector3(0.5f, 1, 0), new(1, 2, 4));
        body.Step(0, 0);
        Assert.Equal(_open.X - 0.355f, body.Position.X, 0.01f);
        Assert.Equal(_open.Z, body.Position.Z, 0.01f);
    }

    /// <summary>What client prediction lives from: place and velocity are all that a body remembers.</summary>
    [Fact]
    public void FromAnyMomentAClientComesToTheServersPlaces()
    {
        using var arena = new Arena();
        var (server, client) = (arena.Add(_open), arena.Add(_open, server: false));
        var random = new Random(7);
        var inputs = new List<(float X, float Z, bool Jumps)>();
        var angle = 1.4f;
        for (var moment = 0; moment < 60; moment++)
        {
            client.Move(server.Position);
            client.Velocity = server.Velocity;
            for (var i = 0; i < 30; i++)
            {
                if (random.Next(8) == 0)
                    angle += random.NextSingle() * 3 - 1.5f;
                inputs.Add((MathF.Cos(angle), MathF.Sin(angle), random.Next(20) == 0));
                server.Step(inputs[^1].X, inputs[^1].Z, inputs[^1].Jumps);
            }
            foreach (var (x, z, jumps) in inputs)
                client.Step(x, z, jumps);
            inputs.Clear();
            Assert.Equal(server.Position, client.Position);
            Assert.Equal(server.Velocity, client.Velocity);
        }
        Assert.True(Vector3.Distance(_open, server.Position) > 10);
    }
}
