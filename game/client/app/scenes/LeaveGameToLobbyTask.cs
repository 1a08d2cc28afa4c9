namespace Client;

/// <summary>Ends the match and enters the lobby.</summary>
public class LeaveGameToLobbyTask(
    SceneSwitcher switcher,
    ManagerLoadingScreen loadingScreen,
    IAnalyticsManager analytics,
    ManagerNetworkModelGlobalGameData globalGameData,
    IErrorHandler errorHandler
) : TryGoToLobbyTask(switcher, loadingScreen, analytics)
{
    protected override void Enter()
    {
        globalGameData.OnLeaveBattle.Dispatch(this, GameEventArgs.Empty, errorHandler.Process);
        base.Enter();
    }

    /// <summary>Sends no event: "GoToLobby" is only reported for the first entry after the start.</summary>
    protected override void HandleLoaded() { }
}
