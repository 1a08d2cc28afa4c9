/*
 * Maps the match type to the battle class of that mode and only constructs it; starting it is left
 * to the caller. A new mode needs its own arm here, since an unknown type throws.
 */
namespace Game.Match;

/// <summary>Creates the battle root for a match type.</summary>
public static class MatchBuilder
{
    public static IBattleManager CreateServerBattleManager(Container appContainer, GameInfo gameInfo) =>
        gameInfo.matchType switch
        {
            Constants.Matches.CAPTURE_POINT => new ManagerBattleServerCapturePoint(appContainer, gameInfo),
            Constants.Matches.TEAM_FIGHT => new ManagerBattleServerTeamFight(appContainer, gameInfo),
            Constants.Matches.ZOMBIE_ESCAPE => new ManagerBattleServerZombieEscape(appContainer, gameInfo),
            var other => throw new NotImplementedException(
                $"{typeof(MatchBuilder).FullName}. Can not create server match by type: {other}"
            ),
        };
}
