namespace Game.DevTools;

/// <summary>Logs the pointer and selection events of an image by name.</summary>
public sealed class PhysicsTest : Component
{
    public Image Image { get; set; } = null!;

    protected override void Started()
    {
        var console = World.Host.Console;
        var events = Image.Object.Add<PointerEvents>();
        events.Navigated += _ => console.Info("Move");
        events.DragBegan += Log("BeginDrag");
        events.Canceled += () => console.Info("Cancel");
        events.Dragged += Log("Drag");
        events.Dropped += Log("Drop");
        events.Deselected += Log("Deselect");
        events.DragPossible += Log("InitializePotentialDrag");
        events.Selected += Log("Select");
        events.DragEnded += Log("EndDrag");
        events.Clicked += Log("PointerClick");
        // Twice, to show that every handler of an event is called.
        events.Down += Log("PointerDown");
        events.Down += Log("PointerDown");
        events.Entered += Log("PointerEnter");
        events.Exited += Log("PointerExit");

        Action<Pointer> Log(string name) => _ => console.Info(name);
    }
}
