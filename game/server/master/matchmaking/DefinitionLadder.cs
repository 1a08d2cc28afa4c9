namespace MasterServer;

/// <summary>The size, the waiting times and the choice of map and mode of one kind of ladder.</summary>
public abstract class DefinitionLadder
{
    /// <summary>The places that the ladder fills.</summary>
    public abstract int MaxPlayersCount { get; }

    /// <summary>What the game server is told as the match's maximum of players.</summary>
    public abstract int MaxPlayersOfMatch { get; }

    /// <summary>Seconds in which players gather before a match is started.</summary>
    public abstract int CreateGameDelay { get; }

    /// <summary>Seconds that the ladder waits for more players before it adds bots.</summary>
    public int AddBotAfterDelay => 15;

    public abstract string GetRotateMap(RandomNumbers random);

    public abstract string GetRotateGameMode(RandomNumbers random);
}
