namespace Client;

/// <summary>
/// Keeps the master's time right. It is known as its distance from this machine's clock, and either clock may be corrected while the game
/// runs. So it is measured once a minute, and at once after a correction of this machine's clock.
/// </summary>
public class LogicControllerServerTime(Container container, INetSessionClient sessionClient, World world) : LogicControllerBase
{
    const double PauseSeconds = 60;
    const double MaxCorrectionSeconds = 2;

    /// <summary>Stays the same until this machine's clock is corrected or the machine sleeps.</summary>
    double ClockOffset => (world.Clock.Utc - DateTime.UnixEpoch).TotalSeconds - world.Clock.Now;

    protected override void CustomInit()
    {
        // The session's recovery may ask for the time itself, and only one request can wait for the answer.
        SubscribeAggregator.ListenEvent(sessionClient.OnDisconnect, (_, _) => ProcessAggregator!.Uninit());
        SubscribeAggregator.ListenEvent(sessionClient.OnSessionRecovery, (_, _) => Start());
        if (sessionClient.IsConnected)
            Start();
    }

    void Start() => ProcessAggregator!.RegisterIEnumerateProcessor(Measure());

    IEnumerator Measure()
    {
        while (true)
        {
            var offset = ClockOffset;
            var request = container.Make<DoGetServerTime>();
            yield return request.Run();
            if (request.EventArgsComplete?.Exception is { } failure)
                LoggerApplication.LogWarning(failure.Message);
            for (var end = world.RealTime + PauseSeconds; world.RealTime < end && Math.Abs(ClockOffset - offset) < MaxCorrectionSeconds; )
                yield return null;
        }
    }
}
