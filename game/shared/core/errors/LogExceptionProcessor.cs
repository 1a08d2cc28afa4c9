using Game.Utilities;

namespace Core.ErrorHandling;

public class LogExceptionProcessor(MessageConsole? console = null) : IExceptionProcessor
{
    readonly MessageConsole _console = console ?? new();

    public void ProcessException(Exception exception, EventHandler onProcessingFinished)
    {
        Log(exception);
        onProcessingFinished(this, EventArgs.Empty);
    }

    /// <summary>Writes an exception to the console and the log files, unless its source has used up its quota.</summary>
    public void Log(Exception exception)
    {
        var text = Utils.GetTextForException(exception);
        if (LogQuota.Current?.Admits((int)LogLevel.Exception, ref text) == false)
            return;
        using var alreadyCounted = LogQuota.Enter(null);
        ExceptionsLogger.LogException(text);
        _console.Error(text);
    }
}
