/*
 * Draws canvases into the shared test window, captures what the graphics card made of them and
 * checks the colours. The tests build a world, fill a canvas through Add, step the world once and
 * call Capture; Pixel then reads single colours, and Near compares them with a small tolerance.
 * One test instead compares the whole picture with that of a Painter, which needs no expected
 * colours written down.
 */
namespace Tests.EngineLayer;

/// <summary>
/// The classes of this collection share one window, and xunit runs the tests of a collection one
/// after another, so no two of them draw into it at once.
/// </summary>
[Collection(WindowTests.Name)]
public class CanvasTests(TestWindow window)
{
    static readonly Color _red = new(1, 0, 0),
        _green = new(0, 1, 0),
        _blue = new(0, 0, 1);

    World MakeWorld() => new(new Host { Screen = window.Window });

    /// <summary>
    /// Places the shape from the lower left corner of its parent. Shapes added later to the same
    /// parent are expected to cover earlier ones, so the order of calls matters.
    /// </summary>
    static Image Add(Transform parent, float x, float y, float width, float height, Color color)
    {
        var made = parent.Object.AddChild("Shape");
        made.Rectangle.Pin(Alignment.LowerLeft, x, y, width, height);
        return made.Add<Image>(image => image.Color = color);
    }

    static Color Pixel(Texture picture, int x, int y)
    {
        // The rows are stored from the top down with four bytes to a pixel, while y counts
        // upwards. In a picture of 1280 by 720, the pixel (0, 0) starts at byte 719 * 1280 * 4 =
        // 3681280. Alpha is dropped.
        var at = picture.Pixels.Span[(((picture.Height - 1 - y) * picture.Width + x) * 4)..];
        return new Color(at[0] / 255f, at[1] / 255f, at[2] / 255f);
    }

    /// <summary>
    /// The three channels share the tolerance: together they may be off by about 7 of 255 steps.
    /// </summary>
    static void Near(Color expected, Color actual) =>
        Assert.True(
            MathF.Abs(expected.R - actual.R) + MathF.Abs(expected.G - actual.G) + MathF.Abs(expected.B - actual.B) < 0.03f,
            $"{actual} in place of {expected}"
        );

    /// <summary>Compares the picture of the graphics card with a software rendering of the same shapes.</summary>
    [Fact]
    public void ShapesAndLettersArePaintedAsMeant() =>
        window.Do(() =>
        {
            using var world = MakeWorld();
            var canvas = world.Create("Canvas").Add<Canvas>().Transform;
            Add(canvas, 0, 0, 1280, 720, Color.Hex("#30506E")).LowerColor = Color.Hex("#10151C");

            var panel = Add(canvas, 40, 40, 300, 200, Color.Hex("#D0E0F0C0"));
            panel.Corners = new Corners(30, Corner.Cut(50), 0, Corner.Cut(20));
            panel.Outline = new Outline(Color.Hex("#F2A31C80"), 7);
            panel.Shadow = new Shadow(Color.Black.Fade(0.6f), new Vector2(12, -14), 24);
            panel.Object.Add<Group>().Alpha = 0.8f;
            panel.Object.Add<Mask>();
            // Without its turn it would reach 20 beyond the right edge of the panel and 40 beyond
            // the upper one, so the mask has something to cut, at rounded and slanted corners too.
            var turned = Add(panel.Transform, 200, 120, 120, 120, _blue);
            turned.Transform.LocalRotation = Rotations.FromEuler(0, 0, 30);

            foreach (var from in Enum.GetValues<FillFrom>())
            {
                // Each bar is 80 wide and starts 90 after the one before, so that the fill
                // directions stand side by side with gaps of 10.
                var bar = Add(canvas, 400 + (int)from * 90, 60, 80, 80, _green);
                bar.FillFrom = from;
                bar.Fill = 0.6f;
                bar.Corners = new Corners(12);
            }
            // Four pixels of red, green, blue and alpha: opaque red, half transparent green,
            // opaque blue and fully transparent white. Without smoothing, each becomes a block of
            // 80 by 40 with hard edges.
            byte[] pixels = [255, 0, 0, 255, 0, 255, 0, 128, 0, 0, 255, 255, 255, 255, 255, 0];
            var sprite = new Sprite("Squares", new Texture("Squares", 2, 2, pixels) { IsSmooth = false });
            Add(canvas, 400, 160, 160, 80, Color.Hex("#FFFFFFB0")).Sprite = sprite;

            foreach (var size in new[] { 11, 24, 90 })
            {
                var label = canvas.Object.AddChild("Text").Add<Label>();
                // The rows don't overlap: size 11 takes the heights 282 to 304, size 24 takes 308
                // to 356 and size 90 takes 440 to 620.
                label.Rectangle.Pin(Alignment.LowerLeft, 40, 260 + size * 2, 700, size * 2);
                label.Text = "Hold B (0:45)";
                label.Size = size;
                label.Outline = size > 50 ? new Outline(_red, 5) : default;
                label.Shadow = new Shadow(Color.Black, new Vector2(2, -2), 3);
            }
            world.Step(0.02);

            // Nothing steps the world between the two pictures, so both show the same state.
            var expected = new Painter(world, Color.Black);
            var picture = window.Window.Capture(world);
            var width = picture.Width;
            var height = picture.Height;
            var wrong = 0;
            var worst = 0f;
            for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var meant = expected[x, y];
                var drawn = Pixel(picture, x, y);
                // The channel that is furthest off decides, so an error in one colour isn't
                // averaged away. More than 0.1, about 25 of 255 steps, counts as wrong.
                var apart = MathF.Max(MathF.Abs(meant.R - drawn.R), MathF.Max(MathF.Abs(meant.G - drawn.G), MathF.Abs(meant.B - drawn.B)));
                worst = MathF.Max(worst, apart);
                wrong += apart > 0.1f ? 1 : 0;
            }
            // The card draws text less precisely, and a few pixels lie exactly on an edge.
            Assert.True(wrong < 40, $"{wrong} of {width * height} pixels differ, the worst by {worst}.");
        });

    [Fact]
    public void ACamerasPictureStandsUprightAndBlends() =>
        window.Do(() =>
        {
            using var world = MakeWorld();
            var texture = new RenderTexture(64, 64);
            var camera = world
                .Create("Camera")
                .Add<Camera>(camera =>
                {
                    camera.Target = texture;
                    camera.Background = _red.Fade(0.5f);
                });
            // The square begins at the height of the camera and goes up, so it fills only the
            // upper half of the picture. A picture upside down would put the green below.
            var corners = new Vector3[] { new(-5, 0, 2), new(-5, 5, 2), new(5, 5, 2), new(5, 0, 2) };
            var upper = world.Create("Upper half").Add<MeshRenderer>();
            upper.Mesh = new Mesh("Upper half", corners, [0, 1, 2, 0, 2, 3]);
            upper.Material = new Material(Material.Unlit) { Color = _green, IsTwoSided = true };
            var canvas = world.Create("Canvas").Add<Canvas>().Transform;
            Add(canvas, 0, 0, 200, 200, _blue);
            Add(canvas, 0, 0, 200, 200, Color.White).Sprite = new Sprite("Picture", texture);
            world.Step(0.02);
            var picture = window.Window.Capture(world);
            Near(_green, Pixel(picture, 100, 150));
            // The lower half shows only the background: red at half strength over the blue shape
            // gives 0.5 red and 0.5 blue.
            Near(new Color(0.5f, 0, 0.5f), Pixel(picture, 100, 50));
        });

    [Fact]
    public void CutOutPicturesHaveNoDarkEdges() =>
        window.Do(() =>
        {
            using var world = MakeWorld();
            var canvas = world.Create("Canvas").Add<Canvas>().Transform;
            Add(canvas, 0, 0, 200, 200, Color.White);
            var pixels = new byte[64 * 64 * 4];
            // Paints a white disc of radius 20 around (32, 32). A row has 256 bytes, so i = 8320
            // is column 32 of row 32, the centre. The other pixels stay transparent black, which
            // would darken the rim if it leaked into the blending.
            for (var i = 0; i < pixels.Length; i += 4)
                if (Vector2.Distance(new Vector2(i / 4 % 64, i / 256), new Vector2(32)) < 20)
                    pixels.AsSpan(i, 4).Fill(255);
            // This disc is enlarged from 64 to 150 pixels and the next one shrunk to 20, since the
            // two ways of scaling blend neighbouring pixels differently.
            Add(canvas, 10, 10, 150, 150, Color.White).Sprite = new Sprite("Disc", new Texture("Disc", 64, 64, pixels));
            Add(canvas, 170, 10, 20, 20, Color.White).Sprite = new Sprite("Disc", new Texture("Disc", 64, 64, pixels));
            world.Step(0.02);
            var picture = window.Window.Capture(world);
            // The rows 85 and 20 run through the middles of the large and the small disc. White on
            // white must leave no trace of a rim.
            Assert.True(Enumerable.Range(0, 200).All(x => Pixel(picture, x, 85).R > 0.98f && Pixel(picture, x, 20).R > 0.98f));
        });

    [Fact]
    public void MaterialsHaveTheirOwnLooks() =>
        window.Do(() =>
        {
            using var world = MakeWorld();
            var canvas = world.Create("Canvas").Add<Canvas>().Transform;
            var gradient = new Material(Material.Gradient);
            gradient.Set("_ColorFrom", _red);
            gradient.Set("_ColorTo", _blue);
            gradient.Set("_Unheard", 7);
            Add(canvas, 0, 0, 200, 200, Color.White).Material = gradient;
            Add(canvas, 0, 300, 200, 200, Color.White).Material = new Material(Material.Gradient);

            Add(canvas, 300, 0, 200, 100, _green);
            var hole = new Material(Material.Hole);
            hole.Set("_SizeX", 1);
            hole.Set("_SizeY", 0.5f);
            // Measured in widths of 200 pixels, the hole reaches 40 pixels from the centre (400,
            // 50). The point (420, 65) is 25 away and shows the green below; (345, 50) is 55 away
            // and stays black.
            hole.Set("_AimRadius", 0.2f);
            Add(canvas, 300, 0, 200, 100, Color.Black).Material = hole;
            world.Step(0.02);
            var picture = window.Window.Capture(world);
            Near(_red, Pixel(picture, 100, 198));
            Near(_blue, Pixel(picture, 100, 1));
            Near(Color.White, Pixel(picture, 100, 301)); // must not take colours from the other material
            Near(_green, Pixel(picture, 400, 50));
            Near(_green, Pixel(picture, 420, 65));
            Near(Color.Black, Pixel(picture, 345, 50));

            // A material's new value must show even if nothing else on the canvas has changed.
            hole.Set("_AimRadius", 1);
            Near(_green, Pixel(window.Window.Capture(world), 345, 50));
        });
}
