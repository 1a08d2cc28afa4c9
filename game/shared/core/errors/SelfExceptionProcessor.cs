/*
 * Lets an exception that implements IGameException handle itself through its own Process method;
 * others pass untouched, and the callback follows in both cases.
 */
namespace Core.ErrorHandling;

/// <summary>An exception that knows how to handle itself.</summary>
public interface IGameException
{
    void Process();
    string GetDebugInfo();
    string GetReleaseInfo();
}

public class SelfExceptionProcessor : IExceptionProcessor
{
    public void ProcessException(Exception exception, EventHandler onProcessingFinished)
    {
        (exception as IGameException)?.Process();
        onProcessingFinished(this, EventArgs.Empty);
    }
}
