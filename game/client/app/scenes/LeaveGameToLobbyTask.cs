using Core.ErrorHandling;
using Core.EventSystem;
using Game.Match;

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

    /// <summary>Only the entry after the start is reported.</summary>
    protected override void HandleLoaded() { }
}
