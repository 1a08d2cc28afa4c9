namespace Core.Logging;

/// <summary>Writes the bare messages to the console.</summary>
public class EngineLogHandler : ILogHandler
{
    public void Init() { }

    public void Uninit() { }

    public bool UseFiltering() => true;

    /// <summary>
    /// Levels below Warning go to standard output, Warning and above to standard error; the tag is
    /// left out.
    /// </summary>
    public void Log(string tag, int logLevel, string message) =>
        (logLevel < (int)LogLevel.Warning ? Console.Out : Console.Error).WriteLine(message);
}
