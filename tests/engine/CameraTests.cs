namespace Tests.EngineLayer;

public class CameraTests
{
    readonly World _world = new(new Host { Clock = new ManualClock() });

    Camera NewCamera() => _world.Create("Camera").Add<Camera>();

    sealed class Turner : Component
    {
        public Action OnFrame = () => { };

        protected override void Frame() => OnFrame();
    }

    [Theory]
    [InlineData(0, 0, 10, 0.5, 0.5, 10)]
    [InlineData(0, 5.7735, 10, 0.5, 1, 10)]
    [InlineData(10.264, 0, 10, 1, 0.5, 10)]
    [InlineData(-1, -2, 10, 0.4513, 0.3268, 10)]
    [InlineData(0, 0, -3, 0.5, 0.5, -3)]
    public void APointShowsWhereItShould(float x, float y, float z, float left, float up, float depth)
    {
        var camera = NewCamera();
        camera.Transform.Set(new Vector3(3, 4, 5), Rotations.FromEuler(0, 90));
        var point = camera.Transform.ToWorld(new Vector3(x, y, z));
        var shown = camera.ToViewport(point);
        Assert.Equal(0, Vector3.Distance(new Vector3(left, up, depth), shown), 0.001);
        Assert.Equal(0, Vector3.Distance(new Vector3(left * 1280, up * 720, depth), camera.ToScreen(point)), 1.0);
        Assert.Equal(0, Vector3.Distance(point, camera.FromViewport(shown.X, shown.Y, shown.Z)), 0.01);

        // The renderer's matrix must agree with the camera's own calculations.
        var clip = Vector4.Transform(new Vector4(point, 1), camera.View.Matrix);
        Assert.Equal(depth, clip.W, 0.001f);
        Assert.Equal(shown.X * 2 - 1, clip.X / clip.W, 0.001f);
        Assert.Equal(shown.Y * 2 - 1, clip.Y / clip.W, 0.001f);
    }

    [Fact]
    public void AMarkFollowsTheViewInTheSameStep()
    {
        var camera = NewCamera();
        var enemy = new Vector3(10, 0, 0);
        var mark = Vector3.Zero;
        _world.Create("Head").Add<Turner>(turner => turner.OnFrame = () => camera.Transform.Turn(Vector3.UnitY, 90));
        _world.Create("Mark").Add<LateTeller>(teller => teller.OnLate = () => mark = camera.ToScreen(enemy));
        _world.Step(0.016);
        Assert.Equal(0, Vector3.Distance(new Vector3(640, 360, 10), mark), 0.01);
    }

    sealed class LateTeller : Component
    {
        public Action OnLate = () => { };

        protected override void Late() => OnLate();
    }

    [Fact]
    public void AShakeTurnsOnlyTheDrawnPicture()
    {
        var camera = NewCamera();
        var shake = camera.Shake(0.5f, 3);
        var most = 0f;
        for (var i = 0; i < 29; i++)
        {
            _world.Step(0.016);
            Assert.Equal(Quaternion.Identity, camera.Transform.Rotation);
            Assert.Equal(Quaternion.Identity, camera.View.Rotation);
            most = Math.Max(most, Rotations.Angle(Quaternion.Identity, camera.DrawnView.Rotation));
        }
        Assert.InRange(most, 1.5f, 3.01f);
        shake.Complete();
        Assert.Equal(Quaternion.Identity, camera.DrawnView.Rotation);
    }

    [Fact]
    public void PreviewsWithoutATargetDrawNowhere()
    {
        var hands = NewCamera();
        hands.DrawOrder = 1;
        var world = NewCamera();
        var preview = NewCamera();
        preview.NeedsTarget = true;
        Assert.Equal([world, hands], _world.Visuals.Cameras.ToArray());
        preview.Target = new RenderTexture(512, 256);
        Assert.Equal([world, preview, hands], _world.Visuals.Cameras.ToArray());
        Assert.Equal(1, preview.ToViewport(new Vector3(2 * MathF.Tan(MathF.PI / 6), 0, 1)).X, 0.001f);
        world.Object.Active = false;
        preview.Target = null;
        Assert.Equal([hands], _world.Visuals.Cameras.ToArray());
    }

    [Theory]
    [InlineData(0.9f, 3)]
    [InlineData(1, 1)]
    public void BehindAPageThatCoversTheWindowNothingIsDrawn(float pageAlpha, int drawing)
    {
        NewCamera();
        var canvas = _world.Create("Canvas");
        canvas.Add<Canvas>();
        AddPreview(canvas);
        var page = canvas.AddChild("Page");
        page.Add<Group>().Alpha = pageAlpha;
        page.Add<Image>(background => background.CoversWindow = true).Rectangle.Stretch();
        var own = AddPreview(page);

        var cameras = _world.Visuals.Cameras.ToArray();
        Assert.Equal(drawing, cameras.Length);
        Assert.Contains(own, cameras);
        page.Active = false;
        Assert.Equal(3, _world.Visuals.Cameras.Length);

        Camera AddPreview(SceneObject place)
        {
            var preview = NewCamera();
            preview.Target = new RenderTexture(64, 64);
            place.AddChild("Preview").Add<TextureImage>().Texture = preview.Target;
            return preview;
        }
    }

    /// <summary>Reads the camera's position in the late pass, when the HUD does.</summary>
    sealed class Mark : Component
    {
        public Camera Camera = null!;
        public Vector3 Seen;
        protected override int Order => 20;

        protected override void Late() => Seen = Camera.Transform.Position;
    }

    [Fact]
    public void TheHighestVirtualCameraIsLiveAndASwitchBlends()
    {
        var camera = NewCamera();
        var mark = _world.Create("Mark").Add<Mark>(mark => mark.Camera = camera);
        var brain = camera.Object.Add<CameraBrain>();
        VirtualCamera At(float x)
        {
            var made = _world.Create("Virtual").Add<VirtualCamera>();
            made.Transform.Position = new Vector3(x, 0, 0);
            return made;
        }
        var a = At(10);
        var b = At(20);
        _world.Step(0.1);
        Assert.Equal((b, 20f), (brain.Live, camera.Transform.Position.X));
        a.Priority = 1;
        var last = 20f;
        for (var i = 0; i < 12; i++)
        {
            _world.Step(0.1);
            Assert.InRange(camera.Transform.Position.X, 10, last);
            Assert.Equal(camera.Transform.Position, mark.Seen);
            last = camera.Transform.Position.X;
            if (i == 4)
                Assert.Equal(15, last, 0.1f);
        }
        Assert.Equal(10, last);

        // While the brain is off, the game can place the camera. The next blend starts from there.
        brain.IsEnabled = false;
        camera.Transform.Position = new Vector3(50, 0, 0);
        _world.Step(0.1);
        Assert.Equal(50, camera.Transform.Position.X);
        brain.IsEnabled = true;
        _world.Step(0.1);
        Assert.InRange(camera.Transform.Position.X, 45, 49.99f);
    }

    [Fact]
    public void ACameraRidesRoundAPathAndLooksAtAGroup()
    {
        var path = _world.Create("Path").Add<CameraPath>();
        foreach (var (x, z) in new[] { (0, 0), (10, 0), (10, 10), (0, 10) })
            path.Object.AddChild("Point").Transform.Position = new Vector3(x, 0, z);
        Assert.Equal(new Vector3(10, 0, 0), path.At(1));
        Assert.Equal(new Vector3(0, 0, 10), path.At(700));
        path.Loops = true;
        Assert.Equal(0, Vector3.Distance(new Vector3(0, 0, 10), path.At(703)), 1e-3);
        Assert.Equal(0, Vector3.Distance(path.At(3.5f), path.At(-0.5f)), 1e-3);
        // After days in the lobby, a step of one frame still counts.
        Assert.Equal(path.At(0.001).X, path.At(400_000.001).X, 1e-4);

        var camera = NewCamera();
        camera.Object.Add<CameraBrain>();
        var group = _world.Create("Group").Add<CameraTargetGroup>();
        foreach (var x in new[] { 1, 9 })
        {
            var target = _world.Create("Target").Transform;
            target.Position = new Vector3(x, 0, 5);
            group.Targets.Add((target, 1, 2));
        }
        var rider = _world
            .Create("Rider")
            .Add<VirtualCamera>(rider =>
            {
                rider.LookAt = group.Transform;
                rider.FieldOfView = 20;
            });
        rider.Object.Add<CameraDolly>(dolly =>
        {
            dolly.Path = path;
            dolly.PathPosition = 4.5f;
        });
        _world.Step(0.1);
        Assert.Equal(0, Vector3.Distance(path.At(0.5f), camera.Transform.Position), 1e-3);
        Assert.Equal(new Vector3(5, 0, 5), group.Transform.Position);
        AssertAllShow();
        ((NoScreen)_world.Host.Screen).Size = new Vector2(450, 900);
        _world.Step(0.1);
        AssertAllShow();

        void AssertAllShow() => Assert.All(group.Targets, target => Assert.InRange(camera.ToViewport(target.Target.Position).X, 0, 1));
    }
}
