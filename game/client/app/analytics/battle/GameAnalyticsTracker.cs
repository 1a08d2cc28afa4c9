namespace Client;

/// <summary>Watches one battle and reports on it. It changes nothing in the battle.</summary>
public abstract class GameAnalyticsTracker
{
    protected SubscribeAggregator SubscribeAggregator { get; } = new();

    [Inject]
    public IProcessAggregator ProcessAggregator { get; set; } = null!;

    public void Init() => CustomInit();

    public void Uninit()
    {
        SubscribeAggregator.Unsubscribe();
        ProcessAggregator.Uninit();
    }

    protected abstract void CustomInit();
}
