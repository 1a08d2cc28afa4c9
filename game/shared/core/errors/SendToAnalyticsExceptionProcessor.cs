/*
 * Sends a crash report for each exception it is given, with the type and message as the error and
 * the longer text as the stack trace, then calls back.
 */
using Game.Utilities;

namespace Core.ErrorHandling;

public interface ICrashReports
{
    void SendCrashReport(string error, string stacktrace);
}

public class SendToAnalyticsExceptionProcessor(ICrashReports analyticsManager) : IExceptionProcessor
{
    public void ProcessException(Exception exception, EventHandler onProcessingFinished)
    {
        analyticsManager.SendCrashReport($"{exception.GetType().FullName}. {exception.Message}", Utils.GetTextForException(exception));
        onProcessingFinished(this, EventArgs.Empty);
    }
}
