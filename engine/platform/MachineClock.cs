using System.Diagnostics;

namespace Engine;

/// <summary>The machine's own clock. While a debugger is attached, it leaves out the time that the program stands still at a breakpoint.</summary>
public sealed class MachineClock : Clock
{
    static readonly TimeSpan _longestStep = TimeSpan.FromSeconds(0.5);

    // Several threads read one clock.
    readonly Lock _gate = new();
    long _lastReading = Stopwatch.GetTimestamp();
    TimeSpan _now;

    /// <inheritdoc/>
    public override double Now
    {
        get
        {
            lock (_gate)
            {
                var reading = Stopwatch.GetTimestamp();
                var step = Stopwatch.GetElapsedTime(_lastReading, reading);
                _lastReading = reading;
                _now += Debugger.IsAttached && step > _longestStep ? _longestStep : step;
                return _now.TotalSeconds;
            }
        }
    }

    /// <inheritdoc/>
    public override DateTime Utc => DateTime.UtcNow;

    /// <inheritdoc/>
    public override void WaitUntil(double time)
    {
        for (var left = time - Now; left > 0; left = time - Now)
            Thread.Sleep(TimeSpan.FromMilliseconds(Math.Ceiling(left * 1000)));
    }
}
