namespace Client;

/// <summary>Tells the makers of the game what players do, and what goes wrong.</summary>
public interface IAnalyticsManager
{
    void SendCrashReport(string error, string stacktrace);
}
