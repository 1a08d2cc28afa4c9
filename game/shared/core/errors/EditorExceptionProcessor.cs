namespace Core.ErrorHandling;

/// <summary>An exception processor that waits until a listener marks the exception as handled.</summary>
public class EditorExceptionProcessor : IExceptionProcessor
{
    public static EditorExceptionProcessor Instance { get; } = new();

    public IGameEvent<GenericPairEventArgs<Exception, EventHandler>> OnException { get; } =
        new GameEvent<GenericPairEventArgs<Exception, EventHandler>>();

    public void ProcessException(Exception exception, EventHandler onProcessingFinished) =>
        OnException.Dispatch(this, new(exception, onProcessingFinished));
}
