/*
 * Keeps the handlers for each message id and calls them with the received message. Registering and
 * unregistering do not change the list that a dispatch walks through: new handlers wait in a
 * second list, and removed ones are only marked. SyncHandlers applies both later, when no dispatch
 * is running, so it has to be called between datagrams for new handlers to take effect.
 */
using App.Network;
using Core.ErrorHandling;
using Game.Battle.Net;
using NetworkHandler = Game.Battle.Net.NetworkHandler;

namespace NotEngineApplication.Network.UDP;

/// <summary>Who is called for which message. Handlers may come and go during a call.</summary>
public sealed class NetworkEventAggregator(IErrorHandler errorHandler)
{
    /// <summary>
    /// One slot for each of the 256 byte values, so a message id is always a valid index. Slots
    /// stay null until a handler registers.
    /// </summary>
    readonly HandlersContainer?[] _networkHandlers = new HandlersContainer?[byte.MaxValue + 1];
    /// <summary>
    /// One object refilled for each call; a handler that wants to keep something must copy it out.
    /// </summary>
    readonly NetMessage _netMessage = new(new SNetworkReader());
    bool _needSyncNetworkHandlers;
    /// <summary>
    /// A count rather than a flag, because a handler may dispatch again and the inner call must not
    /// declare the outer one finished.
    /// </summary>
    int _dispatches;

    /// <summary>The handler is called from the next received datagram on.</summary>
    public void RegisterNetworkHandler(byte messageID, NetworkHandler handler)
    {
        var container = _networkHandlers[messageID] ??= new HandlersContainer();
        // A handler marked for removal does not count as a duplicate, so it can be unregistered
        // and registered again before the next sync.
        if (container.Handlers.Exists(active => !active.Remove && active.Handler == handler) || container.NewNetworkHandlers.Contains(handler))
            throw new InvalidOperationException(
                $"{nameof(NetworkEventAggregator)}.{nameof(RegisterNetworkHandler)}. Duplicate handler detected: {handler.Method.DeclaringType?.Name}.{handler.Method.Name}");
        container.NewNetworkHandlers.Add(handler);
        _needSyncNetworkHandlers = true;
    }

    /// <summary>The handler is not called again, not even in a call under way.</summary>
    public void UnregisterNetworkHandler(byte messageID, NetworkHandler handler)
    {
        if (_networkHandlers[messageID] is not { } container)
            return;
        // Covers a handler that was registered but not yet synced; without this it would come
        // alive later.
        container.NewNetworkHandlers.Remove(handler);
        if (container.Handlers.Find(active => !active.Remove && active.Handler == handler) is { } wrapper)
            wrapper.Remove = true;
        _needSyncNetworkHandlers = true;
    }

    public void SyncHandlers()
    {
        // While a dispatch runs the request stays pending, since changing a List during its
        // foreach makes the loop throw.
        if (!_needSyncNetworkHandlers || _dispatches > 0)
            return;
        _needSyncNetworkHandlers = false;
        foreach (var container in _networkHandlers)
        {
            if (container == null)
                continue;
            container.Handlers.RemoveAll(wrapper => wrapper.Remove);
            container.Handlers.AddRange(container.NewNetworkHandlers.Select(handler => new NetworkHandlerWrapper(handler)));
            container.NewNetworkHandlers.Clear();
        }
    }

    public void Dispatch(byte messageID, ushort connectionID, SNetworkReader reader)
    {
        if (_networkHandlers[messageID] is not { } container)
            return;

        _dispatches++;
        try
        {
            // The mark is read just before each call, so a handler can still silence those after
            // it.
            foreach (var wrapper in container.Handlers)
                if (!wrapper.Remove)
                    Call(wrapper.Handler, messageID, connectionID, reader);
        }
        finally
        {
            _dispatches--;
        }
    }

    void Call(NetworkHandler handler, byte messageID, ushort connectionID, SNetworkReader reader)
    {
        try
        {
            _netMessage.MessageID = messageID;
            _netMessage.ConnectionID = connectionID;
            _netMessage.Reader = reader;
            // Each handler reads from the start, wherever the one before it stopped.
            reader.SeekZero();
            handler(_netMessage);
        }
        catch (Exception e)
        {
            // One handler's exception is passed on here and does not keep the message from the
            // others.
            errorHandler.Process(e);
        }
    }

    sealed class HandlersContainer
    {
        public readonly List<NetworkHandlerWrapper> Handlers = [];
        public readonly List<NetworkHandler> NewNetworkHandlers = [];
    }

    sealed class NetworkHandlerWrapper(NetworkHandler handler)
    {
        public readonly NetworkHandler Handler = handler;
        public bool Remove;
    }
}
