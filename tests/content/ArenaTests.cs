using System.Numerics;
using Engine;

namespace Tests.Content;

public class ArenaTests
{
    const float Eye = 1.65f;

    readonly World _world;
    readonly List<Marker> _marks = [];

    public ArenaTests()
    {
        var library = new Library(Library.FindContentFolder()!);
        foreach (var kind in new[] { "spawn", "capture", "heal", "cover", "sniper", "sun", "camera_path" })
            library.AddMarker(kind, _marks.Add);
        _world = new World(new Host { Clock = new ManualClock(), Library = library });
        library.Load<Model>("levels/SceneGame_level_1")!.AddTo(_world.Create("Map"));
    }

    [Fact]
    public void NoViewDrawsMoreThanThirtyThousandTriangles()
    {
        var camera = _world.Create("Camera").Add<Camera>();
        var list = new DrawList();
        foreach (var mark in _marks.Where(mark => mark.Kind is "spawn" or "sniper" or "capture"))
            for (var yaw = 0; yaw < 360; yaw += 30)
            {
                camera.Transform.Position = mark.Transform.Position + new Vector3(0, Eye, 0);
                camera.Transform.Rotation = Rotations.FromEuler(0, yaw);
                list.Fill(_world, camera.DrawnView);
                var triangles = 0;
                foreach (var batch in list.Solid)
                    triangles += batch.IndexCount / 3 * batch.PlaceCount;
                Assert.InRange(triangles, 1000, 30_000);
            }
    }

    [Fact]
    public void EveryPlaceHasGroundBelowAndRoomForABody()
    {
        var touched = new Collider[5];
        var hits = new RayHit[10];
        Assert.Equal(10, _marks.Count(mark => mark.Kind == "spawn"));
        Assert.Equal(3, _marks.Count(mark => mark.Kind == "capture"));
        Assert.Empty(
            _marks
                .Where(mark => mark.Kind is not ("sun" or "camera_path") && !HasRoom(mark.Transform.Position))
                .Select(mark => mark.Object.Name)
        );

        bool HasRoom(Vector3 feet) =>
            _world.Physics.OverlapCapsule(
                feet + new Vector3(0, 0.42f, 0),
                feet + new Vector3(0, 1.45f, 0),
                0.36f,
                Layers.Of(9),
                touched,
                Triggers.Skip
            ) == 0
            && _world.Physics.CastRay(feet + new Vector3(0, 0.1f, 0), -Vector3.UnitY, 0.15f, Layers.Of(9), hits, Triggers.Skip) > 0;
    }

    [Fact]
    public void CoverStandsBetweenABodyAndTheEnemy()
    {
        var hits = new RayHit[10];
        Assert.Empty(_marks.Where(mark => mark.Kind == "cover" && !IsCovered(mark)).Select(mark => mark.Object.Name));

        bool IsCovered(Marker mark) =>
            _world.Physics.CastRay(
                mark.Transform.Position + new Vector3(0, 0.8f, 0),
                new Vector3(0, 0, mark.GetText("team") == "First" ? 1 : -1),
                1.5f,
                Layers.Of(9),
                hits,
                Triggers.Skip
            ) > 0;
    }
}
