namespace Game.DevTools;

/// <summary>Opens the touch controls. Q or F logs the current touches; W switches logging them in every frame.</summary>
public sealed class TestEventSystem : Component
{
    bool _infoEveryFrame;

    public GUIManager GuiManager { get; set; } = null!;

    public void PrintInfo() => World.Host.Console.Info($"alreadySelecting: {World.Pointers.IsSelecting}");

    protected override void Started()
    {
        Object.Keep();
        World.Input.TouchActsAsMouse = true;
        GuiManager.CreateDialog<GUIControllerPlayerInputScreen>(GUIMap.ViewPlayerInputScreen, ShowDialogOptions.DefaultScreenOption);
    }

    protected override void Frame()
    {
        var input = World.Input;
        if (input.IsPressed(Key.Q) || input.IsPressed(Key.F))
        {
            LogTouches();
            // A desktop reveals a touch screen only through its first touch.
            World.Host.Console.Info($"Input.touchSupported: {input.HasBeenTouched}");
        }
        if (input.IsPressed(Key.W))
        {
            _infoEveryFrame = !_infoEveryFrame;
            World.Host.Console.Info($"_infoEveryFrame: {_infoEveryFrame}");
        }
        if (_infoEveryFrame)
            LogTouches();
    }

    protected override void Destroyed() => World.Input.TouchActsAsMouse = false;

    void LogTouches()
    {
        foreach (var touch in World.Input.Touches)
        {
            World.Host.Console.Info($"TouchPosition: {touch.Position}");
            World.Host.Console.Info("----");
        }
    }
}
