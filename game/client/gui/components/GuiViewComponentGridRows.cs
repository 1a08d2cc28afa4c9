namespace EngineCore.GuiSystem;

/// <summary>Spreads the cells of a grid evenly over its rows each time the event is raised.</summary>
public class GuiViewComponentGridRows : GuiViewComponentBase<ModelComponentEvent<GameEventArgs>>
{
    public GridLayout Grid { get; set; } = null!;

    /// <summary>The number of rows, unless they would be longer than <see cref="MaxColumns"/>.</summary>
    public int Rows { get; set; } = 1;

    public int MaxColumns { get; set; } = int.MaxValue;

    /// <summary>Whether a row must also fit into the parent, whose width then must not follow the grid's.</summary>
    public bool FitsParent { get; set; }

    protected override void CustomInit() => Listen(Model.OnEvent, (_, _) => Arrange());

    void Arrange()
    {
        var cells = Grid.Transform.Children.OfType<Rectangle>().Count(cell => cell.Object.Active && !cell.IgnoresLayout);
        var rows = Math.Max(Rows, Math.Ceiling((double)cells / Math.Min(MaxColumns, CountFitting())));
        Grid.Columns = Math.Max(1, (int)Math.Ceiling(cells / rows));
    }

    int CountFitting()
    {
        if (!FitsParent || Grid.Transform.Parent is not Rectangle parent)
            return int.MaxValue;
        return Math.Max(1, (int)((parent.Width + Grid.Spacing.X) / (Grid.CellSize.X + Grid.Spacing.X)));
    }
}
