namespace Game.DevTools;

/// <summary>The button that leads developers to the set-up of a match.</summary>
[SceneGroup(SceneGroup.Battle)]
sealed class MatchButtonScene : MatchScene
{
    GuiControllerDevelopScreen? _screen;

    public override void Open(IReadOnlyList<string> arguments)
    {
        HandleClick();
        base.Open(arguments);
    }

    protected override void BuildSteps()
    {
        // It belongs to the loaded scene, so it goes when a match begins.
        World.Resources.Load<Model>("levels/SceneLobby")!.AddTo(World.Create("Lobby"));
        LogicCameraLobby.FindOrCreate(World).WatchDollyTrack();
        _screen = Services
            .Resolve<IGuiManager>()
            .CreateDialog<GuiControllerDevelopScreen>(GUIMap.DevelopScreen, ShowDialogOptions.DefaultScreenOption);
        _screen.IntentOpenDevMatch.AddSubscription((_, _) => HandleClick());
        TapStep("Press the button", World.Find<EngineGuiSceneObjectReferences>()!.Object.GetBelow<Button>()!);
        Check("The set-up is open", IsSetupOpen);
    }

    protected override void Destroyed()
    {
        CloseScreen();
        base.Destroyed();
    }

    void HandleClick()
    {
        CloseScreen();
        OpenSetup();
    }

    void CloseScreen()
    {
        _screen?.Close();
        _screen = null;
    }
}
