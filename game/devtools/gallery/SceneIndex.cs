/*
 * Lists the developer scenes in four columns and reports the one picked through Chosen. Woken
 * builds the rows once and records them in _entries; after that Filter only shows, hides and
 * colours them. Filter also sets _first, which Frame hands to Chosen on Enter, so a click and the
 * keyboard end in the same event.
 */
namespace Game.DevTools;

/// <summary>The gallery's front page: all scenes under their headings. Typing narrows them down, and Enter opens the first that is left.</summary>
sealed class SceneIndex : Component
{
    const int ColumnCount = 4;
    const float ColumnWidth = 228;
    const float Spacing = 14;
    /// <summary>
    /// The last column has no gap after it: 4 × 242 - 14 = 954.
    /// </summary>
    const float Width = ColumnCount * (ColumnWidth + Spacing) - Spacing;

    readonly List<(Type Scene, Image Row, SceneObject Group)> _entries = [];
    TextField _search = null!;
    Label _nothing = null!;
    Type? _first;

    public event Action<Type>? Chosen;

    protected override void Woken()
    {
        var room = Widgets.AddStage(Object);
        // The room is 848 wide and scales itself, so the wider page hangs beside it on the canvas
        // and keeps its own scale.
        var page = room.Transform.Parent!.Object.AddChild("Page");
        page.Rectangle.Pin(Alignment.MiddleCenter, 0, 0, Width, 688);
        Widgets.AddText(page, "GALLERY", 0, 0, 300, 48, 32).Color = Widgets.Accent;
        _search = page.AddTextField("Type to search, Enter to open").Sized(2 * ColumnWidth + Spacing, 44).At(Alignment.UpperRight, 0, -2);
        _search.Changed += Filter;
        _nothing = Widgets.AddText(page, "No scene has these words.", 0, 64, Width, 40, 20);

        page.AddScrolling(Width, 624, out var content, isHorizontal: false).At(Alignment.LowerCenter);
        var columns = Enumerable.Range(0, ColumnCount).Select(index => AddColumn(content, index)).ToList();
        var rows = new float[ColumnCount];
        foreach (var scenes in DeveloperScene.All.GroupBy(SceneGroup.Of))
        {
            // Each group goes to the column with the fewest rows so far, the leftmost on a tie. A
            // group counts 2 rows more than its scenes, for title and margins: five scenes count
            // as 7.
            var shortest = Array.IndexOf(rows, rows.Min());
            rows[shortest] += scenes.Count() + 2;
            var group = Widgets.AddList(columns[shortest], scenes.Key);
            foreach (var scene in scenes)
                _entries.Add((scene, Widgets.AddRow(group, DeveloperScene.TitleOf(scene), () => Chosen?.Invoke(scene)), group));
        }
        // The columns stand side by side at fixed places, which a layout that stacks them would
        // undo. The content's height must then be set by hand, from the longest column.
        content.Get<ColumnLayout>()!.IsEnabled = false;
        content.Rectangle.SizeDelta = content.Rectangle.SizeDelta with { Y = rows.Max() * (Widgets.RowHeight + 3) };
        // Needs all entries to exist; it brings the rows and the "nothing found" text into their
        // first state.
        Filter("");
    }

    protected override void Frame()
    {
        // Takes the selection whenever nothing holds it, so typing reaches the search without a
        // click.
        World.Pointers.Selected ??= _search;
        if (World.Input.IsPressed(Key.Escape))
            _search.Text = "";
        if ((World.Input.IsPressed(Key.Enter) || World.Input.IsPressed(Key.KeypadEnter)) && _first is not null)
            Chosen?.Invoke(_first);
    }

    static SceneObject AddColumn(SceneObject content, int index)
    {
        var column = content.AddColumn(Spacing);
        column.Rectangle.Pin(Alignment.UpperLeft, index * (ColumnWidth + Spacing), 0, ColumnWidth, 0);
        return column;
    }

    void Filter(string search)
    {
        var words = search.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Every word must occur in the heading or the class name, in any order: "sky rend" finds
        // SkyScene under Rendering. Without words every entry matches.
        var found = _entries.FindAll(entry => HasAll($"{SceneGroup.Of(entry.Scene)} {entry.Scene.Name}"));
        // A match in the scene's own name beats one in its heading.
        _first = words.Length == 0 ? null : found.Select(entry => entry.Scene).OrderBy(scene => !HasAll(scene.Name)).FirstOrDefault();
        _nothing.IsEnabled = found.Count == 0;
        foreach (var entry in _entries)
        {
            entry.Row.Object.Active = found.Contains(entry);
            entry.Row.Color = entry.Scene == _first ? Widgets.Chosen : Widgets.Raised;
            // A heading stays as long as one of its rows does.
            entry.Group.Active = found.Exists(other => other.Group == entry.Group);
        }

        bool HasAll(string text) => words.All(word => text.Contains(word, StringComparison.OrdinalIgnoreCase));
    }
}
