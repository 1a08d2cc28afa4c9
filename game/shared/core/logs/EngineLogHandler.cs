using Engine;

namespace Core.Logging;

/// <summary>Writes the bare messages to the console.</summary>
public class EngineLogHandler(MessageConsole? console = null) : ILogHandler
{
    readonly MessageConsole _console = console ?? new();

    public void Init() { }

    public void Uninit() { }

    public bool UseFiltering() => true;

    public void Log(string tag, int logLevel, string message)
    {
        // The error handler brings exceptions to the console itself.
        if (tag == nameof(ExceptionsLogger))
            return;
        if (logLevel < (int)LogLevel.Warning)
            _console.Info(message);
        else if (logLevel < (int)LogLevel.Error)
            _console.Warning(message);
        else
            _console.Error(message);
    }
}
