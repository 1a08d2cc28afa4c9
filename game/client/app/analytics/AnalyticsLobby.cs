/*
 * Sends the lobby's events and tells the first entry of a run from later ones. ReportEntry keeps
 * that mark in Global, not in this object. Later entries send no analytics event here but raise
 * EnterLobbyNotFirst, which EnterLobbyForcedWatchVideo listens to.
 */
namespace Client;

public class AnalyticsLobby(IAnalyticsManager analytics, IModelPlayerState player, Global global, World world)
{
    public void LobbyClickToArmoryButton() =>
        analytics.Send(
            "lobby_click_armory",
            (Constants.Analytics.EventKeys.MatchCount, AnalyticsUtil.GetMatchCount(player)),
            (DefinitionConst.hard, AnalyticsUtil.GetCurrency(player, DefinitionConst.hard)),
            (DefinitionConst.soft, AnalyticsUtil.GetCurrency(player, DefinitionConst.soft))
        );

    public void LobbyClickToMmButton() => analytics.Send("MM_Click");

    /// <summary>The first entry of a run reports how long the start took, without the time spent on the consent.</summary>
    public void ReportEntry()
    {
        if (global.TimeEnterLobby.Happened)
        {
            global.EnterLobbyNotFirst.Dispatch(this, GameEventArgs.Empty);
            return;
        }
        global.TimeEnterLobby.Value = world.Clock.Local;
        // A lobby reached 50 seconds after the start, 20 of them spent on the consent, reports 30.
        // The start time must come from the local clock too, or the difference is off.
        var loadTime = global.TimeEnterLobby.Value - global.TimeApplicationStarted - global.TimeWatchedGDPR.Value;
        analytics.Send(
            Constants.Analytics.ENTER_LOBBY,
            (Constants.Analytics.EventKeys.LOAD_TIME, (int)MathF.Round((float)loadTime.TotalSeconds)),
            (Constants.Analytics.EventKeys.ID, player.PlayerState.playerId)
        );
    }
}
