namespace Client;

/// <summary>Tells the makers of the game what players do, and what goes wrong.</summary>
public interface IAnalyticsManager : ICrashReports
{
    /// <summary>Returns a shared dictionary, emptied. Fill it and send it at once, since every caller gets the same one.</summary>
    Dictionary<string, object?> GetDataContainer { get; }

    /// <param name="resolvers">By provider type, what handles the event in place of that provider.</param>
    void SendEvent(string eventKey, Dictionary<string, object?> data, Dictionary<Type, IAnalyticsEventResolver>? resolvers = null);
}

public interface IAnalyticsEventResolver
{
    void Resolve(string eventKey, Dictionary<string, object?> data);
}
