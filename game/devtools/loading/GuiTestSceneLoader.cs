namespace Game.DevTools;

/// <summary>Loads a scene when a button is clicked.</summary>
public sealed class GuiTestSceneLoader : Component
{
    public Button Button { get; set; } = null!;
    public string LoadSceneName { get; set; } = "";

    protected override void Started() => Button.Clicked += () => World.Load(LoadSceneName);
}
