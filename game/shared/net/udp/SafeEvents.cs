using Core.ErrorHandling;

namespace NotEngineApplication.Network.UDP;

static class SafeEvents
{
    /// <summary>Raises an event. A listener's exception is reported, and the transport continues.</summary>
    public static void Raise(this IErrorHandler errorHandler, Action? happened)
    {
        try
        {
            happened?.Invoke();
        }
        catch (Exception e)
        {
            errorHandler.Process(new HandleException(e));
        }
    }

    /// <inheritdoc cref="Raise(IErrorHandler, Action?)"/>
    public static void Raise<T>(this IErrorHandler errorHandler, Action<T>? happened, T args)
    {
        try
        {
            happened?.Invoke(args);
        }
        catch (Exception e)
        {
            errorHandler.Process(new HandleException(e));
        }
    }
}
