/*
 * Holds recent log text in memory for GetFullLog, dropping the oldest records when a new one
 * exceeds the limit.
 */
using System.Text;

namespace Core.Logging;

public class SizedLogRecord(DateTime time, string tag, int level, string message, int size) : LogRecord(time, tag, level, message)
{
    public int Size { get; } = size;
}

/// <summary>Keeps the latest records, up to a megabyte of text.</summary>
public class MemoryLogHandler : ILogHandler
{
    public const int MaxSize = 1048576;
    const int CharSize = sizeof(char);

    public int CurrentSize { get; private set; }

    /// <summary>The retained records, oldest first.</summary>
    public LinkedList<SizedLogRecord> LogRecords { get; } = new();

    public void Init() { }

    public void Uninit() { }

    public bool UseFiltering() => false;

    public void Log(string tag, int logLevel, string message)
    {
        // Two bytes for each character of the message; tag and time are not counted.
        var size = message.Length * CharSize;
        LogRecords.AddLast(new SizedLogRecord(DateTime.Now, tag, logLevel, message, size));
        CurrentSize += size;
        // A message above 524,288 characters exceeds the limit alone, so it removes all records,
        // itself included, and the size returns to 0.
        while (CurrentSize > MaxSize && LogRecords.First is { } oldest)
        {
            CurrentSize -= oldest.Value.Size;
            LogRecords.RemoveFirst();
        }
    }

    public byte[] GetFullLog() => Encoding.UTF8.GetBytes(string.Concat(LogRecords.Select(record => $"{record}\n")));
}
