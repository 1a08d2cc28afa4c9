/*
 * Checks what a camera sees and what a draw list makes of it: batches of solid and clear things,
 * and the corners of bands, sprites and particles. Tests put objects into a world, call Look to
 * fill the list from a fixed view, and read the batches, places and vertices. The view stands at
 * the origin and looks along +Z, so the Z of an object near the axis is roughly its distance.
 */
namespace Tests.EngineLayer;

public class VisualsTests
{
    readonly World _world = new(new Host { Clock = new ManualClock() });
    /// <summary>
    /// One list serves all looks of a test. Fill replaces what it held before.
    /// </summary>
    readonly DrawList _list = new();

    /// <summary>
    /// A square of 2 × 2 whose corners run clockwise as seen from -Z, which turns its front to the
    /// camera at the origin.
    /// </summary>
    static readonly Mesh _box = new("box", [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)], [0, 1, 2, 0, 2, 3]);
    static readonly Material _stone = new(Material.Lit);
    /// <summary>
    /// The blend mode decides the list: things with this material land in Clear, those with the
    /// other one in Solid.
    /// </summary>
    static readonly Material _glass = new(Material.Lit) { Blend = Blend.Clear };

    void Look() => _list.Fill(_world, View.Perspective(Vector3.Zero, Quaternion.Identity, 60, 16 / 9f, 0.1f, 100));

    MeshRenderer Put(Material material, float x, float y, float z, Mesh? mesh = null)
    {
        var made = _world
            .Create("Thing")
            .Add<MeshRenderer>(thing =>
            {
                thing.Mesh = mesh ?? _box;
                thing.Material = material;
            });
        made.Transform.Position = new Vector3(x, y, z);
        return made;
    }

    [Fact]
    public void AThingKnowsWhetherACameraSeesIt()
    {
        var ahead = Put(_stone, 0, 0, 5);
        var behind = Put(_stone, 0, 0, -5);
        // Without a camera in the world nothing counts as visible.
        Assert.False(ahead.IsVisible);
        var camera = _world.Create("Camera").Add<Camera>();
        // No step lies between these changes and the questions, so visibility has to be worked out
        // from the camera as it stands at the moment.
        Assert.Equal((true, false), (ahead.IsVisible, behind.IsVisible));
        camera.Transform.Turn(Vector3.UnitY, 180);
        Assert.Equal((false, true), (ahead.IsVisible, behind.IsVisible));
        camera.Layers = Layers.Of(3);
        Assert.False(behind.IsVisible);
    }

    [Fact]
    public void EqualThingsInViewAreDrawnTogetherAndClearOnesFromFarToNear()
    {
        // The same geometry in another Mesh object. Batches go by the object and not by its
        // contents, so the 20 solid things make two batches of 10.
        var other = new Mesh("other", _box.Positions.ToArray(), _box.Triangles.ToArray());
        for (var i = 0; i < 10; i++)
        {
            Put(_stone, i, 0, 20);
            Put(_stone, i, 0, 20, other);
        }
        foreach (var z in new[] { 5, 30, 10 })
            Put(_glass, 0, 0, z);
        // None of these may be drawn: they are behind the camera, beside its view, too far away, or disabled.
        Put(_stone, 0, 0, -5);
        // At a distance of 20 the view reaches at most about 20.5 to the side (tan 30° × 16/9 ×
        // 20), so a box at 40 is well outside, while those at 0 to 9 are inside.
        Put(_stone, 40, 0, 20);
        Put(_stone, 0, 0, 110);
        Put(_stone, 0, 0, 20).IsEnabled = false;
        Look();
        Assert.Equal(2, _list.Solid.Length);
        Assert.Equal((10, 10), (_list.Solid[0].PlaceCount, _list.Solid[1].PlaceCount));
        Assert.Equal(1, _list.Clear.Length);
        var clear = _list.Clear[0];
        // Blending needs the far things first, so the places are sorted even within one batch. M43
        // is the Z of the position in a System.Numerics matrix.
        Assert.Equal([30, 10, 5], _list.Places.Slice(clear.FirstPlace, clear.PlaceCount).ToArray().Select(place => place.M43));

        // The things are not in layer 3, so this view shows none of them, and nothing of the
        // previous fill may remain.
        _list.Fill(_world, View.Perspective(Vector3.Zero, Quaternion.Identity, 60, 1, 0.1f, 100, Layers.Of(3)));
        Assert.True(_list.Solid.IsEmpty && _list.Clear.IsEmpty);
    }

    [Fact]
    public void SolidThingsAreDrawnFromNearToFarAndAWideFloorAfterWhatStandsOnIt()
    {
        // Each copy of the material forces a batch of its own, so the order of the batches can be
        // read off. The floor's centre is the nearest of all at 1, yet it must come last, since it
        // would otherwise be painted first and then covered by what stands on it.
        Put(_stone.Copy(), 0, -1, 1).Transform.LocalScale = new(200, 1, 200);
        foreach (var z in new[] { 30, 5, 20, 10 })
            Put(_stone.Copy(), 0, 0, z);
        Look();
        Assert.Equal([5, 10, 20, 30, 1], _list.Solid.ToArray().Select(batch => _list.Places[batch.FirstPlace].M43));
    }

    [Fact]
    public void SmokeCoversTheStainsOfAWideFloorBelowIt()
    {
        // By their centres the smoke at 10 would be farther than the stains at 1 and be drawn
        // first, with the stains on top of it. The size of the stains has to count as well.
        var stains = Put(_glass, 0, -1, 1).Transform;
        stains.LocalEuler = new(90, 0, 0);
        stains.LocalScale = new(200);
        var smoke = _world.Create("Smoke").Add<ParticleEmitter>(emitter => emitter.Burst = 1);
        smoke.Transform.Position = new Vector3(0, 0, 10);
        smoke.Play();
        Look();
        // Particles are drawn from the vertices of the list itself, so their batch has no mesh.
        // The stains come first, the smoke over them.
        Assert.Equal([false, true], _list.Clear.ToArray().Select(batch => batch.Mesh is null));
    }

    [Fact]
    public void WhatPoolsHideCostsNoDrawCall()
    {
        for (var i = 0; i < 500; i++)
        {
            // Pooled objects stay active but are parked far above the view. Neither the meshes nor
            // the playing emitters up there may cost a batch.
            Put(_stone, 0, 100000, 0);
            _world.Create("Spark").Add<ParticleEmitter>(emitter => emitter.PlaysAtOnce = true).Transform.Position = new Vector3(
                0,
                100000,
                0
            );
        }
        Look();
        Assert.True(_list.Solid.IsEmpty && _list.Clear.IsEmpty);
    }

    [Fact]
    public void AReusedTrailIsEmpty()
    {
        // A pooled bullet stays active where it is hidden, and its trail is enabled before it is put to the muzzle.
        var bullet = _world.Create("Bullet");
        var trail = bullet.Add<TrailRenderer>();
        void Fly(float from)
        {
            // The order matters: the trail is enabled while the bullet is still at its hiding
            // place, and only then does the bullet move to its start.
            trail.IsEnabled = true;
            bullet.Transform.Position = new Vector3(from, 1, 10);
            for (var i = 0; i < 5; i++)
            {
                _world.Step(0.016);
                // The bullet moves one metre after each step, so the trail can be at most i metres
                // long. A point left over from the hiding place would make it about 100000.
                Assert.InRange(trail.Length, 0, i + 0.001f);
                bullet.Transform.Position += Vector3.UnitX;
            }
            _world.Step(0.016);
            Assert.InRange(trail.Length, 4, 5.001f);
        }
        Fly(0);
        // The bullet is hidden once with its trail switched off and once with the trail left on.
        // Both ways must start the next flight with an empty trail.
        foreach (var isSwitchedOff in new[] { true, false })
        {
            trail.IsEnabled = !isSwitchedOff;
            bullet.Transform.Position = new Vector3(0, 100000, 0);
            _world.Step(0.016);
            Fly(-8);
        }
        // The bullet rests for almost a second, in which the old points run out and the length
        // drops to exactly 0.
        for (var i = 0; i < 60; i++)
            _world.Step(0.016);
        Assert.Equal(0, trail.Length);
    }

    [Fact]
    public void BandsAndSpritesTurnTheirFrontToTheCamera()
    {
        var line = _world
            .Create("Line")
            .Add<LineRenderer>(line =>
            {
                line.Count = 3;
                line.StartWidth = 1;
                line.EndWidth = 1;
            });
        // The points differ in depth as well as in height, so that the band has to turn at each of
        // them to face the camera.
        line[0] = new(-3, 0, 10);
        line[1] = new(0, 1, 12);
        line[2] = new(3, 0, 8);
        var sprite = _world
            .Create("Sprite")
            .Add<SpriteRenderer>(shown => shown.Sprite = new Sprite("", new Texture("", 100, 200, new byte[80000])));
        sprite.Transform.Position = new Vector3(0, 0, 10);
        Look();
        Assert.Equal(2, _list.Clear.Length);
        var corners = _list.Vertices;
        var triangles = _list.Triangles;
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var a = corners[triangles[i]].Position;
            var b = corners[triangles[i + 1]].Position;
            var c = corners[triangles[i + 2]].Position;
            // The cross product is the normal of the triangle, and a is the direction from the
            // camera at the origin to it. A negative product means that the two point against each
            // other, so the front is seen.
            Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), a) < 0, $"triangle {i / 3} looks away");
        }
        // 100 × 200 pixels become 1 × 2 metres around the position, without any depth.
        Assert.Equal(new Bounds(new(-0.5f, -1, 10), new(0.5f, 1, 10)), sprite.Bounds);
    }

    [Fact]
    public void ParticlesAreWhereTheyWouldBeHoweverOftenOneLooks()
    {
        ParticleEmitter Fountain() =>
            _world
                .Create("Fountain")
                .Add<ParticleEmitter>(emitter =>
                {
                    emitter.Burst = 20;
                    emitter.Rate = 0;
                    emitter.Duration = 0.1f;
                    emitter.Life = new(1, 1);
                    emitter.Speed = new(2, 2);
                    emitter.Spread = 0;
                });
        var fountain = Fountain();
        fountain.Transform.Position = new Vector3(0, 0, 10);
        fountain.Play();
        Look();
        // A burst shows at the first look, even before a step: 20 particles with 4 corners each.
        Assert.Equal(80, _list.Vertices.Length);
        _world.Step(0.3);
        _world.Step(0.2);
        Look();
        Assert.Equal(80, _list.Vertices.Length);
        // Half a second at 2 metres per second carries the particles from 10 to 11, although
        // nobody looked between the two steps.
        Assert.Equal(11, _list.Vertices.ToArray().Average(vertex => vertex.Position.Z), 0.05f);
        Assert.True(fountain.IsPlaying);
        for (var i = 0; i < 3; i++)
            _world.Step(0.3);
        Look();
        // By now 1.4 s have passed, more than the duration of 0.1 and the life of 1 together, so
        // the particles and the playing have both ended.
        Assert.Equal(0, _list.Vertices.Length);
        Assert.False(fountain.IsPlaying);

        // A looping emitter plays until it is stopped. Its particles then live out their time.
        fountain
            .Object.AddChild("Smoke")
            .Add<ParticleEmitter>(smoke =>
            {
                smoke.Loops = true;
                smoke.Rate = 50;
                smoke.Life = new(1, 1);
            });
        fountain.Play();
        for (var i = 0; i < 20; i++)
            _world.Step(0.3);
        Look();
        // 50 particles a second that live for one second make about 50 at a time. The parent's
        // burst has long died out after six seconds. Only the parent was told to play, and its
        // child follows, as it does with Stop.
        Assert.InRange(_list.Vertices.Length / 4, 45, 51);
        fountain.Stop();
        _world.Step(0.3);
        _world.Step(0.3);
        Look();
        // 0.6 s after the stop only those born in the last 0.4 s before it are left, about 20.
        Assert.InRange(_list.Vertices.Length / 4, 10, 30);
    }

    [Fact]
    public void ParticlesStandAndLieOnTheGroundAndStreakAlongTheirFlight()
    {
        const float Ground = -1;
        var floor = _world.Create("Floor");
        floor.Layer = 3;
        // The box is 1 high, so its centre lies half a metre below the level that the checks call
        // Ground.
        floor.Transform.Position = new Vector3(0, Ground - 0.5f, 10);
        floor.Add<BoxCollider>().Size = new Vector3(20, 1, 20);

        Emit(emitter => emitter.GroundLayers = Layers.Of(3), out var low, out var high);
        // Centred half a metre above the ground, a particle 2 m high would reach half a metre into
        // it. It is lifted until its lower edge is near the ground.
        Assert.InRange(low.Y, Ground - 0.3f, Ground);

        Emit(
            emitter =>
            {
                emitter.GroundLayers = Layers.Of(3);
                emitter.IsFlat = true;
            },
            out low,
            out high
        );
        // A flat particle lies slightly above the ground, because two surfaces at the same height
        // would flicker. Its corners share one height, and its full size shows in Z.
        Assert.InRange(low.Y, Ground + 0.01f, Ground + 0.1f);
        Assert.Equal((low.Y, 2), (high.Y, high.Z - low.Z));

        Emit(
            emitter =>
            {
                emitter.Speed = new(1, 1);
                emitter.Stretch = 4;
            },
            out low,
            out high
        );
        // The stretch multiplies the size along the flight only: 2 × 4 = 8 in X, while the height
        // stays 2.
        Assert.Equal(8, high.X - low.X, 0.001f);
        Assert.Equal(2, high.Y - low.Y, 0.01f);

        // One particle, 2 m wide, that leaves to the right from half a metre above the ground.
        void Emit(Action<ParticleEmitter> setUp, out Vector3 low, out Vector3 high)
        {
            var emitter = _world
                .Create("Emitter")
                .Add<ParticleEmitter>(emitter =>
                {
                    emitter.Burst = 1;
                    emitter.Rate = 0;
                    emitter.Speed = default;
                    emitter.Size = new(2, 2);
                    emitter.Spread = 0;
                    // The given settings come last, so that they win over the defaults above.
                    setUp(emitter);
                });
            // The turn by 90° points the emitter's forward from +Z to +X, which is to the right
            // for the camera.
            emitter.Transform.Set(new Vector3(0, Ground + 0.5f, 10), Rotations.FromEuler(0, 90));
            emitter.Play();
            Look();
            var corners = _list.Vertices.ToArray().Select(vertex => vertex.Position).ToList();
            low = corners.Aggregate(Vector3.Min);
            high = corners.Aggregate(Vector3.Max);
            // Each call measures the smallest and largest corner in the whole list, so the
            // particle must be gone before the next one is made.
            emitter.Object.Destroy();
        }
    }

    [Fact]
    public void LookingAgainMakesNoGarbage()
    {
        for (var i = 0; i < 50; i++)
        {
            Put(_stone, i % 7, 0, 20)
                .Object.Add<ParticleEmitter>(emitter =>
                {
                    emitter.Loops = true;
                    emitter.PlaysAtOnce = true;
                });
            Put(_glass, i % 5, 0, 20).Object.Add<TrailRenderer>();
        }
        void Go()
        {
            _world.Step(0.016);
            Look();
        }
        // Warming up: 3.2 s of game time let the buffers, trails and particle stores grow to their
        // full size before anything is measured.
        for (var i = 0; i < 200; i++)
            Go();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 20; i++)
            Go();
        // Compared without tolerance, so a single boxed value or closure in a step or a look makes
        // the test fail. The counter covers this thread only.
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void AMaterialsCopyIsItsOwn()
    {
        _stone.Set("_Size", 3);
        var copy = _stone.Copy();
        // The copy begins with the values set so far. What is changed on it afterwards must not
        // reach the original, whose number stays 3 and whose colour stays white.
        copy.Set("_Size", 4);
        copy.Color = new Color(1, 0, 0);
        Assert.Equal((3, Color.White), (_stone.GetNumber("_Size"), _stone.Color));
        // Color and the entry "_Color" are two ways to the same value.
        Assert.Equal((4, new Color(1, 0, 0)), (copy.GetNumber("_Size"), copy.GetColor("_Color")));
    }
}
