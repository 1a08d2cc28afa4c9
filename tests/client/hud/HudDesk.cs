using Game.DevTools;
using Tests.Gui;

namespace Tests.Hud;

/// <summary>The screens of a battle with test data and simulated fingers. Disposing it fails on reported errors and on mistyped keys.</summary>
sealed class HudDesk : IDisposable
{
    public HudDesk()
    {
        Desk = Desk.WithContent();
        // A canvas unit is one and a half pixels, so mixing them up shows.
        Screen.Size = new Vector2(1920, 1080);
        Hud = new HudStage(Desk.Stage);
        Desk.Step();
    }

    public Desk Desk { get; }
    public HudStage Hud { get; }
    public NoScreen Screen => (NoScreen)Desk.World.Host.Screen;
    public ModelControlSettings Controls => Hud.Settings.ControlSettings;

    public void Touch(int finger, TouchPhase phase, Vector2 pixel)
    {
        Desk.World.Input.Feed.Touch(finger, phase, pixel);
        Desk.Step();
    }

    public void Tap(Vector2 pixel)
    {
        Desk.Step();
        Desk.Stage.Tap(pixel);
        Desk.Step(0.06f);
    }

    public void TapKey(string textKey)
    {
        Desk.Step(0.3f);
        Desk.Stage.TapKey(textKey);
        Desk.Step(0.06f);
    }

    public void Drag(Vector2 from, Vector2 by)
    {
        Touch(0, TouchPhase.Began, from);
        Touch(0, TouchPhase.Moved, from + by / 2);
        Touch(0, TouchPhase.Moved, from + by);
        Touch(0, TouchPhase.Ended, from + by);
    }

    /// <summary>What is active on the screens, in drawing order.</summary>
    public List<T> FindAll<T>()
        where T : class
    {
        List<T> found = [];
        Desk.Stage.Root.Object.GetBelow<Canvas>()!.Object.GetAllBelow(found);
        return found;
    }

    public void Dispose()
    {
        ScreenCheck.AssertComplete(Desk.GuiManager);
        Desk.Dispose();
        Assert.Empty(Desk.Errors);
    }
}
