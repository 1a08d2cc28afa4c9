/*
 * Checks the four arena levels for what a match needs from them: marked places, room to stand,
 * cover, closed walls and ground that can be walked. Each test opens its own LoadedLevel, picks
 * markers by kind and gathers the faulty ones, which AssertNone turns into the failure message.
 * The still tests use rays and a capsule. The moving test bakes navigation first, then drives one
 * Mover through Follow and RunAndJump, which apply Stride, Gravity and Jump once per step.
 */
namespace Tests.Content;

public class ArenaTests
{
    /// <summary>
    /// These are distances per fixed step, not speeds per second. With a step of 0.02 s, Stride is
    /// 0.1 and Gravity takes 0.0066 off the rise each step, so an unhindered jump climbs for 21
    /// steps to about 1.48.
    /// </summary>
    const float Stride = 5 * World.FixedDeltaTime;
    const float Gravity = -0.33f * World.FixedDeltaTime;
    const float Jump = 0.1429f;

    static readonly Vector3 _eye = Vector3.UnitY * LoadedLevel.Eye;

    public static IReadOnlyList<string> Names { get; } =
    ["SceneGame_level_1", "SceneGame_level_2", "SceneGame_level_3", "SceneGame_level_4"];

    public static TheoryData<string> Arenas => [.. Names];

    /// <summary>
    /// Teams face each other along Z. Any text other than "First", or none at all, counts as the
    /// other side and gives -Z.
    /// </summary>
    static Vector3 TowardsTheEnemy(Marker marker) => marker.GetText("team") == "First" ? Vector3.UnitZ : -Vector3.UnitZ;

    static void AssertNone(IEnumerable<string> faults)
    {
        // Joining the faults runs the lazy query, so this must be called while the level is still
        // open. An empty list passes, and otherwise the list itself is the message.
        var list = string.Join(", ", faults);
        Assert.True(list.Length == 0, list);
    }

    static void AssertNone(IEnumerable<Marker> faults) =>
        AssertNone(faults.Select(marker => $"{marker.Object.Name} {marker.Transform.Position}"));

    [Theory]
    [MemberData(nameof(Arenas))]
    public void ItHasItsPlacesItsTeamPaintAndItsDefinitions(string name)
    {
        using var level = new LoadedLevel(name);

        // Exactly two groups of five are accepted; a third team name or an uneven split changes
        // the list.
        Assert.Equal([5, 5], level.Marked("spawn").CountBy(spawn => spawn.GetText("team")!).Select(team => team.Value));
        // The order counts too: it is the order in which LoadedLevel collected the markers.
        Assert.Equal(["Capture_A", "Capture_B", "Capture_C"], level.Marked("capture").Select(point => point.Object.Name));
        Assert.All(
            ["heal", "cover", "sniper"],
            kind => Assert.True(level.Marked(kind).Count >= 6, $"It needs at least 6 places of the kind {kind}.")
        );
        Assert.All(["team_first", "team_second"], paint => Assert.Contains(level.Model.Materials, material => material.Name == paint));
        Assert.Contains($"definitions/scenes/{name}", level.World.Host.Library.Paths);
        var steps = level.World.Find<LevelGround>()?.Steps ?? LevelGround.Concrete;
        Assert.Contains($"sounds/steps/step{steps}1", level.World.Host.Library.Paths);
    }

    [Theory]
    [MemberData(nameof(Arenas))]
    public void EveryPlaceHasGroundBelowAndRoomForABody(string name)
    {
        using var level = new LoadedLevel(name);

        AssertNone(level.Marked("spawn", "capture", "heal", "cover", "sniper").Where(place => !HasRoom(place.Transform.Position)));

        // With its two points as centres of the round ends, the capsule spans 0.06 to 1.81 above
        // the feet, so flat floor does not count as an obstacle. The ray starts 0.1 up and is 0.15
        // long, so ground may lie at most 0.05 below the feet.
        bool HasRoom(Vector3 feet) =>
            !level.Touches(feet + Vector3.UnitY * 0.42f, feet + Vector3.UnitY * 1.45f, 0.36f)
            && level.Hits(feet + Vector3.UnitY * 0.1f, -Vector3.UnitY, 0.15f);
    }

    [Theory]
    [MemberData(nameof(Arenas))]
    public void CoverStandsBetweenABodyAndTheEnemy(string name)
    {
        using var level = new LoadedLevel(name);

        AssertNone(
            level.Marked("cover").Where(cover => !level.Hits(cover.Transform.Position + Vector3.UnitY * 0.8f, TowardsTheEnemy(cover), 1.5f))
        );
    }

    [Theory]
    [MemberData(nameof(Arenas))]
    public void SpawnsLookIntoTheMapButNotAtAnEnemySpawn(string name)
    {
        using var level = new LoadedLevel(name);
        var spawns = level.Marked("spawn");

        // For unit vectors, a dot product of 0.99 allows a turn of about 8 degrees away from the
        // enemy's side.
        AssertNone(spawns.Where(spawn => Vector3.Dot(spawn.Transform.Forward, TowardsTheEnemy(spawn)) < 0.99f));
        AssertNone(spawns.Where(spawn => level.Hits(spawn.Transform.Position + _eye, spawn.Transform.Forward, 7)));
        // Sides are told apart by the sign of Z, not by team. Asking for own below zero and enemy
        // above it tests each opposing pair once and leaves out pairs on the same side.
        AssertNone(
            from own in spawns
            from enemy in spawns
            where own.Transform.Position.Z < 0 && enemy.Transform.Position.Z > 0
            where !level.IsBlocked(own.Transform.Position + _eye, enemy.Transform.Position + _eye)
            select $"{own.Object.Name} sees {enemy.Object.Name}"
        );
    }

    [Theory]
    [MemberData(nameof(Arenas))]
    public void WallsAroundAnArenaStopShots(string name)
    {
        using var level = new LoadedLevel(name);
        var holes =
            from place in level.Marked("spawn")
            from way in new[] { -Vector3.UnitX, Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitZ }
            // The harbour is open to the sea in the west.
            where name != "SceneGame_level_4" || way.X >= 0
            where !level.Hits(place.Transform.Position + _eye, way, 70)
            select $"no wall stops a shot from {place.Object.Name} towards {way}";
        AssertNone(holes);
    }

    /// <summary>Both in one test, because baking the navigation mesh takes most of its time.</summary>
    [Theory]
    [MemberData(nameof(Arenas))]
    public async Task BotsReachEveryPlaceAndNobodyGetsStuckOrOut(string name)
    {
        using var level = new LoadedLevel(name);
        // The bake has to finish before the first FindPath, as all later checks rest on the mesh.
        await level.World.Find("Level")!.Add<WalkableArea>().Bake();
        // The body's layer is paired with layer 9, which LoadedLevel casts against, and with the
        // edges before the body moves.
        level.World.Physics.SetLayerCollision(17, 9);
        level.World.Physics.SetLayerCollision(17, PhysicsLayers.Edges);
        var body = level.World.Create("Body");
        body.Layer = 17;
        var mover = body.Add<Mover>();
        var home = level.Marked("spawn")[0].Transform.Position;
        var places = level.Marked("spawn", "capture", "heal", "cover", "sniper");
        var path = new NavPath();

        // Follow reads the corners that FindPath has just put into the shared path, so the order
        // of the two matters. The short circuit skips the walk when there is no path.
        AssertNone(places.Where(place => !level.World.Navigation.FindPath(home, place.Transform.Position, path) || !Follow(mover, path)));

        // The fixed seed gives the same run directions every time, so a failure can be repeated.
        var random = new Random(1);
        var trapped = new List<string>();
        foreach (var place in places)
        {
            var at = place.Transform.Position;
            for (var leg = 0; leg < 6; leg++)
            {
                // Each leg starts where the last one came to rest, so six legs can lead far from
                // the marked place. A spot without a path home is still fine if one of eight runs,
                // 45 degrees apart, ends where a path exists.
                at = RunAndJump(mover, at, random.Next(360));
                if (!LeadsHome(at) && !Enumerable.Range(0, 8).Any(way => LeadsHome(RunAndJump(mover, at, way * 45))))
                    trapped.Add($"{at}");
            }
        }
        AssertNone(trapped);

        bool LeadsHome(Vector3 from) => level.World.Navigation.FindPath(from, home, path);
    }

    /// <summary>Walks straight to each corner, as a bot does. True if it arrives.</summary>
    static bool Follow(Mover mover, NavPath path)
    {
        // The path needs at least one corner. The body starts on the first, so the first step only
        // moves on to the next corner.
        mover.Transform.Position = path.Corners[0];
        var corner = 0;
        for (var step = 0; step < 1000; step++)
        {
            var way = path.Corners[corner] - mover.Transform.Position;
            // The distance includes height, so a corner well above or below the body is not
            // reached by passing over or under it. Replacing Y with a small drop keeps the body on
            // the ground; the height itself must come from the slope or stairs.
            if (way.Length() > Stride)
                mover.Move((Vectors.Normalize(way) * Stride) with { Y = -0.02f });
            else if (++corner == path.Corners.Length)
                return true;
        }
        return false;
    }

    /// <summary>Runs one way for two seconds, jumping at whatever is in the way, and tells where it comes to rest.</summary>
    static Vector3 RunAndJump(Mover mover, Vector3 from, float yaw)
    {
        var stride = Vector3.Transform(Vector3.UnitZ * Stride, Rotations.FromEuler(0, yaw));
        var rise = 0f;
        mover.Transform.Position = from;
        for (var step = 0; step < 100; step++)
        {
            var before = mover.Transform.Position;
            // Sixty steps of running are followed by forty without drive, which lets a jump or
            // fall end before the position is returned.
            var isRunning = step < 60;
            rise += Gravity;
            mover.Move((isRunning ? stride : default) with { Y = rise });
            var moved = mover.Transform.Position - before;
            // A falling body that sank less than half of what was asked has been held up by
            // something. For example, with rise at -0.0066 and no movement in Y, 0 is greater than
            // -0.0033, so it has landed. Requiring a negative rise keeps a bumped head from
            // counting.
            var hasLanded = rise < 0 && moved.Y > rise / 2;
            // Progress below 80 percent of a stride along the run means an obstacle, which starts
            // a jump. Otherwise the rise returns to 0, so the speed of a fall does not build up
            // while standing.
            if (hasLanded)
                rise = isRunning && Vector3.Dot(moved, stride) < Stride * Stride * 0.8f ? Jump : 0;
        }
        return mover.Transform.Position;
    }
}
