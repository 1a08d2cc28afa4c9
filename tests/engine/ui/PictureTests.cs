/*
 * Checks what the canvases look like, mostly by painting them with Painter and reading single
 * pixels, and otherwise by looking at the batches, quads and version of the canvas picture. Most
 * tests place coloured boxes with Paint and make a new Painter after each change, because it keeps
 * the picture it was made from. The lag test builds a world of its own, since it needs a screen
 * that notes what it is given to draw.
 */
namespace Tests.EngineLayer;

public class PictureTests
{
    static readonly Color _red = new(1, 0, 0),
        _green = new(0, 1, 0),
        _blue = new(0, 0, 1);

    readonly Stage _stage = new(320, 180);

    World World => _stage.World;

    /// <summary>
    /// Takes pixels. The canvas has four units to a pixel of this small screen, so sizes set
    /// directly on an image have to be multiplied by 4 as well.
    /// </summary>
    Image Paint(Color color, float x, float y, float width, float height, Transform? parent = null)
    {
        var image = _stage.Box("Box", x * 4, y * 4, width * 4, height * 4, parent);
        image.Color = color;
        return image;
    }

    [Fact]
    public void LaterSiblingsLieOnTop()
    {
        var below = Paint(_red, 0, 0, 100, 100);
        Paint(_green, 50, 50, 10, 10, below.Transform);
        var above = Paint(_blue, 40, 40, 30, 30);
        // All three boxes cover this pixel. Blue is the later sibling, so it lies over red and
        // over red's child.
        Assert.Equal(_blue, new Painter(World)[55, 55]);
        above.Transform.SetFirst();
        // Moved to the front of the order, blue is painted first, and red and its green child
        // cover it.
        Assert.Equal(_green, new Painter(World)[55, 55]);
        above.Transform.SetParent(null);
        above.Transform.SetLast();
        Assert.Equal(_green, new Painter(World)[55, 55]); // off the canvas it isn't seen
        below.Object.Active = false;
        // Hiding red hides its child too, and nothing is left to see.
        Assert.Equal(default, new Painter(World)[55, 55]);
    }

    [Fact]
    public void GroupsFadeAndMasksCut()
    {
        var outer = Paint(_red, 0, 0, 50, 50);
        outer.Object.Add<Mask>();
        var inner = Paint(_green, 25, 25, 50, 50, outer.Transform);
        // The mask spans 0 to 50 and the inner box 25 to 75, so 40 is in both and 60 only in the
        // part cut off.
        Assert.Equal(_green, new Painter(World)[40, 40]);
        Assert.Equal(default, new Painter(World)[60, 60]);

        outer.Object.Add<Group>().Alpha = 0.5f;
        inner.Object.Add<Group>().Alpha = 0.5f;
        inner.Alpha = 0.5f;
        var seen = new Painter(World, Color.Black)[40, 40];
        // The outer group, the inner group and the image multiply: 0.5 × 0.5 × 0.5 = 0.125. Red
        // has only the outer 0.5, and green covers an eighth of that.
        Assert.Equal(0.125f, seen.G, 0.01f);
        Assert.Equal(0.5f * 0.875f, seen.R, 0.01f);
    }

    [Fact]
    public void ShapesHaveTheirCornersOutlineFillAndGradient()
    {
        var image = Paint(_red, 20, 20, 100, 100);
        image.Corners = new Corners(20 * 4) { UpperRight = Corner.Cut(40 * 4) };
        image.Outline = new Outline(_blue, 5 * 4);
        var picture = new Painter(World);
        // The box spans 20 to 120. This pixel's centre is about 24.7 from the centre of the
        // rounding at (40, 40), beyond its radius of 20.
        Assert.Equal(default, picture[22, 22]); // rounded
        // The cut runs where x + y = 240 - 40 = 200, and this pixel lies past it at 218.
        Assert.Equal(default, picture[105, 112]); // cut
        // Both blue pixels are less than the outline's 5 inside the edge: about 3.7 at the
        // rounding and 1.4 at the cut, so the outline follows either shape.
        Assert.Equal(_blue, picture[28, 28]);
        Assert.Equal(_blue, picture[98, 99]);
        Assert.Equal(_red, picture[70, 70]);

        image.Corners = default;
        image.Outline = default;
        image.LowerColor = _blue;
        image.FillFrom = FillFrom.Right;
        image.Fill = 0.25f;
        picture = new Painter(World);
        // A quarter from the right leaves 95 to 120. The gradient still runs over the full height,
        // red at the top and blue at the bottom.
        Assert.Equal(default, picture[90, 70]);
        Assert.True(picture[110, 115].R > 0.9f && picture[110, 25].B > 0.9f);
        image.FillFrom = FillFrom.Clockwise;
        image.Fill = 0.3f;
        picture = new Painter(World);
        // Clockwise from the top, a pixel just right of the middle is at about 0.04 of the turn
        // and shown. Just left of it is about 0.96, past the 0.3.
        Assert.NotEqual(default, picture[80, 110]);
        Assert.Equal(default, picture[60, 110]);
    }

    [Fact]
    public void ASpriteKeepsItsEdgesWhenStretched()
    {
        // Three pixels: red, green, blue. The outer ones are the frame.
        var texture = new Texture("Frame", 3, 1, [255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255]);
        var image = Paint(Color.White, 0, 0, 100, 10);
        image.Sprite = new Sprite("Frame", texture) { Border = new Vector4(1, 0, 1, 0) };
        var picture = new Painter(World);
        // The frame keeps its narrow width at both ends, and the middle pixel alone is stretched
        // between.
        Assert.Equal(_green, picture[2, 5]);
        Assert.Equal(_green, picture[97, 5]);
        image.Sprite = new Sprite("Plain", texture);
        // Without a border each of the three pixels takes a third of the width.
        Assert.Equal(_red, new Painter(World)[20, 5]);
        Assert.Equal(_blue, new Painter(World)[80, 5]);
    }

    [Fact]
    public void EqualTexturesAreDrawnTogether()
    {
        Texture one = new("One", 1, 1, new byte[4]),
            other = new("Other", 1, 1, new byte[4]);
        var material = new Material("Scope");
        foreach (var texture in new[] { one, null, one, other, null })
        {
            var made = Paint(_red, 0, 0, 10, 10);
            made.Sprite = texture is null ? null : new Sprite("", texture);
        }
        Paint(_red, 0, 0, 10, 10).Material = material;
        // A box without a texture fits into any batch, so it joins the one before it and doesn't
        // break the run. Another texture or a material starts a new batch. The boxes overlap, so
        // their order has to stay.
        Assert.Equal(
            [new CanvasBatch(0, 3, one, null), new CanvasBatch(3, 2, other, null), new CanvasBatch(5, 1, null, material)],
            World.CanvasPicture.Batches.ToArray()
        );
    }

    sealed class Mark : Component
    {
        public static readonly Vector3 Target = new(3, 1, 10);

        public Camera? Camera;

        /// <summary>
        /// Runs after the camera has turned in Frame, so it sees this step's view.
        /// </summary>
        protected override void Late() => Transform.Position = Camera!.ToScreen(Target);
    }

    sealed class Turning : Component
    {
        protected override void Frame() => Transform.Turn(Vector3.UnitY, 10);
    }

    sealed class Eye : IScreen
    {
        public Vector2 Size => new(320, 180);

        public Vector2 Seen;

        /// <summary>
        /// Notes where the mark is at the moment of drawing, which its transform after the step
        /// would not prove.
        /// </summary>
        public void Draw(World world) => Seen = world.CanvasPicture.Quads[0].Center;
    }

    [Fact]
    public void AMarkOverTheWorldDoesNotLagBehindTheView()
    {
        var eye = new Eye();
        var world = new World(new Host { Screen = eye });
        var camera = world.Create("Camera").Add<Camera>();
        camera.Object.Add<Turning>();
        var mark = world.Create("Mark", world.Create("Canvas").Add<Canvas>().Transform);
        mark.Add<Image>();
        mark.Add<Mark>().Camera = camera;
        for (var i = 0; i < 3; i++)
        {
            world.Step(0.02);
            // The camera has turned 10 further in this step. A picture made before Late would
            // still show the mark where the previous view had it.
            var expected = camera.ToScreen(Mark.Target);
            Assert.Equal(new Vector2(expected.X, expected.Y), eye.Seen, new Near(0.01f));
            Assert.Equal(expected, mark.Transform.Position, new Near(0.01f));
        }
    }

    [Fact]
    public void AStillScreenIsNotMadeAgain()
    {
        var label = World.Create("Label", Paint(_red, 0, 0, 50, 50).Transform).Add<Label>();
        label.Text = "42";
        var row = World.Create("Row", _stage.Canvas.Transform);
        row.Add<RowLayout>();
        Paint(_red, 0, 0, 5, 5, row.Transform);
        // Lets the layout and the text settle first, so that their own work isn't counted below.
        _stage.Step(3);
        var version = World.CanvasPicture.Version;
        // Assignments that change nothing must not cause a new picture.
        label.Text = "42";
        label.Color = Color.White;
        label.Transform.LocalScale = Vector3.One;
        label.Transform.Rotation = Quaternion.Identity;
        _stage.Step(3);
        Assert.Equal(version, World.CanvasPicture.Version);

        // The label has to be visible for the changes to its text, scale and size to count, so
        // hiding it comes after them.
        foreach (
            var change in new Action[]
            {
                () => label.Text = "43",
                () => label.Transform.Parent!.LocalScale *= 2,
                () => label.Rectangle.SizeDelta *= 2,
                () => label.Object.Active = false,
                () => row.Destroy(),
            }
        )
        {
            change();
            _stage.Step();
            // Exactly one new version a step: none would leave an old picture on the screen, two
            // would mean work done twice.
            Assert.Equal(++version, World.CanvasPicture.Version);
        }
    }
}
