/*
 * Chooses the client's battle manager by the match type and offers this as a static extension
 * member of MatchBuilder. A type without an arm throws with its value in the message, so a new
 * mode has to be added here.
 */
namespace Game.Match;

public static class ClientMatchBuilder
{
    extension(MatchBuilder)
    {
        public static ManagerBattleClient CreateClientBattleManager(Container appContainer, GameInfo gameInfo) =>
            gameInfo.matchType switch
            {
                Constants.Matches.CAPTURE_POINT => new ManagerBattleClientCapturePoint(appContainer, gameInfo),
                Constants.Matches.TEAM_FIGHT => new ManagerBattleClientTeamFight(appContainer, gameInfo),
                Constants.Matches.ZOMBIE_ESCAPE => new ManagerBattleClientZombieEscape(appContainer, gameInfo),
                var other => throw new NotImplementedException(
                    $"{typeof(MatchBuilder).FullName}. Can not create client match by type: {other}"
                ),
            };
    }
}
