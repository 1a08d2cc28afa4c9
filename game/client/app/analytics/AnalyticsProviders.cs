using Core.Logging;
using Newtonsoft.Json;

namespace Client;

public class LoggerAnalytics : Logger<LoggerAnalytics>;

/// <summary>The game uses no outside analytics service: reports go to the log, and nothing leaves the machine.</summary>
public class AppAnalyticsProvider : IAnalyticsProvider
{
    public void SendEvent(string eventKey, Dictionary<string, object?> data) =>
        LoggerAnalytics.LogDebug($"{eventKey} {JsonConvert.SerializeObject(data)}");

    public void SendCrash(string error, string stackTrace) => LoggerAnalytics.LogDebug($"crash {error}\n{stackTrace}");
}

/// <summary>The engine has no analytics of its own.</summary>
public class EngineAnalyticsProvider : IAnalyticsProvider
{
    public void SendEvent(string eventKey, Dictionary<string, object?> data) { }

    public void SendCrash(string error, string stackTrace) { }
}

/// <summary>Keeps an event away from one provider.</summary>
public class NotSendAnalyticsResolver : IAnalyticsEventResolver
{
    public void Resolve(string eventKey, Dictionary<string, object?> data) { }
}

/// <summary>Reports the application's start, which comes before any service exists.</summary>
public class AnalyticsInitializer : Component, IAppAnalytics
{
    public void SendEvent(string eventKey) => new AppAnalyticsProvider().SendEvent(eventKey, []);
}
