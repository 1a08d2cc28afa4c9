namespace Client;

/// <summary>The parameters of a match that a developer starts by hand.</summary>
public class DevelopMatchInfo
{
    /// <summary>The length of the preparation phase, in seconds.</summary>
    public int PrepareMatchDuration { get; set; }
    public int MapSeed { get; set; }
    public int MaxPlayers { get; set; }
    public string MapName { get; set; } = "";

    /// <summary>One of <see cref="Constants.Matches"/>.</summary>
    public string MatchType { get; set; } = "";
}
