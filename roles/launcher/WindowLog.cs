using Engine;

namespace Launcher;

/// <summary>The file that takes what the window's process prints.</summary>
sealed class WindowLog
{
    /// <summary>Not a lock of the log itself, which others may read at any moment.</summary>
    readonly FileStream? _claim;

    public WindowLog(string userFolder)
    {
        Path = System.IO.Path.Combine(userFolder, "client.log");
        try
        {
            // Another window of the same player may still write the first one.
            for (var number = 2; (_claim = FileLock.TryTake($"{Path}.lock")) is null; number++)
                Path = System.IO.Path.Combine(userFolder, $"client.{number}.log");
            // Without a buffer, so that no line stays behind on a full disk. Left open: the client's last lines arrive on other threads.
            var file = new FileStream(Path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
            Writer = TextWriter.Synchronized(new TolerantWriter(new StreamWriter(file) { AutoFlush = true }));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The window has no log. {exception.Message}");
        }
    }

    public string Path { get; }
    public TextWriter Writer { get; } = TextWriter.Null;
}
