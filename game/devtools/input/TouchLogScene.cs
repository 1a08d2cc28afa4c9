namespace Game.DevTools;

/// <summary>Logs the fingers on the touch controls.</summary>
[SceneGroup(SceneGroup.InputAndSound)]
sealed class TouchLogScene : DeveloperScene
{
    static readonly Vector2 _finger = new(340, 160);

    GuiStage _gui = null!;
    TestEventSystem _test = null!;

    protected override void Build()
    {
        var log = LogPanel.Add(Widgets.AddStage(Object), 174, 0, 500, 300);
        _gui = new GuiStage(World);
        // Binds the services that the controls need.
        _ = new HudStage(_gui);
        _test = World.Create("Touches").Add<TestEventSystem>(test => test.GuiManager = _gui.GuiManager);

        Step("Put a finger down", () => World.Input.Feed.Touch(0, TouchPhase.Began, _finger));
        Check("It holds the mouse button", () => World.Input.IsHeld(Key.MouseLeft) && World.Input.MousePosition == _finger);
        KeyStep("Q: log the touches", Key.Q);
        Check("It is logged", () => log.Has($"TouchPosition: {_finger}") && log.Has("Input.touchSupported: True"));
        KeyStep("W: log in every frame", Key.W);
        Step("Lift the finger", () => World.Input.Feed.Touch(0, TouchPhase.Ended, _finger));
        KeyStep("W: stop logging", Key.W);
        Step("Log the selection guard", _test.PrintInfo);
    }

    protected override void Destroyed()
    {
        // The scene may be left between the steps that put the finger down and lift it.
        World.Input.Feed.Touch(0, TouchPhase.Canceled, _finger);
        _test.Object.Destroy();
        _gui.Dispose();
    }
}
