using Core.EventSystem;

namespace App;

/// <summary>Moments of an application's start, from which the way into the lobby is measured.</summary>
public class Global
{
    public DateTime TimeApplicationStarted { get; set; }

    /// <summary>How long the player looked at the data protection consent.</summary>
    public CustomEvent<TimeSpan> TimeWatchedGDPR { get; } = new();

    /// <summary>The first time.</summary>
    public CustomEvent<DateTime> TimeEnterLobby { get; } = new();

    public GameEvent<GameEventArgs> EnterLobbyNotFirst { get; } = new();
}
