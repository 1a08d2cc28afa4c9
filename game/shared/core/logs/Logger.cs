/*
 * Static calls such as LogInfo or LogFormat all end in Log, which passes the record to LogManager
 * under the name of the category's class. Calls through ILogger take the same path, so both forms
 * give the same record. Nothing is filtered here; the quota and the levels are applied in
 * LogManager.
 */
namespace Core.Logging;

/// <summary>
/// A log category, declared as an empty class: <c>class LoggerMatch : Logger&lt;LoggerMatch&gt;;</c>. The class name is the tag.
/// </summary>
public abstract class Logger<T> : ILogger
    where T : Logger<T>, new()
{
    /// <summary>
    /// Each category has its own instance, because a generic class has separate statics for each T.
    /// </summary>
    protected static T Instance { get; } = new();

    public static int GetLogLevel() => LogManager.GetLogLevel<T>();

    public static void Log(int logLevel, string message) => Instance.InnerLog(logLevel, message);

    public static void Log(LogLevel level, string message) => Log((int)level, message);

    /// <summary>
    /// The text is formatted before any level is checked, so a dropped record costs as much here,
    /// and a malformed format string throws at the caller. Text from outside belongs in the values,
    /// since braces in the message are read as placeholders.
    /// </summary>
    public static void LogFormat(int logLevel, string message, params object?[] values) => Log(logLevel, string.Format(message, values));

    public static void LogFormat(LogLevel logLevel, string message, params object?[] values) => LogFormat((int)logLevel, message, values);

    public static void LogDebug(string message) => Log(LogLevel.Debug, message);

    public static void LogDebugFormat(string message, params object?[] values) => LogFormat(LogLevel.Debug, message, values);

    public static void LogInfo(string message) => Log(LogLevel.Info, message);

    public static void LogInfoFormat(string message, params object?[] values) => LogFormat(LogLevel.Info, message, values);

    public static void LogWarning(string message) => Log(LogLevel.Warning, message);

    public static void LogWarningFormat(string message, params object?[] values) => LogFormat(LogLevel.Warning, message, values);

    public static void LogError(string message) => Log(LogLevel.Error, message);

    public static void LogErrorFormat(string message, params object?[] values) => LogFormat(LogLevel.Error, message, values);

    public static void LogException(string message) => Log(LogLevel.Exception, message);

    public static void LogExceptionFormat(string message, params object?[] values) => LogFormat(LogLevel.Exception, message, values);

    /// <summary>
    /// The interface members are explicit because static methods with the same signatures already
    /// take these names.
    /// </summary>
    void ILogger.LogInfo(string message) => LogInfo(message);

    void ILogger.LogWarning(string message) => LogWarning(message);

    void ILogger.LogDebug(string message) => LogDebug(message);

    void ILogger.LogError(string message) => LogError(message);

    void ILogger.LogException(string message) => LogException(message);

    void ILogger.Log(int level, string message) => Log(level, message);

    /// <summary>
    /// The runtime type gives LoggerMatch for a LoggerMatch instance, the same name by which
    /// GetLogLevel looks up the level.
    /// </summary>
    void InnerLog(int level, string message) => LogManager.Log(GetType().Name, level, message);
}

/// <summary>The log tag of the logging system itself.</summary>
public class LogLogger : Logger<LogLogger>;

/// <summary>Loading and saving of configuration files.</summary>
public class EngineLogger : Logger<EngineLogger>;

/// <summary>
/// EngineLogHandler skips this tag, while other handlers still receive its records.
/// </summary>
public class ExceptionsLogger : Logger<ExceptionsLogger>;
