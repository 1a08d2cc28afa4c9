namespace App.Network.TCP;

/// <summary>The handlers of each message code. A change made during a dispatch takes effect with the next message.</summary>
public class SafeSubscriber
{
    // Copy-on-write, so a running dispatch is not disturbed.
    readonly Dictionary<short, NetworkHandler[]> _networkHandlers = [];

    public void RegisterNetworkHandler(short msgID, NetworkHandler handler) => _networkHandlers[msgID] = [.. SafeHandlers(msgID), handler];

    /// <summary>Takes out the first equal handler: the same function on the same object.</summary>
    public void UnregisterNetworkHandler(short msgID, NetworkHandler handler)
    {
        var handlers = SafeHandlers(msgID);
        var index = Array.IndexOf(handlers, handler);
        if (index >= 0)
            _networkHandlers[msgID] = [.. handlers.AsSpan(0, index), .. handlers.AsSpan(index + 1)];
    }

    /// <summary>Calls every handler of the message's code; one that fails is reported and stops no other.</summary>
    public void Dispatch(NetworkMessage message, INetworkErrorHandler errorHandler)
    {
        foreach (var handler in SafeHandlers(message.MessageID))
        {
            try
            {
                handler(message);
            }
            catch (Exception exception)
            {
                errorHandler.Process(
                    new HandleException($"Handle exception, message: {message.MessageID}, connection id: {message.ConnectionID}", exception)
                );
            }
        }
    }

    NetworkHandler[] SafeHandlers(short id) => _networkHandlers.GetValueOrDefault(id, []);
}
