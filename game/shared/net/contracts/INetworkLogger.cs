/*
 * Takes log entries as finished text, so exceptions arrive already formatted.
 */
namespace App.Network;

public interface INetworkLogger
{
    void LogInfo(string text);
    void LogError(string text);
    void LogException(string text);
}
