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
        var text = LogRecord.Sanitize(Describe(exception));
        if (LogQuota.Current?.Admits((int)LogLevel.Exception, ref text) == false)
            return;
        using var alreadyCounted = LogQuota.Enter(null);
        ExceptionsLogger.LogException(text);
        _console.Error(text);
    }

    /// <summary>Begins with what went wrong, because a search for errors shows only the first line of each.</summary>
    static string Describe(Exception exception)
    {
        if (exception is SetupException)
            return exception.Message;
        var reason = "";
        for (var part = exception; part is not null; part = part.InnerException)
            reason += $"{part.Message} ";
        return $"{reason.Trim()}\n{Utils.GetTextForException(exception)}";
    }
}
