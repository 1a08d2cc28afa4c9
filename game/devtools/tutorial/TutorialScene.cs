/*
 * Shows the lobby hub for a fresh player and runs a small tutorial over it that singles out the
 * battle button. Register has to store the template before Build loads it. Build uses the running
 * application or starts its own, sets the player, opens the hub and prepares the tutorial, which
 * begins only when a step calls Restart. The checks follow the button's parent, which changes
 * while the button is marked.
 */
using Game.Client;

namespace Game.DevTools;

/// <summary>A tutorial of one state, which points at the hub's battle button for three seconds.</summary>
[SceneGroup(SceneGroup.Battle)]
public sealed class TutorialScene : DeveloperScene
{
    const string Template = "Tutorial/PointAtBattle";
    const float Seconds = 3;

    /// <summary>
    /// Set only when Build found no application, so Destroyed disposes the one made here and leaves
    /// a found one running.
    /// </summary>
    ManagerApplicationClient? _ownApplication;
    GuiControllerLobbyScreen _hub = null!;
    LogicControllerFsmTest _tutorial = null!;

    public override bool NeedsWholeWindow => true;

    /// <summary>
    /// CreateRoot builds a new tree on each call. The wait ends the race after three seconds and
    /// with it the mark; the remaining marks are then cleared before the end is reported.
    /// </summary>
    public static void Register(Library library) =>
        library.AddTemplate(
            Template,
            tutorial =>
                tutorial.Add<TutorialGraph>().CreateRoot = () =>
                    new Sequence(
                        new Race(
                            new RequestUiMark
                            {
                                UiName = GuiControllerLobbyButtons.Keys.Battle,
                                Value = true,
                                RevertOnExit = true,
                            },
                            new Wait(Seconds, Seconds)
                        ),
                        new RequestUiUnMarkAll(),
                        new EndFsmReportTask()
                    )
        );

    protected override void Build()
    {
        var application = World.Find<ApplicationInitializer>()?.managerApplication;
        if (application is null)
        {
            application = _ownApplication = new(World);
            application.Initialize();
        }
        var services = application.Container;
        var player = new ModelPlayerStateHolder { PlayerState = ModelPlayerState.CreateNew(1, services.Resolve<IDefinitionHolder>()) };
        // The player state is put in place before the hub is created.
        services.Resolve<ISharedLogicsHolder>().SetContext(ContextType.PlayerState, player, setForce: true);
        AddDaylight();
        AddCamera(new(0, 2, -5), Vector3.Zero);
        _hub = services
            .Resolve<GUIManager>()
            .CreateDialog<GuiControllerLobbyScreen>(GUIMap.ViewLobbyScreen, ShowDialogOptions.DefaultScreenOption);
        var definition = new DefinitionTutorial
        {
            definitionId = DefinitionTutorial.Id,
            template = World.Resources.Load<TutorialGraph>(Template)!,
        };
        _tutorial = services.Make<LogicControllerFsmTest>(new DefinitionHolderProject(new() { [DefinitionTutorial.Id] = definition }));
        // The original parent is remembered before the tutorial starts, as the checks need it to
        // tell a moved button from a restored one.
        var button = World.Find<GuiViewComponentContextSelections>()!.Elem;
        var home = button.Parent;

        Step("Start the tutorial", Restart, 0.5f);
        Check("The battle button stands before the fader", () => button.Parent != home);
        // Does nothing but let the time pass. With the 0.5 seconds of the step before, the check
        // comes after the three-second mark has run out.
        Step("Wait for its end", () => { }, Seconds);
        Check("The tutorial has put it back and ended", () => button.Parent == home && !_tutorial.IsRunning);
    }

    /// <summary>
    /// The tutorial and the hub go first, because they live on services of the application disposed
    /// last.
    /// </summary>
    protected override void Destroyed()
    {
        _tutorial.Dispose();
        _hub.Close();
        _ownApplication?.Dispose();
    }

    /// <summary>
    /// Disposing first lets the step be repeated while a tutorial is still running.
    /// </summary>
    void Restart()
    {
        _tutorial.Dispose();
        _tutorial.Initialize();
    }
}
