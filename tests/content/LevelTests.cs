/*
 * Checks what the levels bring for the picture: sun and sky, camera paths, the podium and the
 * number of triangles in view. Each test opens a LoadedLevel by name, and the lists of names build
 * on those of ArenaTests, so a new arena there is covered here too. The cameras are tested by
 * stepping the world, the podium mostly by geometry, and the triangles by turning a camera around
 * at chosen places.
 */
namespace Tests.Content;

public class LevelTests
{
    const string Street = "SceneGame_ZombieEscape";
    const string Lobby = "SceneLobby";

    const int MaxTriangles = TriangleBudget.Level;

    public static TheoryData<string> BattleLevels => [.. ArenaTests.Names, Street];

    public static TheoryData<string> AllLevels => [.. ArenaTests.Names, Street, Lobby];

    public static TheoryData<string, string> FlyingCameras
    {
        get
        {
            TheoryData<string, string> cameras = new() { { Lobby, "LobbyCamera" }, { Lobby, "ArmoryCamera" } };
            foreach (var level in ArenaTests.Names.Append(Street))
                cameras.Add(level, "OwerViewVirtualCamera");
            return cameras;
        }
    }

    [Theory]
    [MemberData(nameof(AllLevels))]
    public void ALevelBringsItsOwnSunAndSky(string name)
    {
        using var level = new LoadedLevel(name);

        var sun = Assert.Single(level.World.Visuals.Lights.ToArray());
        Assert.Equal(LightKind.Sun, sun.Kind);
        Assert.True(sun.CastsShadows);
        // For a unit vector this range puts the sunlight about 24 to 64 degrees below the
        // horizontal.
        Assert.InRange(sun.Transform.Forward.Y, -0.9f, -0.4f);
        var sky = Assert.Single(level.Marked("sky"));
        Assert.Same(sky.Object.Get<Sky>(), level.World.Visuals.Sky);
        // The horizon text is optional; a sky without it skips the colour check.
        if (sky.GetText("horizon") is { } horizon)
            Assert.Equal(Color.Hex($"#{horizon}"), level.World.Visuals.Sky!.Horizon);
    }

    [Theory]
    [MemberData(nameof(FlyingCameras))]
    public void ACameraFliesALoopWithoutDraggingItsPathAlong(string name, string cameraName)
    {
        using var level = new LoadedLevel(name);
        level.Camera.Object.Add<CameraBrain>();
        var rider = level.World.Find(cameraName)!;
        var camera = rider.Get<VirtualCamera>()!;
        var dolly = rider.Get<CameraDolly>()!;
        // The world positions are copied before the flight. If the path hung below its rider, the
        // points would move along and the rider would miss the stored ones.
        var points = dolly.Path!.Transform.Children.Select(point => point.Position).ToList();
        camera.Priority = 1;

        // The loop runs one past the last point to prove that the path closes: with 4 points,
        // position 4 must be back at point 0.
        for (var i = 0; i <= points.Count; i++)
        {
            dolly.PathPosition = i;
            // The new path position is judged only after a step, which gives the components time
            // to move and turn the rider.
            level.World.Step(0.1);
            Assert.True(Vector3.Distance(points[i % points.Count], rider.Transform.Position) < 0.01f, $"point {i}");
            Assert.True(
                Vector3.Dot(rider.Transform.Forward, Vector3.Normalize(camera.LookAt!.Position - rider.Transform.Position)) > 0.99f
            );
        }
    }

    [Theory]
    [MemberData(nameof(BattleLevels))]
    public void EachCloseCameraOfThePodiumShowsItsFiguresFromTheFront(string name)
    {
        using var level = new LoadedLevel(name);
        var podium = Assert.Single(level.Marked("podium")).Transform;
        var group = podium.Find("PodiumTargets")!;
        Assert.NotNull(group.Object.Get<CameraTargetGroup>());
        Assert.Same(group, podium.Find("PodiumWideCamera")!.Object.Get<VirtualCamera>()!.LookAt);

        // There is one camera, stand and look-at point for each count of figures from 1 to 4,
        // found by the number in its name.
        for (var count = 1; count <= 4; count++)
        {
            var close = podium.Find($"PodiumCloseCamera_{count}")!.Object;
            var path = close.Get<CameraDolly>()!.Path!;
            var stand = podium.Find($"Stand_{count}")!;
            Assert.Same(group, close.Get<VirtualCamera>()!.LookAt);
            // The path must start nearer to the stand than it ends.
            Assert.True(Vector3.Distance(path.At(0), stand.Position) < Vector3.Distance(path.At(1), stand.Position));
            // Both the camera's start and the look-at point have to lie within about 37 degrees of
            // where the stand faces.
            foreach (var ahead in new[] { path.At(0), podium.Find($"LookAt_{count}")!.Position })
                Assert.True(Vector3.Dot(stand.Forward, Vector3.Normalize(ahead - stand.Position)) > 0.8f);
            Assert.False(level.IsBlocked(path.At(0), stand.Position + Vector3.UnitY));
            // The light has to travel against the facing of the stand, so the dot product must be
            // clearly negative.
            Assert.True(Vector3.Dot(stand.Forward, level.World.Visuals.Lights[0].Transform.Forward) < -0.4f, "The sun lights the faces.");
        }
    }

    [Theory]
    [MemberData(nameof(ArenaTests.Arenas), MemberType = typeof(ArenaTests))]
    public void NoViewOfAnArenaPassesItsShareOfTriangles(string name)
    {
        using var level = new LoadedLevel(name);

        // The lower bound of 1000 catches a view in which hardly anything is drawn, which would
        // otherwise pass as cheap.
        foreach (var place in level.Marked("spawn", "sniper", "capture"))
            Assert.InRange(level.MaxTrianglesSeenFrom(place.Transform.Position + Vector3.UnitY * LoadedLevel.Eye), 1000, MaxTriangles);
    }

    [Fact]
    public void NoViewAlongTheStreetPassesItsShareOfTriangles()
    {
        using var level = new LoadedLevel(Street);

        // The street is assembled from parts, so each one is measured from 3 units along Z past
        // its entrance. The fixed seed keeps the map the same between runs.
        foreach (var part in ZombieEscapeMapGenerator.BuildMap(level.World, randomSeed: 1, serverMap: false))
            Assert.InRange(level.MaxTrianglesSeenFrom(part.ConnectorIn.Position + new Vector3(0, LoadedLevel.Eye, 3)), 1000, MaxTriangles);
    }
}
