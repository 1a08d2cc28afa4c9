/*
 * Draws the state of World.Input in every frame and tests it with touches and keys that the steps
 * feed in. Build makes the field, the key faces and the labels; Frame then recolours, rewrites and
 * moves them from what the input reports. _maxFingers links the two: Frame raises it to the
 * highest count seen, so a check can still read it after the fingers have gone.
 */
namespace Game.DevTools;

/// <summary>Shows fingers, mouse and keys as the game sees them.</summary>
[SceneGroup(SceneGroup.InputAndSound)]
sealed class InputScene : DeveloperScene
{
    /// <summary>
    /// Ten digits, then letter rows of 10, 9 and 7. AddKeys cuts the string at 10, 20 and 29, so
    /// both must change together.
    /// </summary>
    const string Rows = "1234567890QWERTYUIOPASDFGHJKLZXCVBNM";

    readonly List<(Key Key, Image Face)> _keys = [];
    readonly List<Image> _rings = [];
    SceneObject _field = null!;
    Label _mouse = null!;
    Label _fingers = null!;
    int _maxFingers;

    protected override void Build()
    {
        var room = Widgets.AddStage(Object);
        var touch = Widgets.AddPanel(room, "Fingers", 0, 0, 848, 400);
        _field = Widgets.AddShape(touch, "Field", 14, 40, 820, 346, Color.Black.Fade(0.3f), new Corners(6)).Object;
        _field.Add<Mask>();
        _fingers = Widgets.AddText(touch, "", 200, 10, 630, 22, 15, Alignment.MiddleRight);

        AddKeys(Widgets.AddPanel(room, "Keys", 0, 416, 560, 256));
        var mouse = Widgets.AddPanel(room, "Mouse", 576, 416, 272, 256);
        _mouse = Widgets.AddText(mouse, "", 14, 40, 244, 130, 17, Alignment.UpperLeft);
        Widgets.AddButton(mouse, "Capture (Esc frees it)", 14, 190, 244, 48, () => World.Input.CursorCaptured = true);

        Step(
            "Two fingers",
            () =>
            {
                Touch(0, new Vector2(150, 250), new Vector2(260, 120), 1.2f);
                Touch(1, new Vector2(700, 240), new Vector2(560, 90), 1.2f);
            },
            0.6f
        );
        Check("Both were there at once", () => _maxFingers == 2);
        Check("Both have gone", () => World.Input.Touches.Count == 0, 2);
        Step(
            "Five fingers",
            () =>
            {
                // Forgets the peak of the step before, so that the next check counts these fingers
                // alone.
                _maxFingers = 0;
                for (var i = 0; i < 5; i++)
                    Touch(i, new Vector2(120 + i * 140, 90), new Vector2(120 + i * 140, 200), 0.8f);
            },
            0.4f
        );
        Check("All five were seen", () => _maxFingers == 5, 1);
        Step("Hold W and D", () => Press(true));
        Check("They are held", () => World.Input.IsHeld(Key.W) && World.Input.IsHeld(Key.D));
        Step("Let them go", () => Press(false));
    }

    void Press(bool isDown)
    {
        World.Input.Feed.Set(Key.W, isDown);
        World.Input.Feed.Set(Key.D, isDown);
    }

    /// <summary>Draws a line with a finger, between two places of the field.</summary>
    void Touch(int finger, Vector2 from, Vector2 to, float seconds)
    {
        // The finger is down at once, moves as part goes from 0 to 1 over the given seconds, and
        // is lifted when the tween ends. From (150, 250) to (260, 120), part 0.5 lies at (205,
        // 185).
        World.Input.Feed.Touch(finger, TouchPhase.Began, Place(from));
        World
            .Tween(this, 0, 1, seconds, part => World.Input.Feed.Touch(finger, TouchPhase.Moved, Place(Vector2.Lerp(from, to, part))))
            .Then(() => World.Input.Feed.Touch(finger, TouchPhase.Ended, Place(to)));

        // Turns a place in the field into one for the input feed: it adds the minimum corner of
        // the field's area, converts the sum to world space and drops the depth.
        Vector2 Place(Vector2 inField)
        {
            var pixel = _field.Rectangle.ToWorld(new Vector3(_field.Rectangle.Area.Min + inField, 0));
            return new Vector2(pixel.X, pixel.Y);
        }
    }

    void AddKeys(SceneObject panel)
    {
        // For example, S has index 21, which gives row 2 and column 21 - 20 = 1, so x = 16 + 48 +
        // 28 = 92 and y = 40 + 84 = 124.
        for (var i = 0; i < Rows.Length; i++)
        {
            var row =
                i < 10 ? 0
                : i < 20 ? 1
                : i < 29 ? 2
                : 3;
            var column = i - new[] { 0, 10, 20, 29 }[row];
            var letter = Rows[i].ToString();
            // Digits are looked up as Digit1 and so on, letters by the letter alone; a character
            // without such a Key name makes Enum.Parse throw.
            Add(letter, Enum.Parse<Key>(char.IsDigit(Rows[i]) ? "Digit" + letter : letter), 16 + column * 48 + row * 14, 40 + row * 42, 44);
        }
        Add("Shift", Key.LeftShift, 16, 208, 90);
        Add("Space", Key.Space, 112, 208, 260);
        Add("Enter", Key.Enter, 378, 208, 90);

        void Add(string name, Key key, float x, float y, float width)
        {
            var face = Widgets.AddShape(panel, name, x, y, width, 38, Widgets.Raised, new Corners(5));
            Widgets.AddText(face.Object, name, 0, 0, width, 38, 16, Alignment.MiddleCenter);
            _keys.Add((key, face));
        }
    }

    protected override void Frame()
    {
        var input = World.Input;
        if (input.IsPressed(Key.Escape))
            input.CursorCaptured = false;
        foreach (var (key, face) in _keys)
            face.Color = input.IsHeld(key) ? Widgets.Accent : Widgets.Raised;
        _mouse.Text =
            $"at {input.MousePosition.X:0}, {input.MousePosition.Y:0}\n"
            + $"turned {input.GetAxis("Horizontal"):+0.000;−0.000;0}, {input.GetAxis("Vertical"):+0.000;−0.000;0}\n"
            + $"{(input.IsHeld(Key.MouseLeft) ? "left " : "")}{(input.IsHeld(Key.MouseMiddle) ? "middle " : "")}{(input.IsHeld(Key.MouseRight) ? "right" : "")}";

        var touches = input.Touches;
        _maxFingers = Math.Max(_maxFingers, touches.Count);
        _fingers.Text = string.Join("    ", touches.Select(touch => $"{touch.FingerId}: {touch.Position.X:0}, {touch.Position.Y:0}"));
        // A ring is made when there are more fingers than ever before; it is then kept and reused.
        while (_rings.Count < touches.Count)
        {
            var ring = Widgets.AddShape(_field, "Finger", 0, 0, 84, 84, Widgets.Accent.Fade(0.25f), new Corners(42));
            ring.Outline = new Outline(Widgets.Accent, 4);
            ring.Rectangle.Pivot = new Vector2(0.5f);
            ring.CatchesPointer = false;
            _rings.Add(ring);
        }
        // Ring i follows entry i of the touch list, not the finger id; rings past the count are
        // switched off.
        for (var i = 0; i < _rings.Count; i++)
        {
            _rings[i].IsEnabled = i < touches.Count;
            if (i < touches.Count)
                _rings[i].Transform.Position = new Vector3(touches[i].Position, 0);
        }
    }

    /// <summary>
    /// The capture belongs to the shared World.Input, so it has to be given back when the scene
    /// stops.
    /// </summary>
    protected override void Disabled() => World.Input.CursorCaptured = false;
}
