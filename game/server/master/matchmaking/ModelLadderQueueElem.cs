namespace MasterServer;

/// <summary>A player who waits for a match.</summary>
public sealed class ModelLadderQueueElem(
    INetPeer peer,
    string setting,
    int accId,
    int rating,
    IReadOnlyList<Regions>? preferredRegions,
    double addQueueTime
)
{
    public INetPeer Peer { get; } = peer;

    /// <summary>The name of a <see cref="TypePlayers"/> value.</summary>
    public string Setting { get; } = setting;
    public int AccId { get; } = accId;

    /// <summary>As it was when the player joined.</summary>
    public int Rating { get; } = rating;

    /// <summary>Never empty. Only the first is used for matchmaking.</summary>
    public IReadOnlyList<Regions> PreferredRegions { get; } =
        preferredRegions is { Count: > 0 } ? preferredRegions : [Regions.WesternEurope];

    /// <summary>Game time in seconds.</summary>
    public double AddQueueTime { get; } = addQueueTime;
}
