/*
 * Records the sent events in order in Events, where a step or test can read them back, and passes
 * crash reports to the log.
 */
namespace Game.DevTools;

/// <summary>Keeps the events that would be sent.</summary>
public sealed class StagedAnalytics : IAnalyticsManager
{
    public List<(string Key, Dictionary<string, object?> Data)> Events { get; } = [];

    /// <summary>
    /// Each read gives a new empty dictionary, so callers do not share one.
    /// </summary>
    public Dictionary<string, object?> GetDataContainer => [];

    public void SendEvent(string eventKey, Dictionary<string, object?> data, Dictionary<Type, IAnalyticsEventResolver>? resolvers) =>
        Events.Add((eventKey, data));

    public void SendCrashReport(string error, string stacktrace) => LoggerApplication.LogError($"{error}\n{stacktrace}");
}
