/*
 * Passes an exception to the listeners of an event supplied by the creator, and reports the
 * processing as finished once the dispatch returns.
 */
namespace Core.ErrorHandling;

public class CallbackExceptionProcessor : IExceptionProcessor
{
    readonly IGameEvent<GenericEventArg<Exception>> _onProcessCallback;

    public CallbackExceptionProcessor(IGameEvent<GenericEventArg<Exception>> onProcessCallback)
    {
        ArgumentNullException.ThrowIfNull(onProcessCallback);
        _onProcessCallback = onProcessCallback;
    }

    public void ProcessException(Exception exception, EventHandler onProcessingFinished)
    {
        _onProcessCallback.Dispatch(this, new(exception));
        // Called here because listeners receive only the exception, unlike those of
        // EditorExceptionProcessor, which get this callback and must call it themselves.
        onProcessingFinished(this, EventArgs.Empty);
    }
}
