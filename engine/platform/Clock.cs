namespace Engine;

/// <summary>The one source of time of a world, its transports and its deadlines. It is handed in, so that a test can move it by hand.</summary>
public abstract class Clock
{
    /// <summary>Seconds since the clock was made. Never goes back, and runs on while nothing is stepped.</summary>
    public abstract double Now { get; }

    /// <summary>The date and time in UTC.</summary>
    public abstract DateTime Utc { get; }

    /// <summary>Returns once <see cref="Now"/> has reached a time.</summary>
    public abstract void WaitUntil(double time);

    /// <summary>The date and time where the player is.</summary>
    public DateTime Local => TimeZoneInfo.ConvertTimeFromUtc(Utc, TimeZoneInfo.Local);
}
