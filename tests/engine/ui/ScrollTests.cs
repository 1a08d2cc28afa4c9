/*
 * Drives a scroll view with code, pointer and wheel and checks where its content ends up. The view
 * shows 300 of 500 units, so 200 units of travel map to positions from 0 at the start to 1 at the
 * end. Make builds the view and records what Scrolled reports in _heard, which the tests then
 * compare with the position. The stage's canvas has scale 1, so pixels and units can be mixed.
 */
namespace Tests.EngineLayer;

public class ScrollTests
{
    readonly Stage _stage = new();
    readonly List<float> _heard = [];

    /// <summary>A window of 300 × 300 onto five cells of 100 in a line.</summary>
    ScrollView Make(bool horizontal)
    {
        var view = _stage.Box("View", 0, 0, 300, 300).Object.Add<ScrollView>();
        view.IsHorizontal = horizontal;
        view.IsVertical = !horizontal;
        var content = _stage.World.Create("Content", view.Transform);
        content.Rectangle.Pin(Alignment.UpperLeft, 0, 0, 100, 100);
        LineLayout line = horizontal ? content.Add<RowLayout>() : content.Add<ColumnLayout>();
        // The content is pinned at 100 × 100 and grows to 500 along the line only through this.
        line.FitsChildren = true;
        for (var i = 0; i < 5; i++)
            _stage.Box($"{i}", 0, 0, 100, 100, content.Transform);
        view.Content = content.Rectangle;
        // Subscribed last, so that _heard holds nothing from the set-up.
        view.Scrolled += position => _heard.Add(horizontal ? position.X : position.Y);
        return view;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void CodeAndPointerMoveTheContent(bool horizontal)
    {
        var view = Make(horizontal);
        Assert.Equal(Vector2.Zero, view.Position);
        view.Position = horizontal ? new(0.5f, 0) : new(0, 0.5f);
        Assert.Equal([0.5f], _heard);
        var third = view.Content!.Children[2];
        // Half of 200 units is 100. The third cell starts 200 along the row, so it now stands at x
        // = 100.
        Assert.Equal(horizontal ? new Vector3(100, 200, 0) : new Vector3(0, 100, 0), third.Position, new Near(0.01f));

        _stage.Press(150, 150);
        _stage.Drag(horizontal ? 130 : 150, horizontal ? 150 : 170);
        // Dragging by 20 adds 20 / 200 = 0.1. The content follows the pointer, so leftwards or
        // upwards means further on.
        Assert.Equal(0.6f, _heard[^1], 0.001f);
        for (var i = 0; i < 10; i++)
            _stage.Step(); // held still, it has no swing left
        _stage.Release();
        _stage.Step(10);
        // One entry from code and one from the drag: neither holding still nor letting go may add
        // another.
        Assert.Equal(2, _heard.Count);
    }

    /// <summary>
    /// The view scrolls only vertically. 160 upwards in five steps is a throw, 12 is too slow for
    /// one, and 160 sideways moves nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 160, false)]
    [InlineData(0, 12, true)]
    [InlineData(160, 0, true)]
    public void AClickThatStopsAQuickGlideReachesNoCell(float dragX, float dragY, bool isHeard)
    {
        var view = Make(horizontal: false);
        var clicks = 0;
        foreach (var cell in view.Content!.Children)
            cell.Object.Add<Button>().Clicked += () => clicks++;
        _stage.Press(50, 50);
        for (var part = 1; part <= 5; part++)
            _stage.Drag(50 + dragX * part / 5, 50 + dragY * part / 5);
        _stage.Release();
        _stage.Click(50, 150);
        // The totals include the drag itself, so it must not count as a click either.
        Assert.Equal(isHeard ? 1 : 0, clicks);
        _stage.Click(50, 150);
        Assert.Equal(isHeard ? 2 : 1, clicks);
    }

    [Fact]
    public void AThrownListGlidesAndStopsAtItsEnd()
    {
        var view = Make(horizontal: false);
        _stage.Press(150, 100);
        for (var y = 110; y <= 180; y += 10)
            _stage.Drag(150, y);
        _stage.Release();
        var released = view.Position.Y;
        _stage.Step(5);
        Assert.True(view.Position.Y > released);
        _stage.Step(300);
        Assert.Equal(1, view.Position.Y);
        // The positions heard never fall, so the list does not spring back from its end.
        Assert.Equal(_heard.Order(), _heard);

        // Pulled beyond its end it comes back.
        _stage.Press(150, 100);
        _stage.Drag(150, 200);
        // The content's pivot is its upper left corner, so this difference is its lower edge,
        // which rests at 0 when the list is at its end.
        Assert.True(view.Content!.Position.Y - view.Content.Height > 1);
        _stage.Release();
        _stage.Step(60);
        Assert.Equal(0, view.Content.Position.Y - view.Content.Height, 0.01f);
    }

    [Fact]
    public void TheWheelMovesWhatIsUnderTheMouse()
    {
        var view = Make(horizontal: false);
        _stage.Hands.MoveMouse(new Vector2(600, 100));
        _stage.Hands.TurnWheel(-1);
        _stage.Step(2);
        Assert.Equal(0, view.Position.Y);
        _stage.Hands.MoveMouse(new Vector2(100, 100));
        _stage.Hands.TurnWheel(-1);
        _stage.Step(2);
        // One notch moves 90 of 200 units. The notch turned outside the view must not be made up
        // for here.
        Assert.Equal(0.45f, view.Position.Y, 0.01f);
    }
}
