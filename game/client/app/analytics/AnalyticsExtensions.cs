namespace Client;

public static class AnalyticsExtensions
{
    /// <summary>Sends an event with these fields, in this order.</summary>
    public static void Send(this IAnalyticsManager analytics, string eventKey, params ReadOnlySpan<(string Key, object? Value)> fields)
    {
        var data = analytics.GetDataContainer;
        foreach (var (key, value) in fields)
            data[key] = value;
        analytics.SendEvent(eventKey, data);
    }
}
