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

/// <summary>The machine's own clock.</summary>
public sealed class MachineClock : Clock
{
    readonly long _start = System.Diagnostics.Stopwatch.GetTimestamp();

    /// <inheritdoc/>
    public override double Now => System.Diagnostics.Stopwatch.GetElapsedTime(_start).TotalSeconds;

    /// <inheritdoc/>
    public override DateTime Utc => DateTime.UtcNow;

    /// <inheritdoc/>
    public override void WaitUntil(double time)
    {
        for (var left = time - Now; left > 0; left = time - Now)
            Thread.Sleep(TimeSpan.FromMilliseconds(Math.Ceiling(left * 1000)));
    }
}

/// <summary>A clock that stands still until somebody advances it.</summary>
public sealed class ManualClock : Clock
{
    readonly DateTime _start;
    double _now;

    /// <summary>A clock at 0 seconds, on the first of January 2030 unless told otherwise.</summary>
    public ManualClock(DateTime? utc = null) => _start = utc ?? new DateTime(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <inheritdoc/>
    public override double Now => _now;

    /// <inheritdoc/>
    public override DateTime Utc => _start.AddSeconds(_now);

    /// <summary>Nothing to wait for: the clock is moved there.</summary>
    public override void WaitUntil(double time) => _now = Math.Max(_now, time);

    /// <summary>Moves the clock on. Refuses to turn it back.</summary>
    public void Advance(double seconds)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(seconds);
        _now += seconds;
    }
}
