using Core.ErrorHandling;
using Game.Battle.Net;
using NetworkHandler = Game.Battle.Net.NetworkHandler;

namespace NotEngineApplication.Network.UDP;

/// <summary>The handlers of each message id. They may be added and removed during a dispatch.</summary>
sealed class NetworkEventAggregator(IErrorHandler errorHandler)
{
    // Copy-on-write, so a running dispatch is not disturbed.
    readonly NetworkHandlerWrapper[]?[] _networkHandlers = new NetworkHandlerWrapper[byte.MaxValue + 1][];
    readonly NetMessage _netMessage = new(new SNetworkReader());

    /// <summary>The handler is called from the next message on.</summary>
    public void RegisterNetworkHandler(byte messageID, NetworkHandler handler)
    {
        var handlers = _networkHandlers[messageID] ?? [];
        if (Array.Exists(handlers, wrapper => wrapper.Handler == handler))
            throw new InvalidOperationException(
                $"{nameof(NetworkEventAggregator)}.{nameof(RegisterNetworkHandler)}. Duplicate handler detected: {handler.Method.DeclaringType?.Name}.{handler.Method.Name}"
            );
        _networkHandlers[messageID] = [.. handlers, new NetworkHandlerWrapper(handler)];
    }

    /// <summary>The handler is not called again, not even in a call under way.</summary>
    public void UnregisterNetworkHandler(byte messageID, NetworkHandler handler)
    {
        var handlers = _networkHandlers[messageID] ?? [];
        if (Array.Find(handlers, wrapper => wrapper.Handler == handler) is not { } left)
            return;
        left.Remove = true;
        _networkHandlers[messageID] = Array.FindAll(handlers, wrapper => wrapper != left);
    }

    public void Dispatch(byte messageID, ushort connectionID, SNetworkReader reader)
    {
        foreach (var wrapper in _networkHandlers[messageID] ?? [])
        {
            if (wrapper.Remove)
                continue;
            try
            {
                _netMessage.MessageID = messageID;
                _netMessage.ConnectionID = connectionID;
                _netMessage.Reader = reader;
                reader.SeekZero();
                using var records = LogQuota.Enter(null);
                wrapper.Handler(_netMessage);
            }
            catch (Exception e)
            {
                // Only unreadable messages count against the transport's quota, and never what a handler writes or where it fails.
                using var records = LogQuota.Enter(reader.IsOverrun ? LogQuota.Current : null);
                errorHandler.Process(e);
            }
        }
    }

    sealed class NetworkHandlerWrapper(NetworkHandler handler)
    {
        public readonly NetworkHandler Handler = handler;
        public bool Remove;
    }
}
