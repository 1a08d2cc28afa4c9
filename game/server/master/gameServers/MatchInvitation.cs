namespace MasterServer;

/// <summary>Says that a player was sent into a match. Times are game time in seconds.</summary>
public sealed class MatchInvitation(int teamNumber, double time)
{
    /// <summary>
    /// A player who queues again within this time goes back into the match. Later he gets a new one, so that nobody is tied to a game
    /// server that he can't reach. After an invitation into another match, the reward of this one is due for the same time, because a lost
    /// link can delay the report.
    /// </summary>
    const double LifeSeconds = 90;

    readonly double _time = time;
    double _timeOfNext = double.PositiveInfinity;

    public int TeamNumber { get; } = teamNumber;

    /// <summary>The game server has asked for the player's rating, as it does whenever a player is announced to it.</summary>
    public bool IsAnnounced { get; set; }

    /// <summary>When the player was last sent back.</summary>
    public double ReturnTime { get; set; } = double.NegativeInfinity;

    /// <summary>The player is sent into another match.</summary>
    public void Replace(double now) => _timeOfNext = Math.Min(_timeOfNext, now);

    public bool LeadsBack(double now) => double.IsInfinity(_timeOfNext) && now - _time <= LifeSeconds;

    public bool IsRewardDue(double now) => now - _timeOfNext <= LifeSeconds;
}
