/*
 * Lets a tool list past records and follow new ones, since LogRecords keeps them in order of
 * arrival and the event reports each as it comes.
 */
namespace Core.Logging;

public interface ILogRecordsProvider
{
    List<LogRecord> LogRecords { get; }
}

/// <summary>Keeps every log record and notifies listeners.</summary>
public sealed class EditorLogHandler : ILogHandler, ILogRecordsProvider
{
    EditorLogHandler() { }

    public event Action<LogRecord>? OnLogReceived;

    public static EditorLogHandler Instance { get; } = new();

    public List<LogRecord> LogRecords { get; } = [];

    public void Init() { }

    public void Uninit() { }

    public bool UseFiltering() => false;

    public void Log(string tag, int logLevel, string message)
    {
        var record = new LogRecord(DateTime.Now, tag, logLevel, message);
        LogRecords.Add(record);
        // Runs on the logging thread, after the record is in the list, so a listener finds it
        // there.
        OnLogReceived?.Invoke(record);
    }
}
