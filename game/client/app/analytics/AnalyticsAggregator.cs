namespace Client;

/// <summary>The adapter to one analytics service. It must not keep an event's data after the call.</summary>
public interface IAnalyticsProvider
{
    void SendEvent(string eventKey, Dictionary<string, object?> data);
    void SendCrash(string error, string stackTrace);
}

/// <summary>Hands every event and crash report to all providers, in their order.</summary>
public class AnalyticsAggregator(IEnumerable<IAnalyticsProvider> providers) : IAnalyticsManager
{
    readonly OrderedDictionary<Type, IAnalyticsProvider> _providers = new(
        providers.Select(provider => KeyValuePair.Create(provider.GetType(), provider))
    );
    readonly Dictionary<string, object?> _data = [];

    public Dictionary<string, object?> GetDataContainer
    {
        get
        {
            _data.Clear();
            return _data;
        }
    }

    public void SendEvent(string eventKey, Dictionary<string, object?> data, Dictionary<Type, IAnalyticsEventResolver>? resolvers = null)
    {
        foreach (var (type, provider) in _providers)
        {
            if (resolvers?.GetValueOrDefault(type) is { } resolver)
                resolver.Resolve(eventKey, data);
            else
                provider.SendEvent(eventKey, data);
        }
    }

    public void SendCrashReport(string error, string stacktrace)
    {
        foreach (var provider in _providers.Values)
            provider.SendCrash(error, stacktrace);
    }
}
