/*
 * Drives a CameraController through its watch modes and checks where the camera ends up and how
 * evenly it gets there. xUnit builds the class anew for each test case, so the constructor gives
 * every case its own stage, camera and target, and Dispose closes that stage again. A test usually
 * places walls with AddWall, picks a mode through one of the Watch methods and then advances the
 * stage. Evenness is judged by comparing the camera in neighbouring frames.
 */
using Client.Views;

namespace Tests.ClientMatch;

public sealed class CameraControllerTests : IDisposable
{
    readonly ClientStage _stage = ClientStage.Open();
    readonly CameraController _rig;
    readonly Transform _target;

    public CameraControllerTests()
    {
        // The copy of the template gets its services injected before Initialize runs.
        _rig = _stage.World.Copy(_stage.World.Resources.Require<CameraController>(GameCameraTemplate.Path));
        _stage.Application.Container.Inject(_rig);
        _rig.Initialize();
        _target = _stage.World.Create("Target").Transform;
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Angles are in degrees, and looking up lowers the pitch. Turning right by 350 and then 20
    /// gives 370, which wraps to 10. Looking up by 60 twice stops at 89, written as 271, and the
    /// same downwards stops at 89. The direction (0, 1, 1) already looks up by 45, that is 315, so
    /// 5 more give 310.
    /// </summary>
    [Theory]
    [InlineData(0, 350, 0, 20, 0, 0, 10)]
    [InlineData(0, 0, 60, 0, 60, 271, 0)]
    [InlineData(0, 0, -60, -10, -60, 89, 350)]
    [InlineData(1, 0, 0, 0, 5, 310, 0)]
    public void TheFirstPersonViewWrapsItsYawAndLimitsItsPitch(
        float lookY,
        float right,
        float up,
        float thenRight,
        float thenUp,
        float pitch,
        float yaw
    )
    {
        // No frame is stepped here, so Rotate has to turn the camera at once.
        _rig.WatchImmediately(_target);
        _rig.SetLookDirection(new(0, lookY, 1));
        _rig.Rotate(right, up);
        _rig.Rotate(thenRight, thenUp);
        Assert.InRange(Rotations.Angle(Rotations.FromEuler(pitch, yaw), _rig.Camera.Transform.Rotation), 0, 0.1f);
    }

    [Fact]
    public void AWallPullsTheThirdPersonCameraIn()
    {
        var config = _rig.Settings.Config3DWatch;
        // The wall is 1 thick around z = -1.5, so its near face is at -1 and the camera has to
        // stop WallClearance in front of that, after a single frame.
        var wall = AddWall(new(0, 0, -1.5f), new(10, 10, 1));
        _rig.WatchFor3DView(_target);
        _stage.Step();
        Assert.Equal(config.WallClearance - 1, _rig.Camera.Transform.Position.Z, 0.01f);

        wall.Destroy();
        for (var frame = 0; frame < 60; frame++)
        {
            // Once the wall is gone the camera may only move back, towards negative z, and by at
            // most 0.15 a frame. It comes in at once but goes out gradually.
            var before = _rig.Camera.Transform.Position.Z;
            _stage.Step();
            Assert.InRange(before - _rig.Camera.Transform.Position.Z, 0, 0.15f);
        }
        Assert.Equal(config.WallClearance - config.WatchDistance, _rig.Camera.Transform.Position.Z, 0.01f);

        // No picture is taken from behind a wall that comes near.
        AddWall(new(0, 0, -1.5f), new(10, 10, 1));
        _stage.Step();
        Assert.Equal(config.WallClearance - 1, _rig.Camera.Transform.Position.Z, 0.01f);
    }

    [Fact]
    public void TheViewTurnsEvenlyToAKillerWhoPassesBehind()
    {
        var eyes = _stage.World.Create("Eyes").Transform;
        // The very first view is jumped to.
        _rig.WatchForTargetFlyUp(eyes, Vector3.UnitZ);
        _stage.Run(0.1);
        _rig.WatchImmediately(eyes);
        _rig.SetLookDirection(Vector3.UnitZ);
        _stage.Run(0.1);
        // The killer starts almost straight behind the eyes, which look along positive z. He moves
        // 5 m in 60 frames, so x falls from 1 to -4 and passes 0 after 12 frames. There his
        // bearing crosses 180 degrees and the shorter way round changes sides, which must not make
        // the view jump.
        _target.Position = new(1, 0, -10);
        _rig.WatchForTargetFlyUp(eyes, _target);
        var before = _rig.Camera.Transform.Rotation;
        for (var frame = 0; frame < 60; frame++)
        {
            _target.Position -= 5 / 60f * Vector3.UnitX;
            _stage.Step();
            Assert.InRange(Rotations.Angle(before, _rig.Camera.Transform.Rotation), 0, 10);
            before = _rig.Camera.Transform.Rotation;
        }
    }

    [Fact]
    public void TheDeathCameraRisesButStaysBelowACeiling()
    {
        // The slab is 1 thick around y = 3.5, so its underside is at 3 and the camera has to rest
        // a little below it.
        AddWall(new(0, 3.5f, 0), new(10, 1, 10));
        _rig.WatchForTargetFlyUp(_target, new Vector3(20, 0, 0));
        _stage.Run(5);
        Assert.InRange(_rig.Camera.Transform.Position.Y, 2.5f, 2.9f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheDeathCameraStaysBelowABeamThatWouldHideTheKiller(bool isBehindCorner)
    {
        // The beam spans y from 1 to 4 and x from 2.75 to 3.25. A ray from height h at x = 0 to
        // the killer at (10, 0.5, 0) meets its near side at 0.725h + 0.1375, so it passes below
        // only while h is under about 1.19.
        AddWall(new(3, 2.5f, 0), new(0.5f, 3, 10));
        if (isBehindCorner)
            AddWall(new(3, 0, 5.02f), new(0.5f, 10, 10));
        var killer = new Vector3(10, 0.5f, 0);
        _rig.WatchForTargetFlyUp(_target, killer);
        var heights = new List<float>();
        for (var frame = 0; frame < 120; frame++)
        {
            _stage.Step();
            var eye = _rig.Camera.Transform.Position;
            Assert.False(_stage.World.Physics.CastRayNearest(eye, killer - eye, 10, Layers.Of(PhysicsLayers.Level), out _));
            heights.Add(eye.Y);
        }
        Assert.InRange(heights[^1], 0.5f, 1);
        // From the 60th frame on the height may vary by 0.1 at most, so the camera may not bob
        // between rising and ducking.
        Assert.InRange(heights[60..].Max() - heights[60..].Min(), 0, 0.1f);
    }

    /// <summary>He runs past the end of a wall, behind which the camera is then.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(144)]
    public void TheCameraBehindTheKillerGivesWayToAWallOnce(int framesASecond)
    {
        // The wall ends at z = 0 and is 1 wide. The killer runs beside it from z = 1 to -4 within
        // a second, while the camera starts on its other side.
        AddWall(new(0, 0, -10), new(1, 10, 20));
        _target.Position = new(1.5f, 1.6f, 1);
        _rig.Camera.Transform.Position = new(-20, 3, 6);
        _rig.WatchForTargetTransform(_target);
        _stage.FrameSeconds = 1.0 / framesASecond;
        _stage.Run(1);

        List<float> distances = [];
        for (var frame = 0; frame < 3 * framesASecond; frame++)
        {
            if (frame < framesASecond)
                _target.Position -= 5f / framesASecond * Vector3.UnitZ;
            _stage.Step();
            distances.Add(Vector3.Distance(_rig.Camera.Transform.Position, _target.Position));
        }
        // Changes of up to 1 cm a frame count as standing still. Two neighbouring changes with
        // opposite signs give a negative product, so at most one turn between coming closer and
        // moving away is allowed.
        var ways = distances.Zip(distances.Skip(1), (before, after) => after - before).Where(change => Math.Abs(change) > 0.01f);
        Assert.InRange(ways.Zip(ways.Skip(1)).Count(pair => pair.First * pair.Second < 0), 0, 1);
        Assert.InRange(distances[^1], 3, 3.1f);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void TheCameraSwingsPastAPostThatTheKillerBrushes(int framesASecond)
    {
        // The post's near side is at x = 0.5, half a metre from the killer's path along x = 0. The
        // camera has to keep its 3 m and go round instead of coming in.
        AddWall(new(0.65f, 0, 0), new(0.3f, 10, 0.3f));
        _target.Position = new(0, 1.6f, -1.5f);
        _rig.Camera.Transform.Position = new(10, 2, 0);
        _rig.WatchForTargetTransform(_target);
        _stage.FrameSeconds = 1.0 / framesASecond;
        _stage.Run(1);

        var before = _rig.Camera.Transform.Position - _target.Position;
        for (var frame = 0; frame < framesASecond; frame++)
        {
            _target.Position += 5f / framesASecond * Vector3.UnitZ;
            _stage.Step();
            var way = _rig.Camera.Transform.Position - _target.Position;
            Assert.InRange(way.Length(), 3, 3.1f);
            // Multiplying by the frame rate turns the angle of one frame into a speed, so both
            // rates share one limit. At 60 frames a second, 500 allows about 8.3 degrees a frame.
            Assert.InRange(Vectors.Angle(before, way) * framesASecond, 0, 500);
            before = way;
        }
    }

    [Fact]
    public void TheCameraBehindAStandingKillerRestsBetweenTwoWalls()
    {
        // Two walls leave a gap from x = -0.7 to 0.7 behind the killer, and the third stands in
        // front of him at z = 0.75.
        foreach (var center in (Vector3[])[new(5.7f, 0, -1.5f), new(-5.7f, 0, -1.5f), new(0, 0, 1)])
            AddWall(center, new(center.X == 0 ? 20 : 10, 10, 0.5f));
        _target.Position = new(0, 1.6f, 0);
        _rig.Camera.Transform.Position = new(1, 2, -8);
        _rig.WatchForTargetTransform(_target);
        _stage.Run(3);
        var place = _rig.Camera.Transform.Position;
        for (var frame = 0; frame < 60; frame++)
        {
            _stage.Step();
            Assert.InRange(Vector3.Distance(place, _rig.Camera.Transform.Position), 0, 0.01f);
        }
    }

    /// <summary>
    /// Size means full extents, so a face lies half the size away from the centre. The Level layer
    /// is the one that the beam test casts its rays against.
    /// </summary>
    SceneObject AddWall(Vector3 center, Vector3 size)
    {
        var wall = _stage.World.Create("Wall");
        wall.Layer = PhysicsLayers.Level;
        wall.Transform.Position = center;
        wall.Add<BoxCollider>(box => box.Size = size);
        return wall;
    }
}
