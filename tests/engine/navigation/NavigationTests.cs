namespace Tests.EngineLayer;

public class NavigationTests(NavigationTests.User user) : IClassFixture<NavigationTests.User>
{
    /// <summary>One folder for all tests here, so that a level that several of them need is baked once.</summary>
    public sealed class User : IDisposable
    {
        public string Folder { get; } = Directory.CreateTempSubdirectory("navigation").FullName;

        public void Dispose() => Directory.Delete(Folder, recursive: true);
    }

    /// <summary>A court with a wall, a ramp to a platform, stairs down from it at the other end, and a room below it.</summary>
    Yard TwoStoreys(string? folder = null)
    {
        var yard = new Yard(folder ?? user.Folder);
        yard.Ground(40);
        yard.Box(new(0, 1.5f, -6), new(12, 3, 0.3f));
        yard.Box(new(0, 2.9f, 8), new(16, 0.2f, 8)); // platform, top at 3
        yard.Box(new(-6, 1.42f, -0.7f), new(3, 0.2f, 10), euler: new(-17.5f, 0, 0)); // ramp up to it
        for (var i = 0; i < 16; i++)
            yard.Box(new(8.15f + 0.3f * i, 1.5f - 0.09375f * (i + 1), 8), new(0.3f, 3 - 0.1875f * (i + 1), 3));
        yard.Box(new(0, 1.4f, 4.1f), new(10, 2.8f, 0.2f)); // the room's front
        return yard;
    }

    static async Task<WalkableArea> Bake(Yard yard)
    {
        var level = yard.World.Create("Level");
        foreach (var root in yard.World.Scene.Roots.ToArray())
            if (root != level.Transform)
                root.SetParent(level.Transform);
        var area = level.Add<WalkableArea>();
        await area.Bake();
        return area;
    }

    /// <summary>Follows a way as a bot does: straight to each corner, until it is nearer than a step. True if it arrives.</summary>
    static bool Follow(Yard yard, NavPath path)
    {
        const float Step = 5 * World.FixedDeltaTime;
        var mover = yard.Mover(path.Corners[0]);
        var corner = 0;
        for (var steps = 0; steps < 1000; steps++)
        {
            var way = path.Corners[corner] - mover.Transform.Position;
            var to = Vectors.Normalize(way) * Step;
            if (way.Length() > Step)
                mover.Move(new(to.X, -0.02f, to.Z));
            else if (++corner == path.Corners.Length)
                return true;
        }
        return false;
    }

    public static TheoryData<Vector3, Vector3, float> Edges =>
        new()
        {
            { new(-3, 0, -10), new(3, 0, -10), 6 }, // nothing between
            { new(0, 0, -10), new(0, 0, -3), 15.1f }, // around the wall
            { new(-6, 0, -10), new(5, 3, 8), 27 }, // up the ramp
            { new(15, 0, 0), new(5, 3, 8), 20 }, // up the stairs
            { new(0, 0, 8), new(0, 3, 8), 32 }, // from the room to the platform right above
        };

    [Theory]
    [MemberData(nameof(Edges))]
    public async Task ABotArrivesOnTheShortestWay(Vector3 from, Vector3 to, float most)
    {
        using var yard = TwoStoreys();
        await Bake(yard);
        var path = new NavPath();

        Assert.True(yard.World.Navigation.FindPath(from, to, path));
        Assert.Equal(from, path.Corners[0], new Near(0.06f));
        Assert.Equal(to, path.Corners[^1], new Near(0.06f));
        Assert.InRange(path.Length, Vector3.Distance(from, to) - 0.1f, most);
        Assert.InRange(path.Corners.Length, 2, 9);
        foreach (var corner in path.Corners)
        {
            var feet = yard.Mover(corner + new Vector3(0, 0.3f, 0));
            feet.Move(new(0, -1, 0));
            Assert.Equal(feet.Transform.Position, corner, new Near(0.06f));
        }
        Assert.True(Follow(yard, path));
    }

    [Fact]
    public async Task InTheArenaEverySpawnLeadsToEveryPlaceWorthGoingTo()
    {
        var spawns = new List<Vector3>();
        var places = new List<Vector3>();
        var library = new Library(Library.FindContentFolder());
        library.AddMarker("spawn", marker => spawns.Add(marker.Transform.Position));
        foreach (var kind in new[] { "capture", "heal", "sniper" })
            library.AddMarker(kind, marker => places.Add(marker.Transform.Position));
        using var yard = new Yard(user.Folder, library);
        library.Load<Model>("levels/SceneGame_level_1")!.AddTo(yard.World.Create("Level"));
        yard.World.Find("Level")!.SetLayerBelow(Yard.Level);
        await Bake(yard);

        var path = new NavPath();
        Stand(yard, -24, -32, 24, 32);
        Assert.True(spawns.Count > 1 && places.Count > 1);
        foreach (var spawn in spawns)
        foreach (var place in places)
        {
            Assert.True(yard.World.Navigation.FindPath(spawn, place, path), $"from {spawn} to {place}");
            Assert.True(Follow(yard, path), $"from {spawn} to {place}");
        }
    }

    [Fact]
    public async Task ThereIsNoWayToWhereOneCannotWalk()
    {
        using var yard = TwoStoreys();
        yard.Box(new(0, 0.6f, -15), new(1.5f, 1.2f, 1.5f));
        var area = await Bake(yard);
        var path = new NavPath();
        var navigation = yard.World.Navigation;

        Assert.True(navigation.Sample(new(-3, 0.5f, -10), 1, out var near));
        Assert.Equal(new(-3, 0, -10), near, new Near(0.01f));
        Assert.False(navigation.Sample(new(-3, 1.2f, -10), 1, out _));
        // Points beside a wall keep a character's radius away from it.
        Assert.True(navigation.Sample(new(0, 0, -6.2f), 1, out var besideWall));
        Assert.InRange(besideWall.Z, -6.7f, -6.5f);
        // The top of a crate is not walkable.
        Assert.False(navigation.Sample(new(0, 1.2f, -15), 0.5f, out _));

        Assert.False(navigation.FindPath(new(0, 1.2f, -15), new(3, 0, -10), path));
        Assert.False(navigation.FindPath(new(3, 0, -10), new(100, 0, 0), path));
        Assert.True(path.Corners.IsEmpty);
        area.IsEnabled = false;
        Assert.False(navigation.FindPath(new(-3, 0, -10), new(3, 0, -10), path));
    }

    /// <summary>Lowers a mover onto sampled points all over a region. It must land at the height of each point.</summary>
    static void Stand(Yard yard, float left, float back, float right, float front)
    {
        for (var x = left; x < right; x += 0.17f)
        for (var z = back; z < front; z += 0.17f)
        {
            if (!yard.World.Navigation.Sample(new(x, 0, z), 1, out var place))
                continue;
            var feet = yard.Mover(place + new Vector3(0, 0.3f, 0));
            feet.Move(new(0, -1, 0));
            Assert.Equal(place, feet.Transform.Position, new Near(0.08f));
            feet.Object.Destroy();
        }
    }

    [Fact]
    public async Task BesideATableOneStandsOnTheGround()
    {
        using var yard = new Yard(user.Folder);
        yard.Ground(40);
        yard.Box(new(-11.16f, 0.6f, -9.47f), new(3.52f, 0.2f, 6.44f), euler: new(-7.7f, 46.25f, 0));
        await Bake(yard);
        Stand(yard, -15, -14, -7, -5);
    }

    [Fact]
    public async Task AWayLeadsToAPlaceRightBesideASlantingWall()
    {
        using var yard = new Yard(user.Folder);
        yard.Ground(30);
        yard.Box(new(10, 1, 12), new(3, 2, 6), euler: new(0, -25, 0));
        await Bake(yard);
        var path = new NavPath();

        Assert.True(yard.World.Navigation.FindPath(new(1, 0, 10), new(12.4f, 0, 10.7f), path));
        Assert.True(Follow(yard, path));
    }

    [Fact]
    public async Task TheSameLevelIsBakedOnce()
    {
        var newcomer = Path.Combine(user.Folder, "newcomer");
        var files = Path.Combine(newcomer, "navigation");
        var path = new NavPath();
        using (var yard = TwoStoreys(newcomer))
            await Bake(yard);
        var file = Assert.Single(Directory.GetFiles(files));
        var written = File.GetLastWriteTimeUtc(file);

        using (var yard = TwoStoreys(newcomer))
        {
            await Bake(yard);
            Assert.Equal(written, File.GetLastWriteTimeUtc(file));
            Assert.True(yard.World.Navigation.FindPath(new(0, 0, -10), new(0, 3, 8), path));
        }

        File.WriteAllBytes(file, File.ReadAllBytes(file)[..^100]);
        using (var yard = TwoStoreys(newcomer))
        {
            var area = await Bake(yard);
            Assert.True(yard.World.Navigation.FindPath(new(0, 0, -10), new(0, 3, 8), path));

            // A gate closes the ramp and the stairs while the game runs.
            foreach (var gate in new[] { yard.Box(new(-6, 3, 3), new(4, 6, 0.3f)), yard.Box(new(10, 3, 8), new(0.3f, 6, 4)) })
                gate.Transform.SetParent(area.Transform);
            await area.Bake();
            Assert.False(yard.World.Navigation.FindPath(new(0, 0, -10), new(0, 3, 8), path));
        }
        Assert.Equal(2, Directory.GetFiles(files).Length);
    }
}
