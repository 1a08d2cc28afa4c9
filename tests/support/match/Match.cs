/*
 * Pairs the game info of a match with an optional change to its rules. The factories only build
 * this pair; Begin and Play pass it on with a battle seed of 1. ServerBattle runs the change after
 * the map has loaded and before it creates the battle manager, so the battle starts with the
 * changed definitions.
 */
using Tests.ClientMatch;
using Tests.Simulation;

namespace Tests.MatchFlow;

/// <summary>A match with rules as a test wants them.</summary>
public sealed record Match(GameInfo Info, Action<DefinitionHolderScene>? ChangeRules = null)
{
    public static Match TeamFight(int seconds, int lives, int comeback = 20) =>
        new(
            new() { matchType = Constants.Matches.TEAM_FIGHT, MatchID = 7 },
            rules =>
            {
                // Runs on the definitions of the loaded scene, not when TeamFight is called. The
                // casts to ushort need values from 0 to 65535.
                var match = (DefinitionMatchTeamFight)rules["matchTeamFight"];
                match.matchTimeSeconds = (ushort)seconds;
                match.teamHealthPoints = (ushort)lives;
                match.comebackTimer = (ushort)comeback;
                ((DefinitionRespawnCharacters)rules["respawnCharacters"]).respawnTime = 5;
            }
        );

    public static Match CapturePoint(int seconds, int health) =>
        new(
            new() { matchType = Constants.Matches.CAPTURE_POINT },
            rules =>
            {
                var match = (DefinitionMatchCapturePoint)rules["matchCapturePoint"];
                match.matchTimeSeconds = (ushort)seconds;
                match.teamHealthPoints = (ushort)health;
                match.damagePerPoint = 2;
                match.modifierPerPoint = 1.5f;
                // Every point gets the same capture time in place of its own.
                match.capturePoints.ForEach(point => point.captureTime = 2);
            }
        );

    /// <summary>
    /// Changes no definitions: its settings travel as strings in customParams. This seed is for the
    /// map and is separate from the battle's.
    /// </summary>
    public static Match ZombieEscape(int prepareSeconds, int seed = 5) =>
        new(
            new GameInfo
            {
                matchType = Constants.Matches.ZOMBIE_ESCAPE,
                mapName = "SceneGame_ZombieEscape",
                customParams =
                {
                    [Constants.GameInfoParams.mapSeed] = $"{seed}",
                    [Constants.GameInfoParams.prepareMatchDuration] = $"{prepareSeconds}",
                },
            }
        );

    /// <summary>Begins the match on a server without players.</summary>
    public ServerBattle Begin() => new(1, Info, ChangeRules);

    /// <summary>Begins the match for players who connect to it.</summary>
    public PlayedBattle Play() => new(1, Info, ChangeRules);
}
