/*
 * Offers interchangeable ways to deal with an exception: let it handle itself, log it, report it,
 * dispatch it as an event or hand it to a listener. Each processor receives a callback that
 * signals the end of its work. All but EditorExceptionProcessor invoke it themselves as their last
 * step, so a caller can wait for it before going on.
 */
using Core.EventSystem;
using Core.Logging;
using Engine;
using Game.Utilities;

namespace Core.ErrorHandling;

/// <summary>An exception that knows how to handle itself.</summary>
public interface IGameException
{
    void Process();
    string GetDebugInfo();
    string GetReleaseInfo();
}

/// <summary>
/// Exceptions that do not implement IGameException are left untouched, yet the end is still
/// signalled.
/// </summary>
public class SelfExceptionProcessor : IExceptionProcessor
{
    public void ProcessException(Exception exception, EventHandler onProcessingFinished)
    {
        (exception as IGameException)?.Process();
        onProcessingFinished(this, EventArgs.Empty);
    }
}

public class LogExceptionProcessor(MessageConsole? console = null) : IExceptionProcessor
{
    /// <summary>
    /// Without a console from the caller, the processor creates its own.
    /// </summary>
    readonly MessageConsole _console = console ?? new();

    public void ProcessException(Exception exception, EventHandler onProcessingFinished)
    {
        Log(exception);
        onProcessingFinished(this, EventArgs.Empty);
    }

    /// <summary>To the console and the log files.</summary>
    public void Log(Exception exception)
    {
        // The text is built once, so the log file and the console show the same.
        var text = Utils.GetTextForException(exception);
        ExceptionsLogger.LogException(text);
        _console.Error(text);
    }
}

public interface ICrashReports
{
    void SendCrashReport(string error, string stacktrace);
}

public class SendToAnalyticsExceptionProcessor(ICrashReports analyticsManager) : IExceptionProcessor
{
    public void ProcessException(Exception exception, EventHandler onProcessingFinished)
    {
        // The type name and message form the short error; the full text from Utils goes in the
        // stack trace argument.
        analyticsManager.SendCrashReport($"{exception.GetType().FullName}. {exception.Message}", Utils.GetTextForException(exception));
        onProcessingFinished(this, EventArgs.Empty);
    }
}

public class CallbackExceptionProcessor : IExceptionProcessor
{
    readonly IGameEvent<GenericEventArg<Exception>> _onProcessCallback;

    public CallbackExceptionProcessor(IGameEvent<GenericEventArg<Exception>> onProcessCallback)
    {
        // A missing event fails here, at construction, rather than while an exception is being
        // processed.
        ArgumentNullException.ThrowIfNull(onProcessCallback);
        _onProcessCallback = onProcessCallback;
    }

    public void ProcessException(Exception exception, EventHandler onProcessingFinished)
    {
        _onProcessCallback.Dispatch(this, new(exception));
        // Follows as soon as Dispatch returns, so listeners have no say in when processing ends.
        onProcessingFinished(this, EventArgs.Empty);
    }
}

/// <summary>Leaves it to a listener to say when the exception is dealt with.</summary>
public class EditorExceptionProcessor : IExceptionProcessor
{
    public IGameEvent<GenericPairEventArgs<Exception, EventHandler>> OnException { get; } = new GameEvent<GenericPairEventArgs<Exception, EventHandler>>();

    /// <summary>
    /// The callback travels with the exception, and processing counts as finished only once a
    /// listener invokes it.
    /// </summary>
    public void ProcessException(Exception exception, EventHandler onProcessingFinished) =>
        OnException.Dispatch(this, new(exception, onProcessingFinished));
}
