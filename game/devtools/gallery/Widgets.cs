namespace Game.DevTools;

/// <summary>Panels, texts and buttons for developer scenes.</summary>
static class Widgets
{
    public const float RowHeight = 30;

    public static readonly Color Panel = Color.Hex("#111A24E6"),
        Raised = Color.Hex("#26364A"),
        Accent = Color.Hex("#F2A31C"),
        Chosen = Color.Hex("#A8680A"),
        Blue = Color.Hex("#3D8BFD"),
        Ink = Color.Hex("#EAF1F8"),
        Quiet = Color.Hex("#93A5B8");

    /// <summary>A room of 848 × 688 units between the gallery's panels, dark enough to read on. In a narrow window it shrinks.</summary>
    public static SceneObject AddStage(SceneObject under, bool hasBackdrop = true)
    {
        var stage = under.AddChild("Canvas");
        stage.Add<Canvas>();
        var back = stage.AddChild("Back");
        back.Rectangle.Stretch();
        back.Add<Image>(image =>
        {
            image.Color = Color.Hex("#33475C");
            image.LowerColor = Color.Hex("#151E29");
            image.CatchesPointer = false;
        });
        back.Active = hasBackdrop;
        var room = stage.AddChild("Room");
        room.Rectangle.Pin(Alignment.MiddleCenter, 0, 0, 848, 688);
        room.Add<Room>();
        return room;
    }

    /// <summary>A dark panel with one cut corner, pinned by its upper left corner.</summary>
    public static SceneObject AddPanel(SceneObject under, string title, float x, float y, float width, float height)
    {
        var panel = under.AddChild(title);
        panel.Rectangle.Pin(Alignment.UpperLeft, x, -y, width, height);
        panel.Add<Image>(image =>
        {
            image.Color = Panel;
            image.Corners = new Corners(4, 4, Corner.Cut(18), 4);
            image.Shadow = new Shadow(Color.Black.Fade(0.45f), new Vector2(0, -4), 16);
        });
        AddText(panel, title.ToUpperInvariant(), 14, 12, width - 28, 18, 13).Color = Accent;
        return panel;
    }

    /// <summary>A line of text, pinned by the upper left corner of its room.</summary>
    public static Label AddText(
        SceneObject under,
        string text,
        float x,
        float y,
        float width,
        float height,
        float size,
        Alignment alignment = Alignment.MiddleLeft
    )
    {
        var place = under.AddChild(text);
        place.Rectangle.Pin(Alignment.UpperLeft, x, -y, width, height);
        return place.Add<Label>(label =>
        {
            label.Text = text;
            label.Size = size;
            label.Alignment = alignment;
            label.Color = Ink;
            label.Font = FindFont(under.World);
        });
    }

    /// <summary>A shape of one colour, pinned by its upper left corner.</summary>
    public static Image AddShape(
        SceneObject under,
        string name,
        float x,
        float y,
        float width,
        float height,
        Color color,
        Corners corners = default
    )
    {
        var place = under.AddChild(name);
        place.Rectangle.Pin(Alignment.UpperLeft, x, -y, width, height);
        return place.Add<Image>(image =>
        {
            image.Color = color;
            image.Corners = corners;
        });
    }

    /// <summary>A button with a text.</summary>
    public static Button AddButton(SceneObject under, string text, float x, float y, float width, float height, Action click)
    {
        var face = AddShape(under, text, x, y, width, height, Accent, new Corners(3, 3, Corner.Cut(10), 3));
        AddText(face.Object, text, 0, 0, width, height, MathF.Min(20, height * 0.45f), Alignment.MiddleCenter).Color = Color.Hex("#1A1206");
        var button = face.Object.Add<Button>();
        button.Clicked += click;
        return button;
    }

    /// <summary>A panel with a title that grows with the rows that <see cref="AddRow"/> adds.</summary>
    public static SceneObject AddList(SceneObject under, string title)
    {
        var list = under.AddColumn(3);
        list.Add<Image>(image => image.Color = Panel);
        list.Get<ColumnLayout>()!.Padding = new Padding(8);
        AddText(list, title, 0, 0, 200, RowHeight, 15).Color = Accent;
        return list;
    }

    public static Image AddRow(SceneObject list, string title, Action click)
    {
        var face = AddShape(list, title, 0, 0, 200, RowHeight, Raised, new Corners(0, 0, Corner.Cut(8), 0));
        face.Object.Add<Button>().Clicked += click;
        var text = AddText(face.Object, title, 0, 0, 200, RowHeight, 15);
        text.Shrinks = true;
        text.Rectangle.Stretch(left: 10, right: 6);
        return face;
    }

    /// <summary>The pixel in the middle of an element.</summary>
    public static Vector2 MiddleOf(Component element) =>
        element.Rectangle.ToWorld(new Vector3(element.Rectangle.Area.Center, 0)).AsVector2();

    /// <summary>The game's own typeface, or null for the built-in one.</summary>
    public static Font? FindFont(World world) =>
        world
            .Host.Library.Paths.Where(path => path.StartsWith("fonts/", StringComparison.Ordinal))
            .Select(world.Resources.Load<Font>)
            .FirstOrDefault(font => font is not null);

    sealed class Room : Component
    {
        const float BothPanels = 432;

        protected override void Frame() =>
            Transform.LocalScale = new Vector3(MathF.Min(1, (Transform.Parent!.Rectangle.Width - BothPanels) / this.Rectangle.Width));
    }
}
