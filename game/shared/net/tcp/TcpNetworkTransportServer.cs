using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Core.ErrorHandling;

namespace App.Network.TCP;

/// <summary>
/// A TCP server that accepts in the background and does all else in its update. Connections are removed at one point of the update, so
/// handlers may send and disconnect freely.
/// </summary>
public class TcpNetworkTransportServer(NetworkTransportEnvironment settings)
{
    const int PauseAfterFailureMS = 100;

    readonly IDGenerator _idGenerator = new();
    readonly SNetworkWriter _networkWriter = new();
    readonly SafeSubscriber _safeSubscriber = new();
    readonly Dictionary<int, Connection> _connections = [];
    readonly Queue<Connection> _connectionsAwaitingDelete = new();
    readonly ConcurrentQueue<Exception> _acceptFailures = new();
    ConcurrentQueue<Socket> _clientsAwaitingConnection = new();
    CancellationTokenSource _workingServerCancellationTokenSource = new();
    Socket? _server;
    StopServerProcess? _stopServerProcess;

    public ServerNetworkTransportStates State { get; private set; }
    public IReadOnlyDictionary<int, Connection> Connections => _connections;
    public IEnumerable<int> ConnectionsID => _connections.Keys;
    public int ConnectionsCount => _connections.Count;

    public event Action<int>? OnConnectedClient;
    public event Action<int>? OnDisconnectedClient;
    public event Action<ServerNetworkTransportStates>? OnChangeState;

    public void RegisterNetworkHandler(short msgID, NetworkHandler handler) => _safeSubscriber.RegisterNetworkHandler(msgID, handler);

    public void UnregisterNetworkHandler(short msgID, NetworkHandler handler) => _safeSubscriber.UnregisterNetworkHandler(msgID, handler);

    /// <summary>Listens on every local address. A port that can't be had is reported, and the state stays as it was.</summary>
    public void Start(int port)
    {
        if (State != ServerNetworkTransportStates.Shutdown)
            throw new InvalidOperationException(
                $"{this}. Can started only from {ServerNetworkTransportStates.Shutdown} state. Current state: {State}"
            );
        // Accepted sockets inherit this option.
        var server = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            server.Bind(new IPEndPoint(IPAddress.Any, port));
            server.Listen(settings.Config.ServerMaxAwaitingConnections);
        }
        catch (Exception exception)
        {
            server.Dispose();
            settings.ErrorHandler.Process(
                new SetupException($"Can't listen on TCP port {port}. Free it or choose another one. {exception.Message}", exception)
            );
            return;
        }
        _server = server;
        _clientsAwaitingConnection = new();
        _workingServerCancellationTokenSource = new();
        settings.Updater.OnUpdate += HandleUpdate;
        ChangeState(ServerNetworkTransportStates.Working);

        var accepted = _clientsAwaitingConnection;
        var stop = _workingServerCancellationTokenSource.Token;
        Task.Run(() => ListenConnections(server, accepted, stop));
    }

    /// <summary>Stops the server within the next update.</summary>
    public IAsyncProcess Stop()
    {
        if (_stopServerProcess is not null)
            return _stopServerProcess;
        var process = new StopServerProcess();
        if (State == ServerNetworkTransportStates.Shutdown)
        {
            process.FireCompleted();
            return process;
        }
        _workingServerCancellationTokenSource.Cancel();
        _stopServerProcess = process;
        ChangeState(ServerNetworkTransportStates.ShutdownProcess);
        return process;
    }

    /// <summary>Does nothing when the connection has ended.</summary>
    public void Send(int connectionID, short messageID, SMessageBase message)
    {
        if (_connections.TryGetValue(connectionID, out var connection) && connection.State == ConnectionStates.Connected)
            connection.Send(messageID, message);
    }

    public void SendAllConnection(short messageID, SMessageBase message)
    {
        foreach (var id in _connections.Keys)
            Send(id, messageID, message);
    }

    public void DisconnectionClient(int connectionID)
    {
        if (_connections.TryGetValue(connectionID, out var connection))
            CloseConnection(connection, "");
    }

    public void DisconnectAll()
    {
        foreach (var connection in _connections.Values)
            CloseConnection(connection, "");
    }

    public bool CheckConnectedClient(int connectionID) => _connections.ContainsKey(connectionID);

    /// <summary>The only code off the main thread: it hands over sockets and failures, and touches nothing else.</summary>
    async Task ListenConnections(Socket server, ConcurrentQueue<Socket> accepted, CancellationToken stop)
    {
        while (!stop.IsCancellationRequested)
        {
            try
            {
                if (accepted.Count + _connections.Count >= settings.Config.ServerMaxConnectionsCount)
                    await Task.Delay(PauseAfterFailureMS, stop);
                else
                    accepted.Enqueue(await server.AcceptAsync(stop));
            }
            catch (Exception exception)
            {
                if (stop.IsCancellationRequested)
                    return;
                _acceptFailures.Enqueue(exception);
                await Task.Delay(PauseAfterFailureMS, CancellationToken.None);
            }
        }
    }

    void HandleUpdate()
    {
        // A stop asked for by a handler in this update takes place in the next.
        var isLast = State == ServerNetworkTransportStates.ShutdownProcess;
        if (isLast)
        {
            settings.Updater.OnUpdate -= HandleUpdate;
            _server?.Dispose();
            _server = null;
            DisconnectAll();
        }
        while (_acceptFailures.TryDequeue(out var failure))
            settings.ErrorHandler.Process(failure);
        foreach (var connection in _connections.Values)
            connection.Update();
        while (_connectionsAwaitingDelete.TryDequeue(out var connection))
            RemoveConnection(connection);
        for (var left = _clientsAwaitingConnection.Count; left > 0 && _clientsAwaitingConnection.TryPeek(out var socket); left--)
        {
            if (_workingServerCancellationTokenSource.IsCancellationRequested)
                socket.Dispose();
            else
                CreateConnection(socket);
            // Dequeued last, so that the accept thread always counts the connection and respects the limit.
            _clientsAwaitingConnection.TryDequeue(out _);
        }
        if (isLast)
            FinishStop();
    }

    void CreateConnection(Socket socket)
    {
        var connection = new Connection(_idGenerator.GetID(), socket, _networkWriter, settings);
        if (!connection.Start())
            return;
        connection.OnDisconnected += CloseConnection;
        connection.OnMessageReceive += HandleMessageReceive;
        _connections.Add(connection.ID, connection);
        Raise(OnConnectedClient, connection.ID, nameof(OnConnectedClient));
    }

    void CloseConnection(Connection connection, string reason)
    {
        if (_connectionsAwaitingDelete.Contains(connection))
            return;
        connection.OnDisconnected -= CloseConnection;
        connection.OnMessageReceive -= HandleMessageReceive;
        _connectionsAwaitingDelete.Enqueue(connection);
    }

    void RemoveConnection(Connection connection)
    {
        connection.Dispose(connection.DisposeReason);
        _connections.Remove(connection.ID);
        Raise(OnDisconnectedClient, connection.ID, nameof(OnDisconnectedClient));
    }

    void HandleMessageReceive(NetworkMessage message) => _safeSubscriber.Dispatch(message, settings.ErrorHandler);

    void FinishStop()
    {
        var process = _stopServerProcess;
        _stopServerProcess = null;
        ChangeState(ServerNetworkTransportStates.Shutdown);
        settings.ErrorHandler.Raise(stopped => stopped?.FireCompleted(), process, "FireStopServerProcess. Exception in handler");
    }

    void ChangeState(ServerNetworkTransportStates state)
    {
        State = state;
        settings.ErrorHandler.Raise(OnChangeState, state, "Exception in handler");
    }

    void Raise(Action<int>? happened, int connectionID, string name) =>
        settings.ErrorHandler.Raise(happened, connectionID, $"Exception in handle event: {name}, connection id: {connectionID}");
}
