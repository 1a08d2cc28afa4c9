namespace App;

/// <summary>Timestamps of the application's start, for measuring the time to the lobby.</summary>
public class Global
{
    public DateTime TimeApplicationStarted { get; set; }

    /// <summary>How long the player looked at the data protection consent.</summary>
    public CustomEvent<TimeSpan> TimeWatchedGDPR { get; } = new();

    /// <summary>When the lobby was first entered.</summary>
    public CustomEvent<DateTime> TimeEnterLobby { get; } = new();

    public GameEvent<GameEventArgs> EnterLobbyNotFirst { get; } = new();
}
