/*
 * Makes both trackers through the container and starts each as it is registered, until Dispose
 * stops them and empties the list.
 */
namespace Client;

/// <summary>Owns the analytics trackers of one battle.</summary>
public class ManagerClientGameAnalytics(Container container) : IInitializable, IDisposable
{
    readonly List<GameAnalyticsTracker> _trackers = [];

    public void Initialize()
    {
        RegisterTracker(container.Make<EndBattleAnalyticsTracker>());
        RegisterTracker(container.Make<EnterBattleAnalyticsTracker>());
    }

    public void RegisterTracker(GameAnalyticsTracker tracker)
    {
        // Listed before it starts, so that Dispose also reaches a tracker whose Init has thrown.
        _trackers.Add(tracker);
        tracker.Init();
    }

    public void Dispose()
    {
        _trackers.ForEach(tracker => tracker.Uninit());
        _trackers.Clear();
    }
}
