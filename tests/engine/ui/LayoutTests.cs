/*
 * Checks where the row, column and grid layouts put their children, and how large they make
 * themselves. Arrange builds a layout with plain boxes in it, the test sets its properties, and a
 * step of the stage or a direct Apply lays it out. Corners then turns the children into lower left
 * corners, with y running upwards, for comparison with positions worked out by hand.
 */
namespace Tests.EngineLayer;

public class LayoutTests
{
    readonly Stage _stage = new();

    /// <summary>A layout of 300 × 100 in the canvas' lower left corner, with children of 50 × 20.</summary>
    (T Layout, Rectangle[] Children) Arrange<T>(int children)
        where T : Layout, new()
    {
        var own = _stage.Box("Own", 0, 0, 300, 100);
        var layout = own.Object.Add<T>();
        return (layout, [.. Enumerable.Range(0, children).Select(i => _stage.Box($"{i}", 0, 0, 50, 20, own.Transform).Rectangle)]);
    }

    /// <summary>
    /// Position is where the pivot lies and Area is relative to it, so the sum is the lower left
    /// corner whatever the pivot.
    /// </summary>
    static Vector2[] Corners(IEnumerable<Rectangle> of) =>
        [.. of.Select(child => new Vector2(child.Position.X, child.Position.Y) + child.Area.Min)];

    /// <summary>
    /// Two children of 50 and a gap of 10 make 110 × 20. In the middle, x is 10 + (280 - 110) / 2 =
    /// 95 and y is 5 + (90 - 20) / 2 = 40.
    /// </summary>
    [Theory]
    [InlineData(Alignment.UpperLeft, 10, 75, 70, 75)]
    [InlineData(Alignment.MiddleCenter, 95, 40, 155, 40)]
    [InlineData(Alignment.LowerRight, 180, 5, 240, 5)]
    public void ARowStandsTogether(Alignment alignment, float x1, float y1, float x2, float y2)
    {
        var (row, children) = Arrange<RowLayout>(3);
        row.ChildAlignment = alignment;
        row.Spacing = 10;
        row.Padding = new Padding(10, 5, 10, 5);
        // A hidden child takes up neither width nor spacing, so the third moves up beside the
        // first.
        children[1].Object.Active = false;
        _stage.Step();
        Assert.Equal([new(x1, y1), new(x2, y2)], Corners([children[0], children[2]]));
    }

    [Fact]
    public void AColumnRunsDownAndFollowsItsChildren()
    {
        var (column, children) = Arrange<ColumnLayout>(3);
        column.FitsChildren = true;
        column.Stretch = Stretch.Across;
        column.Spacing = 5;
        _stage.Step();
        // Three heights of 20 and two gaps of 5 make 70. Only the height follows the children,
        // while the width stays 300 and is handed on to them.
        Assert.Equal(new Vector2(300, 70), column.Rectangle.Size);
        Assert.Equal([new(0, 50), new(0, 25), new(0, 0)], Corners(children));
        Assert.All(children, child => Assert.Equal(300, child.Width));

        // The order of siblings decides the order in the column: the last child goes to the top,
        // and with the first one gone 2 × 20 + 5 = 45 remain.
        children[2].SetFirst();
        children[0].Object.Destroy();
        _stage.Step();
        Assert.Equal(45, column.Rectangle.Height);
        Assert.Equal([new(0, 0), new(0, 25)], Corners(children[1..]));
    }

    /// <summary>
    /// Three cells of 90 with two gaps of 15 fill the 300 exactly, so zero columns must come out as
    /// three.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 300, 100)] // as many as fit
    [InlineData(2, 2, 300, 100)]
    public void AGridFillsItsRowsFromTheUpperLeft(int columns, int expected, float width, float height)
    {
        var (grid, children) = Arrange<GridLayout>(4);
        grid.Columns = columns;
        grid.CellSize = new Vector2(90, 30);
        grid.Spacing = new Vector2(15, 10);
        _stage.Step();
        Assert.Equal(new Vector2(width, height), grid.Rectangle.Size);
        // One column further is 90 + 15 = 105 to the right, one row further 30 + 10 = 40 down from
        // 100 - 30 = 70. With three columns the fourth child lies at (0, 30).
        Assert.Equal([.. Enumerable.Range(0, 4).Select(i => new Vector2(i % expected * 105, 70 - i / expected * 40))], Corners(children));
    }

    [Fact]
    public void TextWidensItsRowAtOnceWhenAsked()
    {
        var (row, children) = Arrange<RowLayout>(1);
        row.FitsChildren = true;
        var label = _stage.World.Create("Name", row.Transform).Add<Label>();
        label.Font = TinyFont.Make();
        label.Size = 100;
        label.Fit = FitText.Both;
        label.Text = "AA";
        // The canvas gets a layout too, which keeps the row at its lower left, so the label's x
        // below can be read as a distance from the row's left edge.
        var outer = row.Transform.Parent!.Object.Add<ColumnLayout>();
        outer.ChildAlignment = Alignment.LowerLeft;
        row.Apply();
        // Apply works without a step: 50 for the box and 2 × 60 for the letters.
        Assert.Equal(170, row.Rectangle.Width);
        // The label's pivot is its centre, so half its width of 120 is taken off to get its left
        // edge, right behind the box.
        Assert.Equal(50, label.Rectangle.Position.X - 60);

        label.Text = "AAA";
        _stage.Step();
        Assert.Equal(230, row.Rectangle.Width, 0.01f);
    }
}
