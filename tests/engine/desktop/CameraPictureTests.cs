/*
 * Renders small scenes in a real window and judges the pixels that come back. Each test runs
 * inside window.Do, builds a Stage with floor, sun and camera, and takes a Picture with Shoot
 * after aiming with Look. A Picture finds world points through the stage's live camera, so they
 * must be read before the camera moves or the window changes size. The window outlives the stages,
 * so its size and quality carry over from one test to the next.
 */
using Engine.Desktop;
using Game.DevTools;

namespace Tests.EngineLayer;

/// <summary>Properties that every rendered picture must have, whatever the style of the game.</summary>
[Collection(WindowTests.Name)]
public class CameraPictureTests(TestWindow window)
{
    /// <summary>A grey floor under the sun, and a camera.</summary>
    sealed class Stage : IDisposable
    {
        readonly TestWindow _window;

        public Stage(TestWindow window)
        {
            _window = window;
            World = new World(
                new Host
                {
                    Screen = window.Window,
                    Clock = new ManualClock(),
                    Library = new Library(Library.FindContentFolder()),
                }
            );
            // Throws what the world reports, so that a test does not go on to judge a picture made
            // after an error.
            World.Error += (error, _) => throw error;
            Sun = World
                .Create("Sun")
                .Add<Light>(light =>
                {
                    light.Kind = LightKind.Sun;
                    light.CastsShadows = true;
                });
            // Light falls towards +X at 45°, so a shadow is as long as its body is high: a box 2
            // high and 1 wide at the origin shades the floor from x = 0.5 to 2.5. Several tests
            // choose their points by this.
            Sun.Transform.Rotation = Rotations.FromEuler(45, 90);
            Camera = World.Create("Camera").Add<Camera>();
            // The box is 1 high and its centre lies at -0.5, so the top of the floor is at y = 0.
            Add("#909090", new Vector3(0, -0.5f, 0), new Vector3(40, 1, 40));
        }

        public World World { get; }

        public Light Sun { get; }

        public Camera Camera { get; }

        public MeshRenderer Add(string color, Vector3 place, Vector3 size, Mesh? mesh = null)
        {
            var body = World
                .Create("Body")
                .Add<MeshRenderer>(shown =>
                {
                    shown.Mesh = mesh ?? Shapes.Box;
                    shown.Material = new Material(Material.Lit) { Color = Color.Hex(color) };
                });
            body.Transform.Position = place;
            body.Transform.LocalScale = size;
            return body;
        }

        public void Look(Vector3 from, Vector3 at)
        {
            Camera.Transform.Position = from;
            Camera.Transform.LookAt(at);
        }

        public void Resize(int width, int height)
        {
            using var hands = new Hands("Tests");
            hands.Resize(width, height);
            for (var i = 0; i < 100 && _window.Window.Size != new Vector2(width, height); i++)
            {
                Thread.Sleep(10);
                _window.Window.Poll(World);
            }
        }

        public Picture Shoot() => new(_window.Window.Capture(World), Camera);

        public void Dispose() => World.Dispose();
    }

    sealed class Picture(Texture texture, Camera camera)
    {
        /// <summary>The colour of a pixel, counted from the lower left.</summary>
        public Color At(float x, float y)
        {
            // Pixels are stored from the top row down, four bytes each, so y is turned over: in a
            // picture of 1280 by 720, (640, 100) is read from row 619, at byte (619 * 1280 + 640)
            // * 4.
            var pixel = texture.Pixels.Span.Slice(((texture.Height - 1 - (int)y) * texture.Width + (int)x) * 4, 4);
            return new Color(pixel[0] / 255f, pixel[1] / 255f, pixel[2] / 255f, pixel[3] / 255f);
        }

        public Color At(Vector3 point) => camera.ToScreen(point) is var pixel ? At(pixel.X, pixel.Y) : default;

        /// <summary>
        /// Green stands for brightness; that suits the grey and white bodies, whose channels are
        /// alike.
        /// </summary>
        public float Light(Vector3 point) => At(point).G;
    }

    [Fact]
    public void TheSunLightsWhatNothingKeepsItFrom() =>
        window.Do(() =>
        {
            using var stage = new Stage(window);
            stage.Add("#FFFFFF", new Vector3(0, 1, 0), new Vector3(1, 2, 1));
            stage.Look(new Vector3(0, 8, -8), Vector3.Zero);
            var picture = stage.Shoot();
            // The sun stands at the left, 45° high.
            var open = picture.Light(new(-1.5f, 0, 0));
            var shaded = picture.Light(new(1.3f, 0, 0));
            var beyond = picture.Light(new(3, 0, 0));
            Assert.True(shaded < open * 0.8f, $"{shaded} in the shadow, {open} beside it");
            Assert.Equal(open, beyond, 0.02f);

            stage.Sun.CastsShadows = false;
            Assert.Equal(open, stage.Shoot().Light(new(1.3f, 0, 0)), 0.02f);
        });

    [Fact]
    public void TheSimpleQualityShowsTheSameLightShadowAndFigure() =>
        window.Do(() =>
        {
            using var stage = new Stage(window);
            stage.Add("#C06040", new Vector3(0, 1, 0), new Vector3(1, 2, 1));
            var figure = stage.World.Create("Figure");
            stage.World.Resources.Load<Model>("models/soldier")!.Furnish(figure, "SoldierView");
            figure.Transform.Position = new Vector3(-2, 0, -3);
            stage.Look(new Vector3(0, 4, -8), Vector3.Zero);
            var full = stage.Shoot();
            try
            {
                window.Window.Quality = PictureQuality.Simple;
                var simple = stage.Shoot();
                Vector3[] points = [new(-1.5f, 0, 0), new(1.3f, 0, 0), new(0, 1, -0.5f), new(0, 2, 0), new(-2, 1.25f, -3.2f)];
                Assert.All(points, point => Assert.Equal(full.Light(point), simple.Light(point), 0.04f));
            }
            finally
            {
                // The window is shared, so the quality is put back even when an assertion fails.
                window.Window.Quality = PictureQuality.Full;
            }
        });

    [Fact]
    public void TheNearestOfManyLampsShine() =>
        window.Do(() =>
        {
            using var stage = new Stage(window);
            stage.Sun.IsEnabled = false;
            stage.Look(new Vector3(0, 8, -8), Vector3.Zero);
            // The far lamps are added first, so a renderer that filled its places in order of
            // creation could leave out the near one and stay dark.
            for (var i = 0; i < 20; i++)
                stage.World.Create("Far").Add<Light>().Transform.Position = new Vector3(i, 1, i % 2 == 0 ? 60 : 100_000);
            var dark = stage.Shoot().Light(Vector3.Zero);
            stage.World.Create("Near").Add<Light>().Transform.Position = new Vector3(0, 1, 0);
            Assert.True(stage.Shoot().Light(Vector3.Zero) > dark + 0.1f);
        });

    [Theory]
    [InlineData(PictureQuality.Full)]
    [InlineData(PictureQuality.Simple)]
    public void TheSeaRollsOnAlongTheShore(PictureQuality quality) =>
        window.Do(() =>
        {
            using var stage = new Stage(window);
            stage.World.Resources.Load<Model>("levels/SceneGame_level_4")!.AddTo(stage.World.Create("Harbour"));
            stage.Camera.Transform.Set(new Vector3(-120, 10, 0), Rotations.FromEuler(90, 0));
            window.Window.Quality = quality;
            // A grid of 20 by 20 places, 20 cm apart, below the camera, which looks straight down:
            // i = 45 gives column 5 and row 2, thus x = -121 and z = -1.6.
            var places = Enumerable.Range(0, 400).Select(i => new Vector3(-122 + i % 20 * 0.2f, -1.5f, -2 + i / 20 * 0.2f)).ToArray();
            var before = stage.Shoot();
            for (var i = 0; i < 25; i++)
                stage.World.Step(0.1);
            var after = stage.Shoot();

            // 24 cm a second
            Assert.InRange(DifferenceAfter(0.6f), 0, 0.3f * DifferenceAfter(0));

            // Compares each place before with the spot that lies the given distance towards -Z
            // afterwards. 25 steps of 0.1 seconds at 24 cm a second make 0.6 metres, so with that
            // shift the pictures must nearly agree, with at most 30% of the difference found
            // without it.
            float DifferenceAfter(float metres) =>
                places.Average(place => MathF.Abs(before.Light(place) - after.Light(place - Vector3.UnitZ * metres)));
        });

    [Fact]
    public void ShadowsHoldStillWhenTheCameraMoves() =>
        window.Do(() =>
        {
            using var stage = new Stage(window);
            stage.Add("#FFFFFF", new Vector3(0, 1, 0), new Vector3(1, 2, 1));
            // These 21 places, 1 cm apart, lie across the shadow's edge at x = 2.5.
            var points = Enumerable.Range(-10, 21).Select(i => new Vector3(2.5f + i * 0.01f, 0, 0.1f)).ToArray();
            float[]? first = null;
            for (var i = 0; i < 12; i++)
            {
                stage.Look(new Vector3(2.5f + i * 0.007f, 1.2f, i * -0.011f), new Vector3(2.5f, 0, 0));
                var picture = stage.Shoot();
                var light = points.Select(picture.Light).ToArray();
                // Later shots are compared with the first and not with the one before, so that a
                // slow drift adds up and is noticed.
                first ??= light;
                for (var j = 0; j < points.Length; j++)
                    Assert.InRange(light[j], first[j] - 0.025f, first[j] + 0.025f);
            }
            // If all places were equally bright, the comparisons above would pass without showing
            // anything.
            Assert.True(first!.Max() - first!.Min() > 0.1f, "the edge of the shadow is not in the picture");
        });

    /// <summary>
    /// The body on layer 5 is hidden from the main camera, and a second camera draws the hand on
    /// layer 6 over the first picture. The body's shadow covers x = 0.25 to 2.25 on the floor and,
    /// at the hand's height of 1.15, x = 0.25 to 1.1. Both measured points lie in it, but only the
    /// ground may darken.
    /// </summary>
    [Theory]
    [InlineData(PictureQuality.Full, 1.65f)]
    [InlineData(PictureQuality.Simple, 3.5f)]
    public void AnUnseenBodyDarkensTheGroundButNotTheHandsWhichARoofDoes(PictureQuality quality, float roofHeight) =>
        window.Do(() =>
        {
            using var stage = new Stage(window);
            window.Window.Quality = quality;
            stage.Add("#FFFFFF", new Vector3(0, 1, 0), new Vector3(0.5f, 2, 0.5f)).Object.Layer = 5;
            stage.Add("#909090", new Vector3(0.5f, 1, 0), new Vector3(0.3f)).Object.Layer = 6;
            stage.Camera.Layers = ~Layers.Of(5, 6);
            stage.Look(new Vector3(0, 4, -8), Vector3.Zero);
            stage
                .World.Create("Hand camera", stage.Camera.Transform)
                .Add<Camera>(camera =>
                {
                    camera.Layers = Layers.Of(6);
                    camera.Clear = CameraClear.Depth;
                    camera.DrawOrder = 1;
                });
            Vector3 ground = new(1.3f, 0, 0),
                hand = new(0.5f, 1.15f, 0);
            var without = stage.Shoot();
            stage.Camera.ShadowLayers = Layers.Of(5);
            var with = stage.Shoot();
            Assert.True(with.Light(ground) < without.Light(ground) * 0.8f);
            Assert.Equal(without.Light(hand), with.Light(hand), 0.02f);
            // Light on its way to the hand passes x = 0 at a height of 1.65 and x = -1.85 at 3.5,
            // both within the roof's 3 metres to either side. The roof is on neither special layer
            // and must shade the hand.
            stage.Add("#FFFFFF", new Vector3(0, roofHeight, 0), new Vector3(6, 0.1f, 6));
            Assert.True(stage.Shoot().Light(hand) < with.Light(hand) * 0.8f);
        });

    [Fact]
    public void HandsCoverTheWallThatTheyReachInto() =>
        window.Do(() =>
        {
            using var stage = new Stage(window);
            stage.Look(new Vector3(0, 1.6f, 0), new Vector3(0, 1.6f, 1));
            // The wall reaches from z = 0.3 to 1.3 and the hand from 0.65 to 0.75, so the hand is
            // wholly inside and would lose an ordinary depth test against the wall's front.
            stage.Add("#FFFFFF", new Vector3(0, 1.5f, 0.8f), new Vector3(4, 3, 1));
            var hand = stage.Add("#FF0000", new Vector3(0, 1.6f, 0.7f), new Vector3(0.1f));
            hand.Object.Layer = 5;
            stage.Camera.Layers = ~Layers.Of(5);
            Assert.Equal(stage.Shoot().At(640, 360).R, stage.Shoot().At(640, 360).G, 0.1f);
            stage
                .World.Create("Hand camera", stage.Camera.Transform)
                .Add<Camera>(camera =>
                {
                    camera.Layers = Layers.Of(5);
                    // Clearing only depth keeps the first camera's picture but forgets how near
                    // the wall is; DrawOrder 1 makes this camera draw after it.
                    camera.Clear = CameraClear.Depth;
                    camera.DrawOrder = 1;
                });
            var picture = stage.Shoot();
            Assert.True(picture.At(640, 360) is { R: > 0.3f, G: < 0.2f });
            Assert.True(picture.At(300, 360) is { G: > 0.3f });
        });

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(800, 600)]
    [InlineData(1680, 720)]
    public void HigherIsHigherAndRightIsRightAndRoundIsRound(int width, int height) =>
        window.Do(() =>
        {
            using var stage = new Stage(window);
            stage.Resize(width, height);
            stage.Look(new Vector3(0, 2, -8), new Vector3(0, 2, 0));
            stage.Add("#FF0000", new Vector3(2, 3.5f, 0), Vector3.One, Shapes.Ball);
            stage.Add("#0000FF", new Vector3(-2, 1, 0), Vector3.One, Shapes.Ball);
            var picture = stage.Shoot();
            Assert.True(picture.At(new Vector3(2, 3.5f, 0)) is { R: > 0.3f, B: < 0.2f });
            Assert.True(picture.At(new Vector3(-2, 1, 0)) is { B: > 0.3f, R: < 0.2f });
            var middle = stage.Camera.ToScreen(new Vector3(2, 3.5f, 0));
            Assert.True(middle.X > width / 2 && middle.Y > height / 2);
            // Counts red pixels on a line of 200 through the ball's centre, along the given
            // direction; equal counts across and upwards mean that the ball is round.
            int Red(Vector2 way) =>
                Enumerable
                    .Range(0, 200)
                    .Count(i => picture.At(middle.X + way.X * (i - 100), middle.Y + way.Y * (i - 100)) is { R: > 0.2f, B: < 0.15f });
            Assert.InRange(Red(Vector2.UnitX) - Red(Vector2.UnitY), -4, 4);
            // The bounds depend on the height alone, 60 to 102 pixels at 720, so a wider window
            // must show more at the sides and not larger things.
            Assert.InRange(Red(Vector2.UnitX), height / 12, height / 7);
            // Other tests read fixed pixels such as (640, 360) and need this size.
            stage.Resize(1280, 720);
        });

    [Fact]
    public void AModelIsNeitherMirroredNorInsideOutWhileItMoves() =>
        window.Do(() =>
        {
            using var stage = new Stage(window);
            var model = stage.World.Resources.Load<Model>("models/hands")!;
            var graph = new AnimatorGraph();
            graph.AddLayer("Base").AddState("run", "Rifle_Run", loops: true);
            var hands = stage.World.Create("Hands");
            model.Furnish(hands, "HandsView");
            // The rifle hangs on WeaponPivot, which comes with the hands, so these must be
            // furnished first.
            stage.World.Resources.Load<Model>("models/rifle")!.Furnish(stage.World.Find("WeaponPivot")!.AddChild("Rifle"), "ViewHands");
            hands.Transform.Position = new Vector3(0, 1.6f, 0);
            hands
                .Add<Animator>(animator =>
                {
                    animator.Graph = graph;
                    animator.Clips = model.Clips;
                })
                .Show("run", 0.4f);
            stage.Look(new Vector3(0, 1.6f, -0.2f), new Vector3(0, 1.6f, 1));
            var picture = stage.Shoot();
            // The rifle's stock is under the right arm: dark against the floor.
            bool IsDark(int x, int y) => picture.At(x, y).G < 0.35f;
            var left = 0;
            var right = 0;
            // Samples every fourth pixel of the lower 300 rows, 75 * 160 = 12000 places in each
            // half. A mirrored model would turn the proportion round.
            for (var y = 0; y < 300; y += 4)
            for (var x = 0; x < 640; x += 4)
            {
                left = left + (IsDark(x, y) ? 1 : 0);
                right = right + (IsDark(640 + x, y) ? 1 : 0);
            }
            Assert.True(right > left * 2, $"{right} dark places at the right, {left} at the left");
        });

    [Fact]
    public void APreviewStandsUprightInItsTextureUntilThatIsReleased() =>
        window.Do(() =>
        {
            using var stage = new Stage(window);
            var target = new RenderTexture(64, 64);
            // Red fills y = 50 to 52 and blue 48 to 50, so they meet at the height of the preview
            // camera. High above the floor, they stay out of the main camera's view.
            stage.Add("#FF0000", new Vector3(0, 51, 0), new Vector3(9, 2, 1));
            stage.Add("#0000FF", new Vector3(0, 49, 0), new Vector3(9, 2, 1));
            var preview = stage
                .World.Create("Preview")
                .Add<Camera>(camera =>
                {
                    camera.NeedsTarget = true;
                    camera.Background = Color.White;
                });
            preview.Transform.Position = new Vector3(0, 50, -3);
            // 64 pixels at 32 to the metre make a sprite 2 metres high, from y = 1 to 3; high and
            // low lie in its two halves.
            var screen = stage
                .World.Create("Screen")
                .Add<SpriteRenderer>(shown => shown.Sprite = new Sprite("", target) { PixelsPerMeter = 32 });
            screen.Transform.Position = new Vector3(0, 2, 0);
            stage.Look(new Vector3(0, 2, -4), new Vector3(0, 2, 0));
            var high = new Vector3(0, 2.6f, 0);
            var low = new Vector3(0, 1.4f, 0);

            // Nothing has been rendered into the texture yet, so it is black.
            Assert.Equal(Color.Black, stage.Shoot().At(high));
            preview.Target = target;
            var picture = stage.Shoot();
            Assert.True(
                picture.At(high) is { R: > 0.2f, B: < 0.1f } && picture.At(low) is { B: > 0.2f, R: < 0.1f },
                $"{picture.At(high)} {picture.At(low)}"
            );

            target.Release();
            // A second release must do no harm, and the next shot must work although the preview
            // camera still points at the released texture.
            target.Release();
            Assert.Equal(Color.Black, stage.Shoot().At(high));
            preview.Target = null;
            Assert.True(stage.Shoot().At(new Vector3(-3, 0, 0)).G > 0.3f);
        });

    [Fact]
    public void WithoutACameraThePictureIsBlack() =>
        window.Do(() =>
        {
            using var stage = new Stage(window);
            stage.Look(new Vector3(0, 2, -4), Vector3.Zero);
            Assert.NotEqual(Color.Black, stage.Shoot().At(640, 100));
            stage.Camera.IsEnabled = false;
            // A picture left over from the shot before would still show the floor here.
            Assert.Equal(Color.Black, stage.Shoot().At(640, 100));
        });

    [Fact]
    public void MaterialsGlowShineThroughAndWearOutlines() =>
        window.Do(() =>
        {
            using var stage = new Stage(window);
            stage.Camera.Background = Color.Black;
            stage.Look(new Vector3(0, 20, -4), new Vector3(0, 20, 0));
            var ball = stage.Add("#202020", new Vector3(0, 20, 0), Vector3.One, Shapes.Ball);
            // Five pixels to the right of the ball's edge: outside the ball, but within the reach
            // of an outline of 8.
            var beside = stage.Camera.ToScreen(new Vector3(0.5f, 20, 0)) + new Vector3(5, 0, 0);
            Assert.Equal(Color.Black, stage.Shoot().At(beside.X, beside.Y));
            ball.Material!.Set("_Outline", 8);
            ball.Material!.Set("_OutlineColor", Color.Hex("#00FF00"));
            ball.Material!.Set("_Emission", Color.Hex("#FF0000"));
            var picture = stage.Shoot();
            Assert.Equal(Color.Hex("#00FF00"), picture.At(beside.X, beside.Y));
            Assert.True(picture.At(new Vector3(0, 20, 0)) is { R: > 0.7f, G: < 0.4f });

            var pane = stage
                .World.Create("Pane")
                .Add<MeshRenderer>(shown =>
                {
                    shown.Mesh = Shapes.Box;
                    shown.Material = new Material(Material.Unlit) { Blend = Blend.Clear, Color = new Color(0, 0, 1, 0.5f) };
                });
            pane.Transform.Position = new Vector3(0, 20, -1);
            pane.Transform.LocalScale = new Vector3(3, 3, 0.01f);
            // Half-transparent blue, which has no green, lets about half of the outline's green
            // through; 0 would mean an opaque pane and 1 none at all.
            Assert.InRange(stage.Shoot().At(beside.X, beside.Y).G, 0.2f, 0.8f);
        });
}
