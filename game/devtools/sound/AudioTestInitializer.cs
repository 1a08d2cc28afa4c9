namespace Game.DevTools;

/// <summary>Loads a scene at its start. It sets no frame rate, because the window always runs at 60 frames a second.</summary>
public sealed class AudioTestInitializer : Component
{
    public string LoadSceneName { get; set; } = "";

    protected override void Started() => World.Load(LoadSceneName);
}
