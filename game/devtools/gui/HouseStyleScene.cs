/*
 * Lays out three panels in a row that scrolls sideways: texts with colors, buttons, and controls.
 * Build creates the canvas and passes each panel to its own method. AddButtons also adds steps
 * that hold and release a button through the input feed and check its scale after each.
 */
namespace Game.DevTools;

/// <summary>The pieces that screens are made of, in all their states.</summary>
[SceneGroup(SceneGroup.Screens)]
sealed class HouseStyleScene : DeveloperScene
{
    public override bool NeedsWholeWindow => true;

    protected override void Build()
    {
        var canvas = Object.AddChild("Canvas");
        canvas.Add<Canvas>();
        // Added before the boards, so that it lies behind them.
        var back = canvas.AddShape(0, 0, Color.Hex("#5B7F9E"));
        back.Rectangle.Stretch();
        back.LowerColor = Color.Hex("#C9A87A");

        // A narrow screen shows them one after another.
        canvas.AddScrolling(0, 0, out var boards, isHorizontal: true).Rectangle.Stretch();
        var row = boards.Get<RowLayout>()!;
        row.Padding = new Padding(HouseStyle.Wide);
        row.Spacing = HouseStyle.Gap;
        // Without stretching, each panel keeps its own height, and the upper alignment lines up
        // their tops.
        row.Stretch = Stretch.None;
        row.ChildAlignment = Alignment.UpperLeft;
        AddTexts(boards.AddPanel().Sized(400, 0));
        AddButtons(boards.AddPanel().Sized(400, 0));
        AddControls(boards.AddPanel().Sized(400, 0));
    }

    static void AddTexts(SceneObject board)
    {
        // Goes through the enum, so a new text style turns up here by itself.
        foreach (var style in Enum.GetValues<TextStyle>())
            board.AddText(style.ToString(), style);
        board.AddText("Hold the point until the bar is full. Every teammate beside you makes it fill faster.", TextStyle.Small).Wrapping();
        board.AddBar().Fill = 0.7f;
        var colors = board.AddGrid(50, 50, 6);
        foreach (
            var color in new[] { HouseStyle.Accent, HouseStyle.Ink, HouseStyle.Quiet, HouseStyle.Good, HouseStyle.Bad, HouseStyle.Raised }
        )
            colors.AddShape(0, 0, color).Corners = HouseStyle.Corners();
    }

    void AddButtons(SceneObject board)
    {
        board.AddText("Buttons", TextStyle.Title);
        var main = board.AddButton("Main");
        board.AddButton("Plain", ButtonKind.Plain);
        board.AddButton("Quiet", ButtonKind.Quiet);
        board.AddButton("Can't be used").IsUsable = false;
        var icons = board.AddRow();
        // Takes the string character by character, one button each. These signs fit in a single
        // char; a sign made of a surrogate pair, as many emoji are, would be split into two
        // buttons.
        foreach (var sign in "←✓✕★")
            icons.AddIconButton(sign, 68);
        var card = board.AddChild("Chosen").Sized(0, 64);
        card.Paint(HouseStyle.Raised);
        card.AddText("Chosen").At(Alignment.MiddleLeft, HouseStyle.Gap);
        card.AddChosen();
        // The half second after each touch gives the scale time to change before the check that
        // follows.
        Step("Hold the button", () => Touch(main, TouchPhase.Began), 0.5f);
        Check("It gives way", () => main.Transform.LocalScale.X < 1);
        Step("Let go", () => Touch(main, TouchPhase.Ended), 0.5f);
        // Compares exactly, so the button's animation has to end on 1 and not merely close to it.
        Check("It is back", () => main.Transform.LocalScale.X == 1);
    }

    static void AddControls(SceneObject board)
    {
        board.AddText("Controls", TextStyle.Title);
        var sound = board.AddRow();
        // The growing label takes the free width, which pushes the switch to the end of the row.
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

    /// <summary>
    /// Reads the button's position when the step runs, not while the scene is being built, so it
    /// follows layout and scrolling. Began and Ended both use finger 0, so they form one tap.
    /// </summary>
    void Touch(Button button, TouchPhase phase) =>
        World.Input.Feed.Touch(0, phase, new(button.Rectangle.Position.X, button.Rectangle.Position.Y));
}
