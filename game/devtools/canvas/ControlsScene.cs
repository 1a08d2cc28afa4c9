/*
 * Builds one panel for each kind of control and a line of news at the top that shows what they
 * report. Each Add method makes its control, connects its events to Say, and registers steps with
 * checks of their outcome. Most steps feed touches or letters into the input, so they take the
 * same way as a user; the slider's step sets the value directly. The news line is shared, so a
 * check that reads it sees only the latest message.
 */
namespace Game.DevTools;

/// <summary>The canvas controls: buttons, switches, sliders, text fields, drop-down lists and draggable elements.</summary>
[SceneGroup(SceneGroup.Screens)]
sealed class ControlsScene : DeveloperScene
{
    Label _news = null!;

    protected override void Build()
    {
        var room = Widgets.AddStage(Object);
        var news = Widgets.AddPanel(room, "What has happened", 0, 0, 848, 84);
        // Made before the other panels, because AddSlider already calls Say while the scene is
        // being built.
        _news = Widgets.AddText(news, "Nothing yet", 14, 34, 820, 36, 24);
        AddButtons(Widgets.AddPanel(room, "Buttons and switches", 0, 100, 416, 200));
        AddSlider(Widgets.AddPanel(room, "Slider", 432, 100, 416, 92));
        AddTextField(Widgets.AddPanel(room, "Text field", 432, 208, 416, 92));
        AddDropdown(Widgets.AddPanel(room, "Drop-down list", 0, 316, 416, 356));
        AddDragged(Widgets.AddPanel(room, "Drag it", 432, 316, 416, 356));
    }

    void Say(string news) => _news.Text = news;

    void AddButtons(SceneObject panel)
    {
        // Shared by the button's action and the check, which both capture this one variable.
        var clicks = 0;
        var battle = Widgets.AddButton(panel, "BATTLE", 14, 44, 180, 64, () => Say($"Clicked {++clicks} times"));
        // Has an action all the same, so that a click which got through would show in the news.
        Widgets.AddButton(panel, "Not now", 208, 44, 180, 64, () => Say("This can't be clicked")).IsUsable = false;

        var box = Widgets.AddShape(panel, "Switch", 14, 134, 36, 36, Widgets.Raised, new Corners(4));
        box.Outline = new Outline(Widgets.Quiet, 2);
        var mark = Widgets.AddShape(box.Object, "Mark", 9, 9, 18, 18, Widgets.Accent, new Corners(3));
        // The mark lies over the middle of the box, just where Click taps; the touch has to reach
        // the box, which has the toggle.
        mark.CatchesPointer = false;
        var toggle = box.Object.Add<Toggle>();
        toggle.Mark = mark;
        // Set before Changed is connected, so the starting state makes no news.
        toggle.IsOn = true;
        toggle.Changed += isOn => Say(isOn ? "Sound is on" : "Sound is off");
        Widgets.AddText(panel, "Sound", 62, 134, 200, 36, 20);

        Step("Click the button", () => Click(battle.Rectangle));
        Check("It was clicked", () => clicks > 0);
        Step("Work the switch", () => Click(box.Rectangle));
        // Accepts both states, because the result depends on how the switch stood before the step.
        Check("It has changed", () => _news.Text.StartsWith("Sound is"));
    }

    void AddSlider(SceneObject panel)
    {
        var track = Widgets.AddShape(panel, "Track", 20, 52, 370, 12, Color.Black.Fade(0.5f), new Corners(6));
        var handle = track.Object.AddChild("Handle");
        var slider = track.Object.Add<ScrollBar>();
        handle.Add<Image>(image =>
        {
            image.Color = Widgets.Accent;
            image.Corners = new Corners(14);
        });
        handle.Rectangle.SizeDelta = new Vector2(0, 16);
        // The handle comes out round: 0.076 of the track's 370 is about 28, the same as its height
        // of 12 plus 16, and the corners are half of that.
        slider.HandleSize = 0.076f;
        slider.Handle = handle.Rectangle;
        slider.Changed += value => Say($"Loudness {value:P0}");
        slider.Value = 0.7f;
        // Changed is already connected when Value is set above, so the first text is put back over
        // any report of 70 percent.
        Say("Nothing yet");
        // The tween starts from 0, so the handle first leaps back from 0.7 and then slides to the
        // end.
        Step("Slide it", () => World.Tween(this, 0, 1, 0.8f, value => slider.Value = value), 1);
        Check("It is at the end", () => slider.Value == 1);
    }

    void AddTextField(SceneObject panel)
    {
        var box = Widgets.AddShape(panel, "Name", 14, 38, 388, 40, Color.Black.Fade(0.4f), new Corners(4));
        box.Outline = new Outline(Widgets.Quiet, 1.5f);
        var field = box.Object.Add<TextField>();
        // The hint and the label take the same place, one for the empty field and one for what is
        // typed.
        field.Hint = Widgets.AddText(box.Object, "Your name", 12, 0, 364, 40, 20);
        field.Hint.Color = Widgets.Quiet;
        field.Label = Widgets.AddText(box.Object, "", 12, 0, 364, 40, 20);
        field.MaxCharacters = 24;
        field.Changed += text => Say($"“{text}”");
        Step(
            "Type a name",
            () =>
            {
                // The tap comes first to choose the field; the letters are fed without naming a
                // target.
                Click(box.Rectangle);
                foreach (var letter in "Žofie 42")
                    World.Input.Feed.Type(letter);
            },
            0.5f
        );
        // Only the end is compared, so text left from an earlier run of the step does no harm.
        Check("It is there", () => field.Text.EndsWith("Žofie 42", StringComparison.Ordinal));
    }

    void AddDropdown(SceneObject panel)
    {
        var box = Widgets.AddShape(panel, "Region", 14, 38, 388, 40, Widgets.Raised, new Corners(4, 4, Corner.Cut(10), 4));
        var dropdown = box.Object.Add<Dropdown>();
        dropdown.Caption = Widgets.AddText(box.Object, "", 14, 0, 340, 40, 20);
        Widgets.AddText(box.Object, "▼", 350, 0, 24, 36, 13, Alignment.MiddleCenter).Color = Widgets.Quiet;
        // The height of 0 is only a start: the column layout is there to fit the list to its
        // options.
        var list = Widgets.AddShape(box.Object, "List", 0, 44, 388, 0, Widgets.Panel, new Corners(4)).Object;
        list.Add<ColumnLayout>(column =>
        {
            column.FitsChildren = true;
            column.Padding = new Padding(4);
            column.Spacing = 2;
        });
        list.Active = false;
        dropdown.List = list;
        // A pattern for the entries, with an image, a button and an empty text. It is switched off
        // below so that it isn't seen as an entry itself.
        dropdown.Option = list.AddChild(
            "Option",
            option =>
            {
                option.Rectangle.SizeDelta = new Vector2(380, 36);
                option.Add<Image>(image =>
                {
                    image.Color = Widgets.Raised;
                    image.Corners = new Corners(3);
                });
                option.Add<Button>();
                Widgets.AddText(option, "", 12, 0, 340, 36, 18);
            }
        );
        dropdown.Option.Active = false;
        dropdown.Options = ["Europe", "North America", "South America", "Asia"];
        // The options have to be there before one is chosen, and Changed is connected only
        // afterwards, so the first choice makes no news.
        dropdown.Index = 0;
        dropdown.Changed += _ => Say(dropdown.Text);
        Step("Open the list", () => Click(box.Rectangle));
        Check("It is open", () => dropdown.IsOpen, 0.2f);
        // The last child is looked up when the step runs, not during the build, when the list
        // holds nothing but the pattern. With four options it is "Asia", index 3.
        Step("Choose the last", () => Click(list.Transform.Children[^1].Object.Rectangle));
        Check("It is chosen", () => dropdown is { Index: 3, IsOpen: false }, 0.2f);
    }

    void AddDragged(SceneObject panel)
    {
        var piece = Widgets.AddShape(panel, "Piece", 0, 0, 110, 110, Widgets.Blue, new Corners(55));
        // Replaces the corner position given to AddShape with one counted from the middle of the
        // panel.
        piece.Rectangle.Pin(Alignment.MiddleCenter, 0, -10, 110, 110);
        piece.LowerColor = Color.Hex("#1F56B8");
        piece.Shadow = new Shadow(Color.Black.Fade(0.5f), new Vector2(0, -5), 14);
        var events = piece.Object.Add<PointerEvents>();
        events.Down += _ => piece.Transform.TweenScale(new Vector3(1.1f), 0.15f);
        events.Up += _ => piece.Transform.TweenScale(Vector3.One, 0.15f);
        // Adds the pointer's movement instead of taking its position, so the piece doesn't jump to
        // put its middle under the finger.
        events.Dragged += pointer => piece.Transform.Position += new Vector3(pointer.Delta, 0);
        events.DragEnded += _ => Say("Dropped");
        Step(
            "Drag it",
            () =>
            {
                // Remembered once, because the piece moves during the drag; reading its position
                // later would count the movement twice.
                var from = piece.Rectangle.Position;
                World.Input.Feed.Touch(1, TouchPhase.Began, new Vector2(from.X, from.Y));
                // The finger moves in small parts to 80 right and 60 up, and is lifted only when
                // the tween is over, at the point it has reached.
                World
                    .Tween(
                        this,
                        0,
                        1,
                        0.5f,
                        part => World.Input.Feed.Touch(1, TouchPhase.Moved, new Vector2(from.X + part * 80, from.Y + part * 60))
                    )
                    .Then(() => World.Input.Feed.Touch(1, TouchPhase.Ended, new Vector2(from.X + 80, from.Y + 60)));
            },
            0.8f
        );
        Check("It was dropped", () => _news.Text == "Dropped", 0.5f);
    }

    /// <summary>Taps the middle of an element.</summary>
    void Click(Rectangle target)
    {
        // The middle is known in the element's own coordinates and has to be converted, as touches
        // are given for the whole screen.
        var pixel = target.ToWorld(new Vector3(target.Area.Center, 0));
        // Press and release are fed one right after the other, with no movement between them, so
        // this is a tap and not a drag.
        World.Input.Feed.Touch(0, TouchPhase.Began, new Vector2(pixel.X, pixel.Y));
        World.Input.Feed.Touch(0, TouchPhase.Ended, new Vector2(pixel.X, pixel.Y));
    }
}
