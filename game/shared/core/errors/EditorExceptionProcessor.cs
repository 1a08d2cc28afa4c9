using Core.EventSystem;

namespace Core.ErrorHandling;

/// <summary>Leaves it to a listener to say when the exception is dealt with.</summary>
public class EditorExceptionProcessor : IExceptionProcessor
{
    public IGameEvent<GenericPairEventArgs<Exception, EventHandler>> OnException { get; } =
        new GameEvent<GenericPairEventArgs<Exception, EventHandler>>();

    public void ProcessException(Exception exception, EventHandler onProcessingFinished) =>
        OnException.Dispatch(this, new(exception, onProcessingFinished));
}
