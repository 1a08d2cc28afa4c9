using Core.Logging;

namespace Tests;

/// <summary>Collects log messages until it is disposed. The log is shared by all tests, so this takes only what its own thread logs.</summary>
sealed class OwnLog : ILogHandler, IDisposable
{
    readonly int _thread = Environment.CurrentManagedThreadId;
    readonly Func<string, LogLevel, bool> _takes;

    /// <param name="takes">Chooses records by their tag and level.</param>
    public OwnLog(Func<string, LogLevel, bool> takes)
    {
        _takes = takes;
        LogManager.Instance.RegisterLogHandler(this);
    }

    public List<string> Messages { get; } = [];

    public void Init() { }

    public void Uninit() { }

    public bool UseFiltering() => false;

    public void Log(string tag, int logLevel, string message)
    {
        if (Environment.CurrentManagedThreadId == _thread && _takes(tag, (LogLevel)logLevel))
            Messages.Add(message);
    }

    public void Dispose() => LogManager.Instance.UnregisterLogHandler(this);
}
