/*
 * Sends taps, a drag and keys to an image and compares the names of the events that it raises.
 * PhysicsTest writes each event to the console, and Heard reads the names back from the lines of
 * the log panel. Heard looks at the newest lines, so it must directly follow the steps that it
 * judges.
 */
namespace Game.DevTools;

/// <summary>Lists every event that the mouse, a finger and the keys send to an element.</summary>
[SceneGroup(SceneGroup.InputAndSound)]
sealed class PointerEventsScene : DeveloperScene
{
    protected override void Build()
    {
        var room = Widgets.AddStage(Object);
        var log = LogPanel.Add(room, 516, 0, 332, 672);
        var panel = Widgets.AddPanel(room, "Point, click, drag; then arrow keys and Escape", 0, 0, 500, 672);
        var image = Widgets.AddShape(panel, "Target", 100, 186, 300, 300, Widgets.Blue, new Corners(24));
        Object.Add<PhysicsTest>(test => test.Image = image);

        TapStep("Tap it", image);
        // PointerDown is expected twice because PhysicsTest adds two handlers for it.
        Heard("PointerEnter", "Select", "PointerDown", "PointerDown", "InitializePotentialDrag", "PointerClick", "PointerExit");
        Step("Drag on it", Drag);
        Heard("BeginDrag", "Drag", "PointerClick", "Drop", "EndDrag", "PointerExit");
        KeyStep("An arrow key", Key.Left);
        KeyStep("Escape", Key.Escape);
        TapStep("Tap beside it", log);
        Heard("Move", "Cancel", "Deselect");

        void Drag()
        {
            var start = Widgets.MiddleOf(image);
            World.Input.Feed.Touch(0, TouchPhase.Began, start);
            World.Input.Feed.Touch(0, TouchPhase.Ended, start + new Vector2(40, 0));
        }

        // Compares as many of the last lines as there are names, order included.
        void Heard(params string[] names) => Check("It heard each event", () => log.Lines.TakeLast(names.Length).SequenceEqual(names), 1);
    }
}
