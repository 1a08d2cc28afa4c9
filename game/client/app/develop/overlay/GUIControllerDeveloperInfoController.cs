/*
 * Runs three endless coroutines that sample frame rate, ping and traffic at their own intervals
 * and write the results to the view model. The owner of the overlay supplies the network client
 * and the connection state through the two setters. The list of preferred regions is renewed by an
 * event of the region manager, and a click on the disconnect button is passed on through
 * OnDisconnectClick.
 */
using NotEngineApplication.Network.UDP;

namespace Client;

/// <summary>Samples the frame rate, the match's ping and the device's network traffic for the developer overlay.</summary>
public class GUIControllerDeveloperInfoController : GuiControllerShooterBase<GUIModelDeveloperInfo>
{
    const double FpsPeriod = 0.5;
    const double PingPeriod = 0.75;
    const double TrafficPeriod = 4;

    [Inject]
    readonly ManagerClientSelectRegions _regions = null!;

    IUDPClient? _client;

    public GameEvent<GameEventArgs> OnDisconnectClick { get; } = new();

    public void SetConnected(bool isConnected) => ViewModel.IsConnected.Value = isConnected;

    public void SetNetworkClient(IUDPClient? client) => _client = client;

    protected override void CustomInit()
    {
        // Counters registered in the container take precedence over a new set.
        var counters = Container.TryResolve<NetworkCounters>() ?? new();
        ProcessAggregator.RegisterIEnumerateProcessor(SampleFps());
        ProcessAggregator.RegisterIEnumerateProcessor(SamplePing());
        // The reading taken now is the baseline for the first sample.
        ProcessAggregator.RegisterIEnumerateProcessor(SampleTraffic(counters, counters.Read() ?? default));
        SubscribeAggregator.ListenEvent(
            _regions.OnUpdateRegions,
            (_, _) => ViewModel.Regions.Value = string.Join(", ", _regions.PreferredRegions)
        );
        SubscribeAggregator.Redispatch(ViewModel.OnDisconnectionClick, OnDisconnectClick);
    }

    /// <summary>
    /// Spreads the bytes of one period over its 4 seconds and rounds to one decimal: 409600 bytes
    /// are 400 kilobytes, so the rate is 100.
    /// </summary>
    static float ToKilobytesPerSecond(long bytes) => (float)Math.Round(Math.Abs(bytes / 1024.0 / TrafficPeriod), 1);

    IEnumerator SampleFps()
    {
        var frames = 0;
        var seconds = 0.0;
        while (true)
        {
            frames++;
            seconds += ProcessAggregator.DeltaTime;
            if (seconds > FpsPeriod)
            {
                // Divides by the time that really passed, since a frame seldom ends exactly on the
                // period: 31 frames in 0.51 seconds give 61.
                ViewModel.Fps = (float)Math.Round(frames / seconds);
                frames = 0;
                seconds -= FpsPeriod;
            }
            yield return null;
        }
    }

    IEnumerator SamplePing()
    {
        var pause = new CoroutineSystemWaitForSeconds(PingPeriod);
        while (true)
        {
            // The connection state and the client are set separately, so both are checked before
            // asking for a ping.
            if (ViewModel.IsConnected.Value && _client is not null)
                ViewModel.Ping = _client.GetPing();
            yield return pause;
        }
    }

    IEnumerator SampleTraffic(NetworkCounters counters, (long Received, long Sent) previous)
    {
        var pause = new CoroutineSystemWaitForSeconds(TrafficPeriod);
        while (true)
        {
            // Without a network there is no reading, and the last rates stay on display.
            if (counters.Read() is { } current)
            {
                ViewModel.ReceivedKbs.Value = ToKilobytesPerSecond(current.Received - previous.Received);
                ViewModel.SentKbs.Value = ToKilobytesPerSecond(current.Sent - previous.Sent);
                previous = current;
            }
            yield return pause;
        }
    }
}
