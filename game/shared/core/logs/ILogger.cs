/*
 * Lets code hold a log category as an object instead of calling its static methods.
 */
namespace Core.Logging;

public interface ILogger
{
    void LogInfo(string message);
    void LogWarning(string message);
    void LogDebug(string message);
    void LogError(string message);
    void LogException(string message);
    void Log(int level, string message);
}
