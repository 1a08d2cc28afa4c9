/*
 * Checks how a character's body moves through the level: jumps, speed, falls, collisions, and
 * whether a client can repeat the server's movement. A test creates an arena, may add boxes, adds
 * a body and then steps it by hand with a direction and a jump flag. Results are read from the
 * body's position, velocity and ground state. Most checks start from the same open spot and allow
 * a small tolerance, but the comparison of client and server is exact.
 */
namespace Tests.Simulation;

public class MovementTests
{
    static readonly Vector3 _open = new(3, 0, -27);

    [Fact]
    public void AJumpIsAMetreHighAndLastsNineTenthsOfASecond()
    {
        using var arena = new Arena();
        var body = arena.Add(_open);
        // Lets the body settle first, because the height of the jump is measured from this ground
        // level.
        body.Step(0, 1, times: 3);
        var ground = body.Position.Y;

        body.Step(0, 1, jumps: true);
        // Starts at 1 because the step that began the jump belongs to its duration.
        var steps = 1;
        var height = 0f;
        for (; !body.IsGrounded; steps++)
        {
            Assert.True(body.IsJumped.Value);
            body.Step(0, 1);
            height = MathF.Max(height, body.Position.Y - ground);
        }
        Assert.Equal(1, height, 0.01f);
        Assert.Equal(0.9, steps * World.FixedStep, 0.02);
        // The jump flag is still set in the loop's last pass before landing, so it is checked
        // after one more step on the ground.
        body.Step(0, 1);
        Assert.False(body.IsJumped.Value);
        Assert.Equal(ground, body.Position.Y, 1e-4f);
    }

    /// <summary>
    /// An input of 127 is full speed, and shorter ones scale with their length: 42 / 127 * 5 is
    /// about 1.654.
    /// </summary>
    [Theory]
    [InlineData(127, 0, 5)]
    [InlineData(127, 127, 5)] // not faster diagonally
    [InlineData(42, 0, 1.654f)] // a slow walk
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
        // On the upper floor of the first team's base, at an edge without a railing.
        var body = arena.Add(new(-10.5f, 3.01f, -8.6f));
        body.Step(0, 0, times: 2);
        Assert.Equal(3, body.Position.Y, 0.01f);
        var steps = 0;
        for (; body.Position.Y > 0.01f; steps++)
            body.Step(0, 1);
        // Three metres take a little less than 0.8 seconds; the way to the edge comes before.
        Assert.InRange(steps * World.FixedStep, 0.75, 1.2);
        // After landing, the speed gathered in the fall must be gone, or it would carry over into
        // the next fall.
        body.Step(0, 0);
        Assert.InRange(body.Velocity.Y, -0.02f, 0);
    }

    [Fact]
    public void WhoBumpsHisHeadFallsAtOnce()
    {
        using var arena = new Arena();
        // The underside of the box is at 2.1 - 0.1 = 2 metres, low enough to stop a jump that
        // would rise a full metre.
        arena.AddBox(_open + new Vector3(0, 2.1f, 0), new(3, 0.2f, 3));
        var body = arena.Add(_open);
        body.Step(0, 0, times: 2);
        body.Step(0, 0, jumps: true);
        var steps = 1;
        for (; body.Position.Y > 0.01f; steps++)
            body.Step(0, 0);
        Assert.InRange(steps, 5, 9);
    }

    /// <summary>A box that only touches the side of a character must not carry him, because he could neither fall nor jump there.</summary>
    [Fact]
    public void NobodyHangsOnAnEdgeBesideHisFeet()
    {
        using var arena = new Arena();
        arena.AddBox(_open + new Vector3(0, 0.17f, 0), new(1, 0.34f, 4));
        // The box ends 0.5 from its centre, so the body's axis is 0.33 outside it. That is less
        // than the body's reach of about 0.355, so the two overlap slightly at the side.
        var body = arena.Add(_open + new Vector3(0.83f, 1, 0));
        body.Step(0, 0, times: 30);
        Assert.Equal(0, body.Position.Y, 0.01f);
        Assert.True(body.IsGrounded);
    }

    [Fact]
    public void WhatIsPutIntoABodyPushesItOut()
    {
        using var arena = new Arena();
        var body = arena.Add(_open);
        arena.AddBox(_open + new Vector3(0.5f, 1, 0), new(1, 2, 4));
        body.Step(0, 0);
        // The near face of the box runs through the body's axis at 0.5 - 0.5 = 0, so the body has
        // to move by its own reach. Z stays as it was, since the push goes the shortest way out.
        Assert.Equal(_open.X - 0.355f, body.Position.X, 0.01f);
        Assert.Equal(_open.Z, body.Position.Z, 0.01f);
    }

    [Fact]
    public void WhereverAPlayerGetsHeStaysInTheLevelAndGetsAwayAgain()
    {
        using var arena = new Arena();
        var body = arena.Add(_open);
        // The fixed seed makes the trips the same in every run, so a failure can be repeated.
        var random = new Random(1);
        List<Vector3> places = [_open];
        HashSet<(float, float, float)> known = [];
        // Even trips jump. Every fourth trip draws from all places, the others from the newest
        // quarter: with 100 places, from index 75 to 99. With a single place the range is 0 to 1,
        // which still yields index 0.
        for (var trip = 0; trip < 6000; trip++)
        {
            // Starts mostly from the places that were found last, in order to find new ones.
            Run(
                places[random.Next(trip % 4 == 0 ? 0 : places.Count * 3 / 4, places.Count)],
                random.NextSingle() * MathF.Tau,
                jumps: trip % 2 == 0
            );
            var place = body.Position;
            // Clamp returns the place unchanged only if it lies within the bounds, so equality
            // means the body is still inside the level.
            Assert.Equal(place, Vector3.Clamp(place, new(-22.2f, 0, -29.7f), new(22.2f, 6, 29.7f)));
            // Rounding to whole metres keeps one place per cell, so that the list doesn't fill up
            // with near duplicates.
            if (body.IsGrounded && known.Add((MathF.Round(place.X), MathF.Round(place.Y), MathF.Round(place.Z))))
                places.Add(place);
        }
        // The lower bound makes sure that the next check covers a good part of the level and not
        // just the start.
        Assert.InRange(places.Count, 1200, 4000);
        // From each place, one of eight directions 45 degrees apart has to lead more than a metre
        // away.
        Assert.All(
            places,
            place => Assert.Contains(Enumerable.Range(0, 8), direction => Run(place, direction * MathF.Tau / 8, jumps: true) > 1)
        );

        float Run(Vector3 from, float angle, bool jumps)
        {
            body.Move(from);
            // Clears the speed of the previous trip, which would otherwise distort this one.
            body.Velocity = default;
            body.Step(MathF.Cos(angle), MathF.Sin(angle), jumps, times: 40);
            return Vector3.Distance(from, body.Position);
        }
    }

    /// <summary>Client prediction relies on this: position and velocity are the whole state of a moving character.</summary>
    [Fact]
    public void FromAnyMomentAClientComesToTheServersPlaces()
    {
        using var arena = new Arena();
        var server = arena.Add(_open);
        var client = arena.Add(_open, server: false);
        var random = new Random(7);
        var inputs = new List<(float X, float Z, bool Jumps)>();
        var angle = 1.4f;
        for (var moment = 0; moment < 60; moment++)
        {
            // Only position and velocity are handed over, so any other state that affects movement
            // would make the two bodies drift apart in the replay.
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
            // The next round starts from the server's new state, so inputs already replayed must
            // not be applied again.
            inputs.Clear();
            Assert.Equal(server.Position, client.Position);
            Assert.Equal(server.Velocity, client.Velocity);
        }
        // Two bodies that never moved would also agree, so the server must have got somewhere.
        Assert.True(Vector3.Distance(_open, server.Position) > 10);
    }
}
