/*
 * Checks the Mover, a walking figure that is moved by explicit steps and is stopped, lifted or
 * turned aside by the colliders around it. Most tests build a yard with ground and obstacles,
 * drive the mover through Walk, and compare the end with a distance worked out from the geometry.
 * Move takes effect at once, so only the replay test steps the world as well. The numbers rest on
 * steps of 1/30 of a second and on a figure about 0.35 m in radius and 1.8 m tall.
 */
namespace Tests.EngineLayer;

public class MoverTests
{
    /// <summary>
    /// The way covered in one step at 5 m/s, about 0.167 m.
    /// </summary>
    const float Speed = 5 * World.FixedDeltaTime;
    /// <summary>
    /// The small downward part presses the mover to the ground as it walks.
    /// </summary>
    static readonly Vector3 _ahead = new(0, -0.02f, Speed);

    static Vector3 Walk(Mover mover, Vector3 step, int steps)
    {
        for (var i = 0; i < steps; i++)
            mover.Move(step);
        return mover.Transform.Position;
    }

    [Fact]
    public void ThirtyStepsAtSpeedFiveCoverFiveMetres()
    {
        using var yard = new Yard();
        yard.Ground();
        var end = Walk(yard.Mover(default), _ahead, 30);
        Assert.Equal(5, end.Z, 0.01f);
        Assert.InRange(end.Y, 0, 0.01f);
    }

    [Fact]
    public void ItFallsOnTheGroundAndRestsRightAboveIt()
    {
        using var yard = new Yard();
        yard.Ground();
        var mover = yard.Mover(new(0, 3, 0));
        Assert.InRange(Walk(mover, new(0, -1, 0), 5).Y, 0, 0.01f);
        var found = new Collider[5];
        // The sphere reaches 2 cm below the mover's position, so with a gap of at most 1 cm it
        // must touch the ground.
        Assert.Equal(
            1,
            yard.Physics.OverlapSphere(mover.Transform.Position + new Vector3(0, 0.3f, 0), 0.32f, Layers.Of(Yard.Level), found)
        );
    }

    [Theory]
    [InlineData(0.34f, true)]
    [InlineData(0.37f, false)]
    public void ItClimbsStepsUpToItsStepHeight(float height, bool climbs)
    {
        // The same 2 m are walked in long and in very short steps, since climbing must not depend
        // on how far a single step reaches.
        foreach (var step in new[] { Speed, 0.01f })
        {
            using var yard = new Yard();
            yard.Ground();
            yard.Box(new(0, height / 2, 3), new(4, height, 3));
            var end = Walk(yard.Mover(new(0, 0, 1)), new(0, -0.02f, step), (int)(2 / step));
            Assert.Equal(climbs ? height : 0, end.Y, 0.01f);
            // The box's front lies at 3 - 1.5 = 1.5. A mover that climbs walks on to z = 3, and
            // one that is blocked stops 0.355 m before the front.
            Assert.Equal(climbs ? 3 : 1.145f, end.Z, 0.1f);
        }
    }

    [Fact]
    public void StairsLeadUpAndDownWithoutAHop()
    {
        using var yard = new Yard();
        yard.Ground();
        for (var i = 0; i < 10; i++)
            yard.Box(new(0, 0.09f * (i + 1), 2 + 0.3f * i), new(4, 0.18f * (i + 1), 0.3f));
        yard.Box(new(0, 0.9f, 6), new(4, 1.8f, 2.3f));
        var mover = yard.Mover(default);
        Assert.Equal(new(0, 1.805f, 6), Walk(mover, _ahead, 36), new Near(0.02f));
        for (var i = 0; i < 36; i++)
        {
            var before = mover.Transform.Position;
            mover.Move(new(0, 0, -Speed));
            // The moves are purely horizontal, so the mover has to find the lower stairs by
            // itself, without losing any way along z.
            Assert.Equal(Speed, before.Z - mover.Transform.Position.Z, 1e-3f);
        }
        Assert.InRange(mover.Transform.Position.Y, 0, 0.01f);
    }

    [Theory]
    [InlineData(40, true)]
    [InlineData(60, false)]
    public void ItWalksUpSlopesThatAreNotTooSteep(float degrees, bool climbs)
    {
        using var yard = new Yard();
        yard.Ground();
        yard.Box(new(0, 1, 6), new(4, 0.2f, 6), euler: new(-degrees, 0, 0));
        var mover = yard.Mover(default);
        var top = Walk(mover, _ahead, 42);
        Assert.Equal(climbs, top.Y > 1);
        Assert.Equal(climbs, top.Z > 6.9f);
        if (!climbs)
            return;
        // On the way down it must stay on the slope, although each step is horizontal.
        for (var i = 0; i < 10; i++)
            mover.Move(new(0, 0, -Speed));
        // Ten steps cover 1.667 m, so on a slope of 40 degrees the mover must come down by 1.667 *
        // tan 40 = 1.4 m.
        Assert.Equal(top.Y - 10 * Speed * MathF.Tan(float.DegreesToRadians(degrees)), mover.Transform.Position.Y, 0.01f);
    }

    [Fact]
    public void ItSlidesAlongWallsAndStandsStillInCorners()
    {
        using var yard = new Yard();
        yard.Ground();
        yard.Box(new(0, 1, 3), new(20, 2, 0.5f), euler: new(0, 30, 0));
        var mover = yard.Mover(default);
        Walk(mover, _ahead, 20);
        for (var i = 0; i < 20; i++)
        {
            var before = mover.Transform.Position;
            mover.Move(_ahead);
            // Only the part of the step that runs along the wall is left: 0.167 * sin 30 = 0.083
            // m.
            Assert.Equal(Speed * MathF.Sin(float.DegreesToRadians(30)), Vector3.Distance(before, mover.Transform.Position), 1e-3f);
        }
        yard.Box(new(-4, 1, 4), new(0.5f, 2, 20), euler: new(0, -20, 0));
        var corner = Walk(mover, _ahead, 100);
        // One more step into the corner must not move it, which rules out trembling between the
        // two walls.
        Assert.Equal(corner, Walk(mover, _ahead, 1), new Near(1e-4f));
    }

    [Fact]
    public void NothingIsTooThinForAMetreAtATime()
    {
        using var yard = new Yard();
        yard.Ground();
        yard.Box(new(0, 1, 3.3f), new(20, 2, 0.01f));
        yard.Box(new(0, 3, 0), new(20, 0.01f, 20));
        var mover = yard.Mover(default);
        // Each move is far longer than the wall is thick. The front is at 3.295, and less the
        // mover's radius that leaves about 2.94.
        Assert.InRange(Walk(mover, new(0.3f, -1, 1), 10).Z, 2.9f, 2.95f);
        // The ceiling's underside is at 2.995, so a figure 1.8 m tall stops with its feet just
        // below 1.2.
        Assert.InRange(Walk(mover, new(0, 1, 0), 3).Y, 1.18f, 1.2f);
    }

    [Fact]
    public void AReplayInOneStepEndsWhereTheStepsEnded()
    {
        using var yard = new Yard();
        yard.Ground();
        yard.Box(new(0, 0.15f, 3), new(4, 0.3f, 2), euler: new(0, 20, 0));
        yard.Box(new(1, 0, 7), new(4, 0.2f, 6), euler: new(-25, 10, 0));
        var random = new Random(3);
        // The array fixes the random steps. A lazy sequence would draw new numbers for the second
        // mover, and the two routes would differ.
        var steps = Enumerable.Range(0, 30).Select(_ => new Vector3(random.NextSingle() * 0.1f, -0.02f, Speed)).ToArray();
        var stepped = yard.Mover(default);
        var replayed = yard.Mover(default);
        foreach (var step in steps)
        {
            stepped.Move(step);
            yard.World.Step(World.FixedStep);
        }
        foreach (var step in steps)
            replayed.Move(step);
        Assert.Equal(stepped.Transform.Position, replayed.Transform.Position, new Near(1e-4f));
        // Two movers stuck at the first box would agree as well, so the route has to lead past it.
        Assert.True(replayed.Transform.Position.Z > 4);
    }

    [Fact]
    public void DisabledItStaysButCanBePut()
    {
        using var yard = new Yard();
        yard.Ground();
        var mover = yard.Mover(default);
        var other = yard.Mover(new(0, 0, 0.5f));
        var found = new Collider[5];
        // Counts the movers within 0.1 m of a point one metre above this mover's position. The
        // other one, half a metre away, is too far to be counted.
        int Met() => yard.Physics.OverlapSphere(mover.Transform.Position + Vector3.UnitY, 0.1f, Layers.Of(Yard.Movers), found);

        Assert.Equal(1, Met());
        mover.IsEnabled = false;
        mover.Move(_ahead);
        Assert.Equal(Vector3.Zero, mover.Transform.Position);
        mover.Transform.Position = new(0, 0, 9);
        Assert.Equal(0, Met());
        mover.IsEnabled = true;
        // It is found at z = 9, where it was put while disabled, without a move or a world step in
        // between.
        Assert.Equal(1, Met());
        // Movers pass through each other.
        Assert.Equal(5.5f, Walk(other, _ahead, 30).Z, 0.01f);
    }
}
