namespace Engine;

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
