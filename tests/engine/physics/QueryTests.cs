/*
 * Checks ray casts, overlaps, closest points and penetration against colliders whose surfaces lie
 * at known distances. Tests place shapes in a yard and ask through the yard, its physics or a
 * single collider. The world is not stepped here, so the answers must already include the changes
 * made just before. The last test compares the scene's answers with those of the colliders asked
 * one by one.
 */
namespace Tests.EngineLayer;

public class QueryTests
{
    /// <summary>
    /// The shapes all reach exactly 1 m from their centre along x and z, so the tests that take
    /// them can expect the same distances for each. The capsule is longer only along y.
    /// </summary>
    public static TheoryData<string, Action<SceneObject>> Shapes =>
        new()
        {
            { "box", made => made.Add<BoxCollider>().Size = new(2, 2, 2) },
            { "sphere", made => made.Add<SphereCollider>().Radius = 1 },
            {
                "capsule",
                made =>
                {
                    made.Add<CapsuleCollider>().Radius = 1;
                    made.Get<CapsuleCollider>()!.Height = 4;
                }
            },
            { "mesh", made => made.Add<MeshCollider>().Mesh = Yard.Crate(new(2, 2, 2)) },
            {
                "convex mesh",
                made =>
                {
                    made.Add<MeshCollider>().Mesh = Yard.Crate(new(2, 2, 2));
                    made.Get<MeshCollider>()!.IsConvex = true;
                }
            },
        };

    [Theory]
    [MemberData(nameof(Shapes))]
    public void EveryShapeIsMetOnceFromOutsideAndNeverFromInside(string shape, Action<SceneObject> build)
    {
        using var yard = new Yard();
        var piece = yard.Object(new(5, 1, -3));
        build(piece);

        // The direction is not of unit length, yet the distance counts in metres: from z = -10 to
        // the near side at -4 is 6. Single also rules out a second hit where the ray leaves the
        // shape.
        var hit = Assert.Single(yard.Cast(new(5, 1, -10), new(0, 0, 0.01f)));
        Assert.Equal(6, hit.Distance, 1e-3f);
        Assert.Equal(-4, hit.Point.Z, 1e-3f);
        Assert.Same(piece, hit.Collider.Object);

        // A ray that starts inside reports nothing on its way out, not even for the hollow mesh,
        // whose triangles count only from their outer side.
        Assert.Empty(yard.Cast(new(5.1f, 1.1f, -3.1f), Vector3.UnitZ));
        Assert.Empty(yard.Cast(new(5, 1, -10), Vector3.UnitZ, 5.9f));
        Assert.Empty(yard.Cast(new(5, 1, -10), Vector3.Zero));
        Assert.Empty(yard.Cast(new(5, 1, -10), -Vector3.UnitZ));
        // Asked directly, the collider answers over a long way too: from 900 to its far side at -2
        // is 902. The tolerance is wider because floats are coarser at that size.
        Assert.True(hit.Collider.CastRay(new(5, 1, 900), -Vector3.UnitZ, 1000, out var alone), shape);
        Assert.Equal(902, alone.Distance, 1e-2f);
        Assert.Equal(new(6, 1, -3), hit.Collider.ClosestPoint(new(100, 1, -3)), new Near(1e-3f));
    }

    [Theory]
    [MemberData(nameof(Shapes))]
    public void OverlapsFindWhatTouchesAndWhatLiesWithin(string shape, Action<SceneObject> build)
    {
        using var yard = new Yard();
        build(yard.Object(new(5, 1, -3), euler: new(0, 90, 0)));
        var found = new Collider[5];
        var level = Layers.Of(Yard.Level);

        // The sphere's centre is 2 m from the shape's centre and so 1 m from its surface; the
        // radii 1.01 and 0.99 lie just on either side of that.
        Assert.Equal(1, yard.Physics.OverlapSphere(new(7, 1, -3), 1.01f, level, found));
        Assert.Equal(0, yard.Physics.OverlapSphere(new(7, 1, -3), 0.99f, level, found));
        Assert.Equal(1, yard.Physics.OverlapSphere(new(5, 1, -3), 50, level, found));
        Assert.Equal(1, yard.Physics.OverlapCapsule(new(7, -9, -3), new(7, 9, -3), 1.01f, level, found));
        Assert.Equal(0, yard.Physics.OverlapCapsule(new(7, 3, -3), new(7, 9, -3), 0.99f, level, found));
        // A plain mesh is only a surface, so a small sphere in its middle touches nothing, whereas
        // the convex mesh counts as solid.
        var isHollow = shape == "mesh";
        Assert.Equal(isHollow ? 0 : 1, yard.Physics.OverlapSphere(new(5, 1, -3), 0.1f, level, found));
    }

    [Fact]
    public void ARayThroughAHouseOfManyTrianglesGivesOneHit()
    {
        using var yard = new Yard();
        yard.Object(default).Add<MeshCollider>().Mesh = Yard.Crate(new(10, 6, 10), new(8, 5, 8));
        yard.Box(new(0, 0, 20), new(1, 1, 1));

        var hits = yard.Cast(new(0.3f, 0.2f, -50), Vector3.UnitZ);
        // The ray enters the house at z = -5 and meets the inner wall at z = 4 as well, but a
        // collider gives only its nearest hit. The second hit is the box behind.
        Assert.Equal(2, hits.Length);
        Assert.Equal(45, hits[0].Distance, 1e-3f);
        // From inside the room the inner wall faces the ray, so it is met at 4 m.
        Assert.Equal(4, yard.Cast(new(0.3f, 0.2f, 0), Vector3.UnitZ)[0].Distance, 1e-3f);
    }

    [Fact]
    public void AMirroredOrStretchedMeshKeepsItsOutside()
    {
        using var yard = new Yard();
        var piece = yard.Object(new(0, 0, 10));
        // A negative scale turns the winding of the triangles round. Unless that is made up for,
        // rays would pass the near side and meet the far one.
        piece.Transform.LocalScale = new(-2, 1, 3);
        piece.Add<MeshCollider>().Mesh = Yard.Crate(new(2, 2, 2));

        // The scaled crate reaches 3 m along z and 2 m along x from its centre, so the distances
        // are 10 - 3 = 7 and 10 - 2 = 8.
        Assert.Equal(7, Assert.Single(yard.Cast(default, Vector3.UnitZ)).Distance, 1e-3f);
        Assert.Equal(8, Assert.Single(yard.Cast(new(10, 0, 10), -Vector3.UnitX)).Distance, 1e-3f);
    }

    [Fact]
    public void AHitLeadsToTheEntityItBelongsTo()
    {
        using var yard = new Yard();
        yard.World.Host.Library.AddTemplate(
            "Soldier",
            root =>
            {
                root.Tag = "MapObject";
                root.AddChild("Skeleton")
                    .AddChild(
                        "Skull",
                        head =>
                        {
                            head.Tag = "Head";
                            head.Layer = Yard.HitBoxes;
                            head.Transform.LocalPosition = new(0, 1.7f, 0);
                            head.Add<SphereCollider>().Radius = 0.15f;
                        }
                    );
            }
        );
        var template = yard.World.Resources.Load<SceneObject>("Soldier")!;
        // A template is no part of the scene, so its head cannot be hit before a copy is made.
        Assert.Empty(yard.Cast(new(0, 1.7f, -5), Vector3.UnitZ));
        var soldier = yard.World.Copy(template, new Vector3(3, 0, 0), Quaternion.Identity);

        var hit = Assert.Single(yard.Cast(new(3, 1.7f, -5), Vector3.UnitZ));
        Assert.Equal("Head", hit.Collider.Object.Tag);
        Assert.Same(soldier, hit.Collider.Object.Root);
        Assert.Equal("MapObject", hit.Collider.Object.Root.Tag);
        Assert.Same(hit.Collider.Object, hit.Collider.Owner);
    }

    [Fact]
    public void QueriesSeeEverythingWrittenBeforeThem()
    {
        using var yard = new Yard();
        var root = yard.Object(default, Yard.HitBoxes);
        var child = root.AddChild("Hand");
        child.Layer = Yard.HitBoxes;
        var ball = child.Add<SphereCollider>();
        // True when a ray along z at this x meets exactly one collider. It asks anew on each call,
        // so a change that queries fail to notice shows up as a hit at the old place.
        bool IsAt(float x) => yard.Cast(new(x, 0, -5), Vector3.UnitZ).Length == 1;

        Assert.True(IsAt(0));
        root.Transform.Position = new(10, 0, 0);
        Assert.True(IsAt(10) && !IsAt(0));
        root.Transform.Position = new(20, 0, 0);
        child.Transform.LocalPosition = new(5, 0, 0);
        // Parent and child moves add up to 20 + 5 = 25, and none of the earlier places may still
        // answer.
        Assert.True(IsAt(25) && !IsAt(10) && !IsAt(20));
        ball.Radius = 3;
        Assert.True(IsAt(22.5f));
        ball.IsEnabled = false;
        Assert.False(IsAt(25));
        // The ball is moved while disabled, so on return it must appear at its new place, x = 5,
        // and not where it was switched off.
        root.Transform.Position = default;
        ball.IsEnabled = true;
        Assert.True(IsAt(5) && !IsAt(25));
        root.Active = false;
        Assert.False(IsAt(5));
        root.Active = true;
        // Cast does not look at layer 3, but it does look at both Yard.HitBoxes and Yard.Level.
        child.Layer = 3;
        Assert.False(IsAt(5));
        child.Layer = Yard.Level;
        Assert.True(IsAt(5));
        root.Destroy();
        Assert.False(IsAt(5));
    }

    [Fact]
    public void TriggersCountUnlessSkipped()
    {
        using var yard = new Yard();
        yard.Box(new(0, 0, 5), Vector3.One).IsTrigger = true;
        yard.Box(new(0, 0, 8), Vector3.One);
        var hits = new RayHit[9];
        var found = new Collider[9];
        var level = Layers.Of(Yard.Level);

        Assert.Equal(2, yard.Physics.CastRay(default, Vector3.UnitZ, 9, level, hits));
        Assert.Equal(1, yard.Physics.CastRay(default, Vector3.UnitZ, 9, level, hits, Triggers.Skip));
        Assert.Equal(2, yard.Physics.OverlapSphere(new(0, 0, 6.5f), 2, level, found));
        Assert.Equal(1, yard.Physics.OverlapSphere(new(0, 0, 6.5f), 2, level, found, Triggers.Skip));
        // With room for one hit the count is 1 although two boxes lie on the ray: the result is
        // cut to the buffer.
        Assert.Equal(1, yard.Physics.CastRay(default, Vector3.UnitZ, 9, level, hits.AsSpan(0, 1)));
    }

    [Fact]
    public void ACapsuleLearnsTheWayOut()
    {
        using var yard = new Yard();
        var capsule = yard.Object(new(0, 0, 0.7f), 5).Add<CapsuleCollider>();
        // Penetrates compares the two shapes alone, so it must also work for colliders that are
        // disabled and hidden from queries.
        capsule.IsEnabled = false;
        var wall = yard.Box(new(0, 0, 2), new(10, 10, 2));
        wall.IsEnabled = false;
        var mesh = yard.Object(new(0, 0, 2)).Add<MeshCollider>();
        mesh.Mesh = Yard.Crate(new(10, 10, 2));

        foreach (var other in new Collider[] { wall, mesh })
        {
            Assert.True(capsule.Penetrates(other, out var direction, out var distance));
            Assert.Equal(-Vector3.UnitZ, direction, new Near(1e-4f));
            // The wall begins at z = 1 and the capsule reaches 0.7 + 0.5 = 1.2, so it has to go
            // back by 0.2 along -z.
            Assert.Equal(0.2f, distance, 1e-4f);
        }
        capsule.Transform.Position = new(0, 0, 1.2f);
        // Now the capsule's centre is inside the wall, and the way out must still lead through the
        // near side: 1.2 + 0.5 - 1 = 0.7.
        Assert.True(capsule.Penetrates(wall, out _, out var deep));
        Assert.Equal(0.7f, deep, 1e-4f);
        capsule.Transform.Position = default;
        Assert.False(capsule.Penetrates(wall, out _, out _));
        Assert.False(capsule.Penetrates(mesh, out _, out _));
    }

    [Fact]
    public void ManyCollidersAreFoundAsIfEachWereAskedAlone()
    {
        using var yard = new Yard();
        var random = new Random(7);
        // Each coordinate lies within half the size on either side of zero, so a size of 60 gives
        // -30 to 30. The fixed seed repeats the same places in each run.
        Vector3 Anywhere(float size) =>
            (new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) - new Vector3(0.5f)) * size;
        var all = new List<Collider>();
        for (var i = 0; i < 300; i++)
            all.Add(yard.Box(Anywhere(60), Vector3.Abs(Anywhere(8)), i % 3 == 0 ? Yard.HitBoxes : Yard.Level, Anywhere(360)));

        for (var round = 0; round < 100; round++)
        {
            // About one box in twenty moves before each ray, so whatever the scene keeps to find
            // colliders quickly has to follow the moves.
            foreach (var moved in all.Where(_ => random.Next(20) == 0))
                moved.Transform.Position = Anywhere(60);
            var from = Anywhere(80);
            var direction = Anywhere(1);
            var alone = all.Where(collider => collider.CastRay(from, direction, 40, out _));
            // Sets are compared because only the colliders met matter here, not their order.
            Assert.Equal(alone.ToHashSet(), yard.Cast(from, direction, 40).Select(hit => hit.Collider).ToHashSet());
        }
    }
}
