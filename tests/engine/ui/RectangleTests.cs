/*
 * Checks how anchors, pivot and size delta turn into pixels on a canvas that scales with its
 * window. Positions are expected in window pixels but sizes in canvas units, so on the 1920 × 1080
 * stage a position is 1.5 times its canvas value while a width stays unscaled. Writes to a
 * rectangle are read back without a step between, whereas a new window size is followed by a step
 * before the canvas is checked.
 */
namespace Tests.EngineLayer;

public class RectangleTests
{
    readonly Stage _stage = new(1920, 1080);

    /// <summary>
    /// The canvas measures 1280 × 720 units here. Anchors 0 and 0.5 span 640 units and the box's
    /// own 100 are added as size delta, which gives 740.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.5f, 0.5f, 960, 540, 100)] // in the middle
    [InlineData(0, 0, 0, 0, 0, 100)] // in the lower left corner
    [InlineData(1, 1, 1, 1920, 1080, 100)] // the higher of two points has the greater y
    [InlineData(0, 1, 0.5f, 960, 540, 1380)] // stretched over the canvas, 100 units wider
    [InlineData(0, 0.5f, 0, 0, 0, 740)]
    public void AnElementStandsAtItsPixel(float anchorMin, float anchorMax, float pivot, float x, float y, float width)
    {
        var rectangle = _stage.Box("Box", 0, 0, 100, 100).Rectangle;
        rectangle.AnchorMin = new(anchorMin);
        rectangle.AnchorMax = new(anchorMax);
        rectangle.Pivot = new(pivot);
        Assert.Equal(new Vector3(x, y, 0), rectangle.Position);
        Assert.Equal(width, rectangle.Width, 0.01f);
    }

    [Fact]
    public void WhatIsWrittenReadsBackAtOnce()
    {
        var outer = _stage.Box("Outer", 100, 100, 200, 100).Rectangle;
        var inner = _stage.Box("Inner", 0, 0, 10, 10, outer).Rectangle;
        inner.Stretch(10, 20, 30, 40);
        // The margins are left, lower, right, upper: 200 - 10 - 30 = 160 and 100 - 20 - 40 = 40.
        // The pivot stays at the lower left, so x is (100 + 10) × 1.5 = 165.
        Assert.Equal(new Vector2(160, 40), inner.Size);
        Assert.Equal(new Vector3(165, 180, 0), inner.Position, new Near(0.01f));

        outer.SizeDelta = new Vector2(400, 100);
        Assert.Equal(360, inner.Width);
        inner.Position = new Vector3(300, 450, 7);
        Assert.Equal(new Vector3(300, 450, 7), inner.Position, new Near(0.01f));
        // Ten canvas units are 15 pixels, and the inner box moves along with its depth of 7
        // unchanged.
        outer.AnchoredPosition += new Vector2(10, 0);
        Assert.Equal(new Vector3(315, 450, 7), inner.Position, new Near(0.01f));
    }

    [Fact]
    public void TheCanvasFollowsTheWindow()
    {
        var corner = _stage.Box("Corner", 0, 0, 10, 10).Rectangle;
        corner.Pin(Alignment.UpperRight, 0, 0, 10, 10);
        Assert.Equal(1.5f, corner.Canvas!.ScaleFactor);

        _stage.Screen.Size = new Vector2(1000, 360);
        _stage.Step();
        // The height decides in a wide window: 360 / 720 = 0.5.
        Assert.Equal(0.5f, corner.Canvas.ScaleFactor);
        Assert.Equal(new Vector3(1000, 360, 0), corner.Position, new Near(0.01f));

        // In a window narrower than 4:3 it keeps its width.
        _stage.Screen.Size = new Vector2(480, 900);
        _stage.Step();
        // The width stops at 960 units, which is 4:3 of 720. The scale is then 480 / 960 = 0.5 and
        // the height 900 / 0.5 = 1800.
        Assert.Equal(new Vector2(960, 1800), corner.Canvas.Rectangle.Size, new Near(0.01f));
        Assert.Equal(new Vector3(480, 900, 0), corner.Position, new Near(0.01f));

        // While the window is minimised, the canvas keeps its last size.
        _stage.Screen.Size = Vector2.Zero;
        _stage.Step();
        Assert.Equal(0.5f, corner.Canvas.ScaleFactor);
    }

    [Fact]
    public void ACopyOfATemplateStandsAsItDid()
    {
        var host = new Host();
        host.Library.AddTemplate(
            "Panel",
            panel =>
            {
                panel.Rectangle.Stretch(5, 5, 5, 5);
                panel.AddChild("Mark", mark => mark.Rectangle.Pin(Alignment.LowerRight, -10, 10, 20, 20));
            }
        );
        var world = new World(host);
        var canvas = world.Create("Canvas").Add<Canvas>();
        var copy = world.Copy(world.Resources.Load<SceneObject>("Panel")!, canvas.Transform);
        Assert.Equal(new Vector2(1270, 710), copy.Rectangle.Size);
        // Scale is 1 here. The panel's lower right corner is at (1275, 5), and the mark's offset
        // of (-10, 10) leads to (1265, 15).
        Assert.Equal(new Vector3(1265, 15, 0), copy.Transform.Find("Mark")!.Position, new Near(0.01f));

        // In a pool it has no canvas. Back on a canvas, it fills it again.
        copy.Transform.SetParent(null, keepWorld: false);
        Assert.Null(copy.Rectangle.Canvas);
        copy.Transform.SetParent(canvas.Transform, keepWorld: false);
        copy.Transform.LocalPosition = Vector3.Zero;
        Assert.Equal(new Vector2(1270, 710), copy.Rectangle.Size);
        Assert.Equal(new Vector3(640, 360, 0), copy.Transform.Position, new Near(0.01f));
    }
}
