namespace Core.Logging;

/// <summary>Writes the bare messages to the console.</summary>
public class EngineLogHandler(MessageConsole? console = null) : ILogHandler
{
    readonly MessageConsole _console = console ?? new();

    /// <summary>The console's kind for exactly this level; any level without one is plain information.</summary>
    public static MessageKind LevelToType(int level) =>
        (LogLevel)level switch
        {
            LogLevel.Warning => MessageKind.Warning,
            LogLevel.Error => MessageKind.Error,
            LogLevel.Exception => MessageKind.Exception,
            _ => MessageKind.Info,
        };

    /// <summary>The level of a console message. Plain information counts as debug output.</summary>
    public static int TypeToLevel(MessageKind kind) =>
        (int)(
            kind switch
            {
                MessageKind.Info => LogLevel.Debug,
                MessageKind.Warning => LogLevel.Warning,
                MessageKind.Error => LogLevel.Error,
                MessageKind.Exception => LogLevel.Exception,
                _ => LogLevel.Undefined,
            }
        );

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
