using Game.Client;

namespace Game.DevTools;

/// <summary>A developer scene on a <see cref="LobbyStage"/>. Its steps name texts by their keys, so they work in every language.</summary>
public abstract class StagedLobbyScene : DeveloperScene
{
    /// <summary>Longer than a window ignores clicks outside after its opening.</summary>
    const float TapSeconds = 0.5f;

    public override bool NeedsWholeWindow => true;

    protected LobbyStage Stage { get; private set; } = null!;

    protected sealed override void Build()
    {
        Stage = new(World);
        Stage.AddScenery(Object);
        BuildSteps();
    }

    protected abstract void BuildSteps();

    protected override void Destroyed() => Stage.Dispose();

    /// <param name="text">A text key, or a text that has none.</param>
    protected bool IsSeen(string text) => Stage.Gui.IsSeen(Stage.Translate(text));

    /// <inheritdoc cref="IsSeen"/>
    protected void Tap(string text) => Step($"Tap “{Stage.Translate(text)}”", () => Stage.Gui.Tap(Stage.Translate(text)), TapSeconds);

    protected void TapPicture(string title, string picture) => Step(title, () => Stage.Gui.TapPicture(picture), TapSeconds);

    /// <summary>Starts the hub as for a player who has been asked for his name before.</summary>
    protected void StartHub()
    {
        World.Host.Preferences.Set(LogicControllerNickNameChange.OpenDialogPrefsKey, 1);
        Stage.Start<LogicControllerLobby>();
    }
}
