/*
 * Applies one lowest level to all tags alike.
 */
namespace Core.Logging;

public class LogsLevelHolder(LogLevel level) : ILogLevelsHolder
{
    public int GetLogLevel(string tag) => (int)level;
}
