/*
 * Plays short physics scenes and checks where rigid bodies end up, how joints hold them, which
 * scene moves them and whether they are freed from memory. Tests build a world with NewYard, put
 * bodies in it with Ball or a local helper, and advance it with Step, which also fails on
 * collected errors. A step lasts 1/30 of a second, so 30 steps make one second in the expected
 * numbers. Yards are made inside the tests and disposed there, so no state passes from one test to
 * the next.
 */
using System.Runtime.CompilerServices;

namespace Tests.EngineLayer;

public class BodyTests
{
    const int Bodies = 0;

    /// <summary>
    /// Enabling this pair of layers is what lets the ground and walls stop the balls. It applies to
    /// this scene's physics only, so a scene added later needs the same call.
    /// </summary>
    static Yard NewYard()
    {
        var yard = new Yard();
        yard.Physics.SetLayerCollision(Bodies, Yard.Level);
        yard.Ground();
        return yard;
    }

    /// <summary>
    /// The radius fixes the height that resting balls are checked against: on the ground the centre
    /// lies at y = 0.06.
    /// </summary>
    static RigidBody Ball(Yard yard, Vector3 at, Vector3 velocity)
    {
        var made = yard.Object(at, Bodies);
        made.Add<SphereCollider>().Radius = 0.06f;
        var body = made.Add<RigidBody>();
        body.Velocity = velocity;
        return body;
    }

    static void Step(Yard yard, int steps)
    {
        for (var i = 0; i < steps; i++)
            yard.World.Step(World.FixedStep);
        Assert.Empty(yard.Errors);
    }

    [Fact]
    public void AThrownBodyFliesItsCurveAndComesToRestOnTheGround()
    {
        using var yard = NewYard();
        var ball = Ball(yard, new(0, 10, 0), new(3, 4, 0));
        Step(yard, 30);
        // After one second the ball is 3 m along x and 10 + 4 - 9.81 / 2 = 9.095 m up. The
        // tolerance leaves room for the error of moving in steps.
        Assert.Equal(new(3, 10 + 4 - 4.905f, 0), ball.Position, new Near(0.15f));
        Step(yard, 300);
        Assert.Equal(0.06f, ball.Position.Y, 0.01f);
        Assert.True(ball.Velocity.Length() < 0.2f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NoThrowIsHardEnoughForAThinWall(bool isMesh)
    {
        using var yard = NewYard();
        var size = new Vector3(0.01f, 20, 60);
        if (isMesh)
            yard.Object(new(5, 10, 0)).Add<MeshCollider>().Mesh = Yard.Crate(size);
        else
            yard.Box(new(5, 10, 0), size);
        // Speeds along x run from 10 to 48 m/s, up to 1.6 m in a step against a wall 1 cm thick,
        // so looking only at where steps end would let balls through. Sideways they fly at most 20
        // m in the two seconds, and the wall reaches 30 m to each side.
        var balls = Enumerable.Range(0, 20).Select(i => Ball(yard, new(0, 1, 0), new(10 + i * 2, i * 0.3f, i - 10))).ToArray();
        Step(yard, 60);
        Assert.All(balls, ball => Assert.InRange(ball.Position.X, -50, 5));
    }

    [Fact]
    public void TheGamePutsStopsAndHidesBodies()
    {
        using var yard = NewYard();
        var ball = Ball(yard, new(0, 5, 0), default);
        Step(yard, 3);
        ball.Position = new(2, 3, 0);
        Assert.Equal(new(2, 3, 0), ball.Position);
        // No step runs between the write and this ray, so the collider has to follow its body at
        // once.
        Assert.True(ball.Object.Get<SphereCollider>()!.CastRay(new(2, 3, -5), Vector3.UnitZ, 10, out _));

        // With the old falling speed cleared, the push below is the only sideways motion left to
        // measure.
        ball.Velocity = default;
        ball.IsKinematic = true;
        Step(yard, 10);
        Assert.Equal(new(2, 3, 0), ball.Position);

        ball.IsKinematic = false;
        ball.Push(new(2, 0, 0));
        Step(yard, 1);
        // A push of 2 counts as a change of velocity by 2 m/s, which gives 2 + 2 / 30 = 2.067
        // after one step.
        Assert.Equal(2 + 2 * World.FixedDeltaTime, ball.Position.X, 1e-3f);

        // This far out a body is held exactly where it is and does not even fall. Put back near
        // the origin, it must move again.
        ball.Position = new(0, 100_000, 0);
        Step(yard, 10);
        Assert.Equal(new(0, 100_000, 0), ball.Position);
        ball.Position = new(0, 1, 0);
        Step(yard, 60);
        Assert.Equal(0.06f, ball.Position.Y, 0.01f);
    }

    [Fact]
    public void LimbsHangTogetherFallAndComeToRest()
    {
        using var yard = NewYard();
        // A limb's origin is its joint, and the capsule stretches from there along the given way,
        // hence the centre at half of it. The way must lie along X or Y, because the axis is
        // chosen from these two.
        RigidBody Limb(string name, RigidBody? on, Vector3 at, Vector3 way)
        {
            var limb = on is null ? yard.Object(at, Bodies) : on.Object.AddChild(name);
            limb.Transform.Position = at;
            var shape = limb.Add<CapsuleCollider>();
            shape.Radius = 0.06f;
            shape.Height = way.Length();
            shape.Center = way / 2;
            shape.Axis = way.X != 0 ? Axis.X : Axis.Y;
            if (on is not null)
            {
                limb.Add<Joint>().Connected = on;
                limb.Get<Joint>()!.Direction = way;
            }
            return limb.Add<RigidBody>();
        }
        var chest = Limb("Chest", null, new(0, 2, 0), new(0, 0.5f, 0));
        var arm = Limb("Arm", chest, new(0.2f, 2.4f, 0), new(0.3f, 0, 0));
        var hand = Limb("Hand", arm, new(0.5f, 2.4f, 0), new(0.3f, 0, 0));
        var leg = Limb("Leg", chest, new(0, 2, 0), new(0, -0.5f, 0));
        chest.Push(new(5, 0, 3));
        chest.Twist(new(0.2f, 0.1f, 0));

        for (var i = 0; i < 150; i++)
        {
            Step(yard, 1);
            // Local positions are measured in the parent limb's frame, so falling and tumbling
            // leave them alone and only a joint that gives way changes them. Checking after each
            // step also catches a joint that tears and closes again.
            Assert.Equal(new(0.2f, 0.4f, 0), arm.Transform.LocalPosition, new Near(0.05f));
            Assert.Equal(new(0.3f, 0, 0), hand.Transform.LocalPosition, new Near(0.05f));
            Assert.InRange(Rotations.Angle(Quaternion.Identity, leg.Transform.LocalRotation), 0, 60);
        }
        foreach (var limb in new[] { chest, arm, hand, leg })
        {
            Assert.InRange(limb.Position.Y, 0, 0.5f);
            Assert.True(limb.Velocity.Length() < 0.1f);
        }
    }

    [Fact]
    public void ASceneBesideHasPhysicsOfItsOwn()
    {
        using var yard = NewYard();
        var beside = yard.World.AddScene("Simulation");
        beside.Physics.SetLayerCollision(Bodies, Yard.Level);
        var ball = Ball(yard, new(0, 5, 0), default);
        var ground = yard.Box(new(20, 2, 0), Vector3.One);
        beside.Take(ground.Object);
        beside.Take(ball.Object);

        Step(yard, 10);
        // Stepping the world leaves the scene beside untouched; it moves only through its own
        // Physics.Step below.
        Assert.Equal(new(0, 5, 0), ball.Position);
        // The ray ends at y = 2, past the box's top at 2.5 but short of the yard's ground, so an
        // empty result means that the box has left this scene.
        Assert.Empty(yard.Cast(new(20, 9, 0), -Vector3.UnitY, 7));
        Assert.Equal(1, beside.Physics.CastRay(new(20, 9, 0), -Vector3.UnitY, 9, Layers.All, new RayHit[9]));
        for (var i = 0; i < 90; i++)
            beside.Physics.Step(World.FixedDeltaTime);
        Assert.True(ball.Position.Y < -10);

        yard.World.Scene.Take(ball.Object);
        ball.Position = new(0, 1, 0);
        Step(yard, 60);
        Assert.Equal(0.06f, ball.Position.Y, 0.01f);
        beside.Close();
        Assert.False(ground.Exists());
    }

    [Fact]
    public void TwoWorldsOnTwoThreadsKnowNothingOfEachOther()
    {
        static Vector3[] Play()
        {
            using var yard = NewYard();
            yard.Box(new(0, 0.2f, 2), new(3, 0.4f, 1), euler: new(0, 30, 0));
            var balls = Enumerable.Range(0, 10).Select(i => Ball(yard, new(i * 0.2f, 2 + i, 0), new(1, 0, i * 0.3f))).ToArray();
            var mover = yard.Mover(new(0, 1, 0));
            for (var i = 0; i < 200; i++)
            {
                mover.Move(new(0.01f, -0.05f, 0.05f));
                Step(yard, 1);
            }
            return [mover.Transform.Position, .. balls.Select(ball => ball.Position)];
        }
        var alone = Play();
        var together = new Vector3[4][];
        Parallel.For(0, together.Length, i => together[i] = Play());
        // Positions are compared exactly, without Near, so even a rounding difference caused by
        // state shared between threads would fail.
        Assert.All(together, ends => Assert.Equal(alone, ends));
    }

    [Fact]
    public void AWallThatStoppedABodyDoesNotStayInMemory()
    {
        using var yard = NewYard();
        var wall = ThrowAtWall(yard);
        Step(yard, 1);
        GC.Collect();
        // The yard is still in use here, so a reference kept anywhere inside it would hold the
        // wall alive.
        Assert.False(wall.IsAlive);

        // A method of its own, so that no reference is left on the stack.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference ThrowAtWall(Yard yard)
        {
            var wall = yard.Box(new(1, 1, 0), new(0.01f, 20, 60));
            var ball = Ball(yard, new(0, 1, 0), new(40, 0, 0));
            Step(yard, 10);
            // Unstopped, the ball would be at 40 * 10 / 30 = 13.3 m, so this proves the contact
            // whose memory the test is about.
            Assert.True(ball.Position.X < 1);
            ball.Object.Destroy();
            wall.Object.Destroy();
            return new(wall);
        }
    }

    [Fact]
    public void BodiesDoNotStayInMemoryWhenNothingMovesAfterThem()
    {
        using var yard = NewYard();
        var bodies = DropAndDestroy(yard);
        Step(yard, 1);
        GC.Collect();
        Assert.DoesNotContain(bodies, body => body.IsAlive);

        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference[] DropAndDestroy(Yard yard)
        {
            // In each step the solver releases one destroyed shape, and there are fewer steps than shapes.
            var balls = Enumerable.Range(0, 10).Select(i => Ball(yard, new(i * 3, 1, 0), Vector3.Zero)).ToArray();
            Step(yard, 1);
            foreach (var ball in balls)
                ball.Object.Destroy();
            return [.. balls.Select(ball => new WeakReference(ball))];
        }
    }
}
