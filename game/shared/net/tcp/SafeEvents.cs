namespace App.Network.TCP;

static class SafeEvents
{
    /// <summary>Raises an event. A listener's exception is reported with the given text, and the transport continues.</summary>
    public static void Raise<T>(this INetworkErrorHandler errorHandler, Action<T>? happened, T args, string failure)
    {
        try
        {
            happened?.Invoke(args);
        }
        catch (Exception exception)
        {
            errorHandler.Process(new HandleException(failure, exception));
        }
    }
}
