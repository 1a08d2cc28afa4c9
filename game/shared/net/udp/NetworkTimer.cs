namespace NotEngineApplication.Network.UDP;

/// <summary>The millisecond clock of a transport.</summary>
public sealed class NetworkTimer(Clock clock)
{
    // The clock starts high, so that a time stamp of 0 is further back than any interval.
    const long Start = 1_000_000_000;

    public long TickCount => Start + (long)(clock.Now * 1000);
}
