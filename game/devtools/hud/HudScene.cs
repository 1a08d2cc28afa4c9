/*
 * Sets up what a battle screen scene needs, in a fixed order: arena, camera, GuiStage, then
 * HudStage. It calls AddSteps last, so a subclass finds Gui, Hud and Camera ready there. Show
 * records a screen, and Page closes the recorded ones before it opens others. Destroyed disposes
 * Gui, so an override has to call the base method.
 */
namespace Game.DevTools;

/// <summary>A scene that shows screens of a battle in front of the first arena.</summary>
[SceneGroup(SceneGroup.Battle)]
public abstract class HudScene : DeveloperScene
{
    readonly List<IGuiViewController> _shown = [];

    public override bool NeedsWholeWindow => true;

    protected GuiStage Gui { get; private set; } = null!;
    protected HudStage Hud { get; private set; } = null!;
    protected Camera Camera { get; private set; } = null!;

    protected sealed override void Build()
    {
        AddDaylight();
        AddArena();
        Camera = AddCamera(new Vector3(2, 1.7f, -22), new Vector3(0, 2.5f, 0));
        Gui = new GuiStage(World);
        // Takes its container and GUI manager from Gui, which must therefore exist first.
        Hud = new HudStage(Gui);
        AddSteps();
    }

    protected abstract void AddSteps();

    protected override void Destroyed() => Gui.Dispose();

    /// <summary>A step that replaces the screens that were opened with <c>Show</c> by others.</summary>
    protected void Page(string title, Action open, float seconds = 0.4f) =>
        Step(
            title,
            () =>
            {
                _shown.ForEach(screen => screen.Close());
                _shown.Clear();
                open();
            },
            seconds
        );

    protected T Show<T>(T screen)
        where T : IGuiViewController, new()
    {
        _shown.Add(screen);
        return screen;
    }

    protected T Show<T>(ViewDescription view, ShowDialogOptions? options = null)
        where T : IGuiViewController, new() => Show(Hud.Open<T>(view, options));
}
