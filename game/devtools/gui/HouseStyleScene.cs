using Engine;
using EngineCore.GuiSystem;

namespace Game.DevTools;

/// <summary>The pieces that screens are made of, in all their states.</summary>
sealed class HouseStyleScene : DeveloperScene
{
    protected override void Build()
    {
        var canvas = Object.AddChild("Canvas");
        canvas.Add<Canvas>();
        var back = canvas.AddShape(0, 0, Color.Hex("#5B7F9E"));
        back.Rectangle.Stretch();
        back.LowerColor = Color.Hex("#C9A87A");

        AddTexts(AddBoard(canvas, 24, 380));
        AddButtons(AddBoard(canvas, 428, 380));
        AddControls(AddBoard(canvas, 832, 424));
    }

    static SceneObject AddBoard(SceneObject canvas, float x, float width)
    {
        var board = canvas.AddPanel();
        board.Rectangle.Pin(Alignment.UpperLeft, x, -24, width, 0);
        return board;
    }

    static void AddTexts(SceneObject board)
    {
        foreach (var style in Enum.GetValues<TextStyle>())
            board.AddText(style.ToString(), style);
        board.AddText("Hold the point until the bar is full. Every teammate beside you makes it fill faster.", TextStyle.Small).Wrapping();
        var colors = board.AddRow(48, HouseStyle.Tight);
        foreach (var color in new[] { HouseStyle.Accent, HouseStyle.Ink, HouseStyle.Quiet, HouseStyle.Good, HouseStyle.Bad, HouseStyle.Raised })
            colors.AddShape(48, 48, color).Corners = HouseStyle.Corners();
    }

    static void AddButtons(SceneObject board)
    {
        board.AddText("Buttons", TextStyle.Heading);
        foreach (var kind in Enum.GetValues<ButtonKind>())
            board.AddButton(kind.ToString(), kind);
        board.AddButton("Can't be used").IsUsable = false;
        var icons = board.AddRow();
        foreach (var sign in "←✓✕★")
            icons.AddIconButton(sign);
        board.AddBar().Fill = 0.7f;
    }

    static void AddControls(SceneObject board)
    {
        board.AddText("Controls", TextStyle.Heading);
        var sound = board.AddRow();
        sound.AddText("Sound").Growing();
        sound.AddToggle(true);
        var vibration = board.AddRow();
        vibration.AddText("Vibration").Growing();
        vibration.AddToggle();
        var music = board.AddRow();
        music.AddText("Music");
        music.AddSlider().Value = 0.6f;
        board.AddTextField("Your name", 16);
        board.AddDropdown("Europe", "North America", "South America", "Asia");
    }
}
