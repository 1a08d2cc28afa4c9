using Engine;

namespace NotEngineApplication.Network.UDP;

/// <summary>The millisecond clock of a transport.</summary>
public sealed class NetworkTimer(Clock clock)
{
    // So that a stamp of 0 always lies longer ago than any interval.
    const long Start = 1_000_000_000;

    public long TickCount => Start + (long)(clock.Now * 1000);
}
