/*
 * Describes a ladder of four places that always plays a team fight, on one of two maps drawn
 * independently each time, so one can repeat.
 */
namespace MasterServer;

public sealed class DefinitionPatternNewbies : DefinitionLadder
{
    static readonly string[] _maps = ["SceneGame_level_1", "SceneGame_level_4"];

    public override int MaxPlayersCount => 4;

    public override int MaxPlayersOfMatch => MaxPlayersCount;

    public override int CreateGameDelay => 7;

    public override string GetRotateMap(RandomNumbers random) => _maps[random.Int(0, _maps.Length)];

    public override string GetRotateGameMode(RandomNumbers random) => Constants.Matches.TEAM_FIGHT;
}
