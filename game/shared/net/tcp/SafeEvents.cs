namespace App.Network.TCP;

static class SafeEvents
{
    /// <summary>Tells whoever listens. What one of them throws is reported with these words, and the transport goes on.</summary>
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
