using Engine;

namespace Launcher;

/// <summary>The file in the user folder that takes what the window's process prints.</summary>
sealed class WindowLog
{
    public WindowLog(string userFolder)
    {
        try
        {
            Path = FindPath(userFolder);
            // Left open: the client's last lines arrive on other threads. Without a buffer, so that no line stays behind on a full disk.
            var file = new FileStream(Path, FileMode.Open, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
            Writer = TextWriter.Synchronized(new TolerantWriter(new StreamWriter(file) { AutoFlush = true }));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The window has no log. {exception.Message}");
        }
    }

    public string Path { get; } = "";
    public TextWriter Writer { get; } = TextWriter.Null;

    /// <summary>Empties the first log that no other window of this user writes.</summary>
    static string FindPath(string userFolder)
    {
        var path = System.IO.Path.Combine(userFolder, "client.log");
        for (var number = 2; !TryEmpty(path); number++)
            path = System.IO.Path.Combine(userFolder, $"client.{number}.log");
        return path;
    }

    /// <summary>Fails if another program has it open.</summary>
    static bool TryEmpty(string path)
    {
        try
        {
            new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None).Dispose();
            return true;
        }
        catch (IOException) when (File.Exists(path))
        {
            return false;
        }
    }
}
