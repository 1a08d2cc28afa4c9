namespace Client;

/// <summary>Ends the current scene, if there is one, and enters the lobby.</summary>
public class TryGoToLobbyTask(SceneSwitcher switcher, ManagerLoadingScreen loadingScreen, IAnalyticsManager analytics)
    : SceneSwitchTask(switcher, loadingScreen, LockSource.TryToLobby)
{
    protected override IEnumerator Execute()
    {
        Switcher.CurrentActiveScene?.Uninit();
        var lobby = Switcher.CreateLobby();
        // Stepped here, so that its failure ends this task.
        for (var load = Switcher.ChangeEngineScene(lobby.SceneName); load.MoveNext(); )
            yield return null;
        HandleLoaded();
        Activate(lobby);
    }

    protected virtual void HandleLoaded() => analytics.SendEvent("GoToLobby", analytics.GetDataContainer);
}
