/*
 * Turns the transport server's connection ids into peer objects and its raw messages into typed
 * ones. The transport reports an id, a peer is stored under it and announced, and each message is
 * then matched to that peer before its handler runs. The connection events are attached after a
 * successful start and detached before a stop, so the peer table follows the transport only in
 * between. Handlers are kept by code, independently of starting and stopping.
 */
namespace App.Network.TCP;

public sealed class TCPNetworkServer(NetworkTransportEnvironment environment) : INetServer, IDisposable
{
    readonly TcpNetworkTransportServer _server = new(environment);
    readonly Dictionary<int, INetPeer> _connectedPeers = [];
    readonly Dictionary<short, NetworkHandler> _handlers = [];
    NetConfig? _netConfig;

    public IGameEvent<INetPeer> OnPeerConnected { get; } = new GameEvent<INetPeer>();
    public IGameEvent<INetPeer> OnPeerDisconnected { get; } = new GameEvent<INetPeer>();
    public int ConnectedCount => _connectedPeers.Count;
    public bool IsCongested => _server.IsCongested;

    public void Dispose() => StopServer();

    public void RegisterHandler<T>(short code, NetMessageHandler<T> handler)
        where T : SMessageBase, new()
    {
        // Replaces an earlier handler of the same code, so a message is never handled twice
        // through this class.
        UnregisterHandler(code);
        NetworkHandler receiver = message =>
        {
            // The peer is found before the body is read, because Read needs it to disconnect the
            // sender. An unknown id throws here and leaves the message unread.
            var peer = FindPeer(message.ConnectionID);
            handler(peer, Read<T>(peer, message));
        };
        _handlers[code] = receiver;
        _server.RegisterNetworkHandler(code, receiver);
    }

    public void UnregisterHandler(short code)
    {
        if (_handlers.Remove(code, out var handler))
            _server.UnregisterNetworkHandler(code, handler);
    }

    /// <summary>Only the port is used: a server listens on every address.</summary>
    public void SetConfig(NetConfig config) => _netConfig = config;

    /// <summary>A port that can't be had is reported; the call can be repeated.</summary>
    public void StartServer()
    {
        if (_server.State != ServerNetworkTransportStates.Shutdown)
            throw new InvalidOperationException(
                $"{this}. Server can started only from '{ServerNetworkTransportStates.Shutdown}' state. Current state: {_server.State}"
            );
        if (_netConfig is null)
        {
            LoggerNetworkWeb.LogWarning("Not set network config! Use default");
            // The default is stored, so later starts use it too, without a warning, until
            // SetConfig replaces it.
            _netConfig = NetConfig.DefaultMasterWeb();
        }
        _server.Start(_netConfig.port);
        // Leaving before the events are attached is what makes a repeated call harmless: otherwise
        // each failed start would add another subscription, and the second CreateConnection for an
        // id would throw on the duplicate key.
        if (_server.State != ServerNetworkTransportStates.Working)
            return;
        _server.OnConnectedClient += CreateConnection;
        _server.OnDisconnectedClient += DisconnectClient;
        LoggerNetworkWeb.LogInfo($"TransportServer. listening on port: {_netConfig.port}");
    }

    /// <summary>Closes every link without telling the listeners.</summary>
    public IAsyncProcess StopServer()
    {
        // Detached before Stop, so that links closed by it don't reach DisconnectClient. Detaching
        // a handler that was never attached does nothing.
        _server.OnConnectedClient -= CreateConnection;
        _server.OnDisconnectedClient -= DisconnectClient;
        var process = _server.Stop();
        // DisconnectClient no longer removes peers at this point, so the table is emptied as a
        // whole. ConnectedCount keeps its old value until the process completes.
        process.OnCompleted += _connectedPeers.Clear;
        return process;
    }

    public void SendToAll(short code, SMessageBase message) => _server.SendAllConnection(code, message);

    public void SendToPeer(int peerId, short code, SMessageBase message) => _server.Send(peerId, code, message);

    static T Read<T>(INetPeer peer, NetworkMessage message)
        where T : SMessageBase, new()
    {
        try
        {
            return message.ReadMessage<T>();
        }
        catch
        {
            // An unreadable message closes the connection, or one peer could flood the logs.
            peer.Disconnect("Unreadable message");
            // Rethrown so that the registered handler isn't called without a message.
            throw;
        }
    }

    INetPeer FindPeer(int id) =>
        _connectedPeers.GetValueOrDefault(id) ?? throw new InvalidOperationException($"{this}. Not found peer with id: {id}");

    void CreateConnection(int id)
    {
        var peer = new TCPNetPeer(_server, id);
        // Stored before the event is dispatched, so listeners find the newcomer already included
        // in ConnectedCount.
        _connectedPeers.Add(id, peer);
        LoggerNetworkWeb.LogInfo($"TransportServer. Client id: {id} connected");
        OnPeerConnected.Dispatch(this, peer);
    }

    void DisconnectClient(int id)
    {
        // Removed before the event, so listeners see the count without this peer. The peer object
        // itself is still passed on and keeps its Address.
        if (!_connectedPeers.Remove(id, out var peer))
            throw new InvalidOperationException($"{this}. Not found peer with id: {id}");
        LoggerNetworkWeb.LogInfo($"TransportServer. Client id: {id} disconnected");
        OnPeerDisconnected.Dispatch(this, peer);
    }
}
