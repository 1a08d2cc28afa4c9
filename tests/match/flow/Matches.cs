/*
 * Describes a match by its game info and an optional change to its rules, and starts it. The
 * factories only store that change as a delegate; Begin and Play hand it to the battle together
 * with the info. The extension methods below then add characters and kill them on the running
 * server.
 */
using Game.Core;
using Game.Definitions;
using Game.Match;
using Tests.ClientMatch;
using Tests.Simulation;

namespace Tests.MatchFlow;

/// <summary>A match with rules as a test wants them.</summary>
sealed record Match(GameInfo Info, Action<DefinitionHolderScene>? ChangeRules = null)
{
    /// <summary>
    /// The casts to ushort are unchecked by default, so a value above 65535 would wrap around
    /// instead of failing.
    /// </summary>
    public static Match TeamFight(int seconds, int lives, int comeback = 20) => new(new() { matchType = Constants.Matches.TEAM_FIGHT, MatchID = 7 }, rules =>
    {
        var match = (DefinitionMatchTeamFight)rules["matchTeamFight"];
        (match.matchTimeSeconds, match.teamHealthPoints, match.comebackTimer) = ((ushort)seconds, (ushort)lives, (ushort)comeback);
    });

    public static Match CapturePoint(int seconds, int health) => new(new() { matchType = Constants.Matches.CAPTURE_POINT }, rules =>
    {
        var match = (DefinitionMatchCapturePoint)rules["matchCapturePoint"];
        (match.matchTimeSeconds, match.teamHealthPoints, match.damagePerPoint, match.modifierPerPoint) = ((ushort)seconds, (ushort)health, 2, 1.5f);
        match.capturePoints.ForEach(point => point.captureTime = 2);
    });

    /// <summary>
    /// Needs no change of rules, because seed and duration travel as text in the custom parameters.
    /// </summary>
    public static Match ZombieEscape(int prepareSeconds, int seed = 5) => new(new GameInfo
    {
        matchType = Constants.Matches.ZOMBIE_ESCAPE,
        mapName = "SceneGame_ZombieEscape",
        customParams = { [Constants.GameInfoParams.mapSeed] = $"{seed}", [Constants.GameInfoParams.prepareMatchDuration] = $"{prepareSeconds}" },
    });

    /// <summary>On the server alone.</summary>
    public ServerBattle Begin() => new(1, Info, ChangeRules);

    /// <summary>With players who connect to it.</summary>
    public PlayedBattle Play() => new(1, Info, ChangeRules);
}

static class DeathsAtWill
{
    /// <summary>Somebody of each team, the first one first.</summary>
    public static ControllerCharacter[] AddPair(this ServerBattle battle) =>
        [battle.CreateCharacter(TeamNumber.First, new(0, 0, -27)), battle.CreateCharacter(TeamNumber.Second, new(0, 0, 27))];

    /// <summary>
    /// The victim comes first here, but the damage manager takes the killer first. The damage of
    /// 1000 goes the usual way, so the death counts for the match.
    /// </summary>
    public static void Kill(this ServerBattle battle, ControllerCharacter victim, ControllerCharacter killer) =>
        battle.Get<ManagerDamages>().TakeDamageOutWeapon(killer.ID, victim.ID, 1000);
}
