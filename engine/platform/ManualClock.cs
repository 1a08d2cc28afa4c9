namespace Engine;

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
