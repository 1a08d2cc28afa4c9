/*
 * Sets up a camera, a canvas with one button and the loading components, then lists steps that
 * prove each load by comparing the current scene's name with the expected one. The lobby is
 * checked before the button is tapped, so the steps stand in the order of the loads.
 */
namespace Game.DevTools;

/// <summary>Loads the lobby's level at its start and an arena on a click, while random sounds can be played.</summary>
[SceneGroup(SceneGroup.Tools)]
sealed class LoadingLevelsScene : DeveloperScene
{
    const string Lobby = "SceneLobby";
    const string Arena = "SceneGame_level_2";

    protected override void Build()
    {
        var camera = Object.AddChild("Camera");
        camera.Add<Camera>();
        camera.Add<CameraBrain>();
        camera.Add<AudioListener>();
        var canvas = Object.AddChild("Canvas");
        canvas.Add<Canvas>();
        // The handler is empty because GuiTestSceneLoader subscribes to the click itself in
        // Started; it needs Button to be set by then.
        var button = Widgets.AddButton(canvas, "Load an arena", 0, 0, 260, 52, () => { });
        button.Rectangle.Pin(Alignment.LowerCenter, 0, 32, 260, 52);
        Object.Add<AudioTestInitializer>(start => start.LoadSceneName = Lobby);
        Object.Add<GuiTestSceneLoader>(loader =>
        {
            loader.Button = button;
            loader.LoadSceneName = Arena;
        });
        Object.Add<AudioTest>(test =>
        {
            test.Source = Object.Add<AudioSource>();
            test.Clips = [Tones.Shot, Tones.Ding];
        });

        Check("The lobby is loaded", () => World.Scene.Name == Lobby, 10);
        KeyStep("Q: a random sound", Key.Q);
        TapStep("Load an arena", button);
        Check("The arena is loaded", () => World.Scene.Name == Arena, 10);
    }
}
