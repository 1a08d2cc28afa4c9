namespace MasterServer;

public sealed class DefinitionPatternMapAndBots : DefinitionLadder
{
    /// <summary>Seconds between two bots. They start again whenever a player arrives.</summary>
    public const int AddMemberDelay = 4;

    const int TeamFightPercent = 51;

    static readonly string[] _mapNames = ["SceneGame_level_1", "SceneGame_level_2", "SceneGame_level_3", "SceneGame_level_4"];

    int? _mapIndex;

    public override int MaxPlayersCount => 10;

    /// <summary>The size of one team.</summary>
    public override int MaxPlayersOfMatch => (MaxPlayersCount + 1) / 2;

    public override int CreateGameDelay => 5;

    /// <summary>
    /// All maps follow in turn. The first is random, or whoever starts the servers with his game would play the same few every evening.
    /// </summary>
    public override string GetRotateMap(RandomNumbers random)
    {
        var next = _mapIndex + 1 ?? random.Int(0, _mapNames.Length);
        _mapIndex = next % _mapNames.Length;
        return _mapNames[_mapIndex.Value];
    }

    public override string GetRotateGameMode(RandomNumbers random) =>
        random.Int(0, 100) < TeamFightPercent ? Constants.Matches.TEAM_FIGHT : Constants.Matches.CAPTURE_POINT;
}
