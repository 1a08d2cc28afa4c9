/*
 * Log is the single way in for records: it sanitizes the message, asks the thread's quota, and
 * then calls the handlers in order of registration under one lock. Handlers that use filtering are
 * skipped when the record is below its tag's level. Registering calls Init and unregistering calls
 * Uninit, so a handler is open for as long as it is in the array.
 */
namespace Core.Logging;

public class LogHandlerNotFoundException(Type type, Exception? innerException = null)
    : Exception($"Log handler for type {type.Name} not registered in LogManager!", innerException);

/// <summary>Hands the records of the whole process to every registered handler.</summary>
public sealed class LogManager
{
    // Worker threads log too; handlers get one record at a time.
    readonly Lock _lock = new();
    /// <summary>
    /// Replaced as a whole and never changed in place, so a loop in Log or a lookup in GetHandler,
    /// which takes no lock, keeps a consistent array.
    /// </summary>
    ILogHandler[] _logHandlers = [];
    ILogLevelsHolder? _logLevelsHolder;

    LogManager() { }

    public static LogManager Instance { get; } = new();

    public void RegisterLogHandler(ILogHandler handler)
    {
        lock (_lock)
        {
            if (_logHandlers.Contains(handler))
                return;
            // Before the handler is added: if Init throws, it stays out, and records written
            // during Init do not reach it.
            handler.Init();
            _logHandlers = [.. _logHandlers, handler];
            LogLogger.LogDebugFormat("{0} registered in LogManager", handler.GetType().Name);
        }
    }

    public void UnregisterLogHandler(ILogHandler handler)
    {
        lock (_lock)
        {
            if (!_logHandlers.Contains(handler))
                return;
            handler.Uninit();
            _logHandlers = [.. _logHandlers.Where(other => other != handler)];
            LogLogger.LogDebugFormat("{0} unregistered from LogManager", handler.GetType().Name);
        }
    }

    public void UnregisterAll()
    {
        lock (_lock)
        {
            while (_logHandlers is [var first, .. var others])
            {
                first.Uninit();
                _logHandlers = others;
            }
            LogLogger.LogDebug("All LogHandlers registered from LogManager");
        }
    }

    public T GetHandler<T>()
        where T : ILogHandler => _logHandlers.OfType<T>().FirstOrDefault() ?? throw new LogHandlerNotFoundException(typeof(T));

    public void SetLogLevelsHolder(ILogLevelsHolder? holder) => _logLevelsHolder = holder;

    /// <summary>
    /// Without a holder the level is 0, which lets through all the named levels.
    /// </summary>
    public static int GetLogLevel(string tag) => Instance._logLevelsHolder?.GetLogLevel(tag) ?? 0;

    public static int GetLogLevel<T>() => GetLogLevel(typeof(T).Name);

    public static void Log(string tag, int logLevel, string message)
    {
        // Comes before the quota, which shortens and measures the text as it will be written.
        message = LogRecord.Sanitize(message);
        if (LogQuota.Current?.Admits(logLevel, ref message) == false)
            return;
        lock (Instance._lock)
        {
            foreach (var handler in Instance._logHandlers)
                if (!handler.UseFiltering() || logLevel >= GetLogLevel(tag))
                    handler.Log(tag, logLevel, message);
        }
    }
}
