using System.Diagnostics;

namespace Engine;

/// <summary>The machine's own clock. While a debugger is attached, it leaves out the time that the program stands still at a breakpoint.</summary>
public sealed class MachineClock : Clock
{
    /// <summary>With a debugger attached, what exceeds half a second between two readings counts as a stop at a breakpoint.</summary>
    static readonly long _longestGap = Stopwatch.Frequency / 2;

    // Several threads read one clock.
    readonly Lock _gate = new();
    long _start = Stopwatch.GetTimestamp();
    long _lastReading = Stopwatch.GetTimestamp();

    /// <inheritdoc/>
    public override double Now
    {
        get
        {
            lock (_gate)
            {
                var reading = Stopwatch.GetTimestamp();
                if (Debugger.IsAttached)
                    _start += Math.Max(0, reading - _lastReading - _longestGap);
                _lastReading = reading;
                return Stopwatch.GetElapsedTime(_start, reading).TotalSeconds;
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
