namespace Client;

/// <summary>An event that keeps its own data between sendings. It never reaches the engine's provider.</summary>
public abstract class AnalyticsEvent(IAnalyticsManager analytics)
{
    readonly Dictionary<Type, IAnalyticsEventResolver> _eventResolvers = new()
    {
        [typeof(EngineAnalyticsProvider)] = new NotSendAnalyticsResolver(),
    };

    public abstract string EventKey { get; }

    protected Dictionary<string, object?> DataContainer { get; } = [];

    public virtual void Send() => analytics.SendEvent(EventKey, DataContainer, _eventResolvers);
}
