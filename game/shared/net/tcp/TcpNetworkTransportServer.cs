/*
 * Runs a TCP listener whose accept loop works in a background task and passes sockets, failures
 * and refused addresses through concurrent queues. HandleUpdate does the rest in a fixed order: it
 * reports failures, runs the reading rounds, checks every connection, removes the closed ones and
 * then admits waiting sockets. Closing only puts a connection into _connectionsAwaitingDelete;
 * RemoveClosedConnections disposes it and raises OnDisconnectedClient. State goes from Shutdown to
 * Working in Start and to ShutdownProcess in Stop, and an update brings it back to Shutdown.
 */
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
    readonly Dictionary<int, ClientConnection> _connections = [];
    readonly Crowds _crowds = new();
    readonly ReadingRounds _readingRounds = new(settings.Clock);
    /// <summary>
    /// Shared by all connections, so Send can see when their queues together are too long.
    /// </summary>
    readonly SendBacklog _backlog = new(settings.Config.ServerMaxBacklog);
    /// <summary>
    /// A connection in here has lost its event handlers but stays in _connections until
    /// RemoveClosedConnections.
    /// </summary>
    readonly Queue<ClientConnection> _connectionsAwaitingDelete = new();
    readonly ConcurrentQueue<Exception> _acceptFailures = new();
    readonly ConcurrentQueue<IPAddress> _refusedAddresses = new();
    readonly LogQuota _refusalRecords = new("Connections refused because of their address", settings.Clock);
    readonly LogQuota _breachRecords = new("Connections closed because of a limit", settings.Clock);
    readonly AddressLogLimit _logLimit = new(settings.Config.ServerMaxConnectionsPerAddress, settings.Clock);
    /// <summary>
    /// Counts sockets from the moment they are accepted. Each Start makes a new one, so whoever
    /// counts down must use the instance that counted up.
    /// </summary>
    AddressLimit _addressLimit = new(0);
    ConcurrentQueue<Socket> _clientsAwaitingConnection = new();
    CancellationTokenSource _workingServerCancellationTokenSource = new();
    Socket? _server;
    /// <summary>
    /// Set from Stop until FinishStop, so repeated calls of Stop get the same process.
    /// </summary>
    StopServerProcess? _stopServerProcess;

    public ServerNetworkTransportStates State { get; private set; }
    public IReadOnlyDictionary<int, ClientConnection> Connections => _connections;
    public IEnumerable<int> ConnectionsID => _connections.Keys;
    public int ConnectionsCount => _connections.Count;

    /// <inheritdoc cref="INetServer.IsCongested"/>
    public bool IsCongested => _backlog.IsCongested;

    public event Action<int>? OnConnectedClient;
    public event Action<int>? OnDisconnectedClient;
    public event Action<ServerNetworkTransportStates>? OnChangeState;

    public void RegisterNetworkHandler(short msgID, NetworkHandler handler) => _safeSubscriber.RegisterNetworkHandler(msgID, handler);

    public void UnregisterNetworkHandler(short msgID, NetworkHandler handler) => _safeSubscriber.UnregisterNetworkHandler(msgID, handler);

    /// <summary>Listens on every local address. A port that can't be had is reported, and the state stays as it was.</summary>
    public void Start(int port)
    {
        // ShutdownProcess is refused too, because the previous run is still subscribed to the
        // updater until its last update.
        if (State != ServerNetworkTransportStates.Shutdown)
            throw new InvalidOperationException(
                $"{this}. Can started only from {ServerNetworkTransportStates.Shutdown} state. Current state: {State}"
            );
        // Accepted sockets inherit this option.
        var server = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        // Bind and Listen come before any field changes, so a failure leaves only the socket to
        // dispose.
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
        // A fresh queue keeps out sockets that the accept loop of an earlier run may still hand
        // over.
        _clientsAwaitingConnection = new();
        _addressLimit = new(settings.Config.ServerMaxConnectionsPerAddress);
        _workingServerCancellationTokenSource = new();
        // Subscribed before the state is announced, so a listener that calls Stop at once still
        // gets the update that completes it.
        settings.Updater.OnUpdate += HandleUpdate;
        ChangeState(ServerNetworkTransportStates.Working);

        // The task gets this run's objects as arguments, because a later Start replaces the
        // fields.
        var accepted = _clientsAwaitingConnection;
        var addressLimit = _addressLimit;
        var stop = _workingServerCancellationTokenSource.Token;
        Task.Run(() => ListenConnections(server, accepted, addressLimit, stop));
    }

    /// <summary>Stops the server within the next update.</summary>
    public IAsyncProcess Stop()
    {
        if (_stopServerProcess is not null)
            return _stopServerProcess;
        var process = new StopServerProcess();
        // Without a running server no update would complete the process, so it is completed here.
        if (State == ServerNetworkTransportStates.Shutdown)
        {
            process.FireCompleted();
            return process;
        }
        // Ends the accept loop and makes HandleUpdate dispose the waiting sockets instead of
        // connecting them.
        _workingServerCancellationTokenSource.Cancel();
        // Set before the state changes, so a listener that calls Stop again gets this process and
        // not a second one.
        _stopServerProcess = process;
        ChangeState(ServerNetworkTransportStates.ShutdownProcess);
        return process;
    }

    /// <summary>Does nothing when the connection has ended.</summary>
    public void Send(int connectionID, short messageID, SMessageBase message)
    {
        if (!_connections.TryGetValue(connectionID, out var connection) || connection.State != ConnectionStates.Connected)
            return;
        connection.Send(messageID, message);
        CheckBreach(connection);
        // The longest queue goes first, whoever sent last: with 5, 30 and 10 KB unsent, the
        // connection with 30 is closed, even if the message was for another. The loop also ends
        // when nobody has unsent bytes.
        while (_backlog.IsTooLong && _connections.Values.MaxBy(other => other.UnsentBytes) is { UnsentBytes: > 0 } longest)
            CloseForBreach(longest, "it has the longest queue, and the server's limit for all is reached");
    }

    public void SendAllConnection(short messageID, SMessageBase message)
    {
        // The keys can be enumerated here, because a connection closed by Send is only queued and
        // the dictionary doesn't change.
        foreach (var id in _connections.Keys)
            Send(id, messageID, message);
    }

    /// <summary>
    /// An unknown id is ignored. A known one stays in Connections until RemoveClosedConnections
    /// runs.
    /// </summary>
    public void DisconnectionClient(int connectionID)
    {
        if (_connections.TryGetValue(connectionID, out var connection))
            CloseConnection(connection, "");
    }

    /// <inheritdoc cref="INetPeer.KeepPlace"/>
    public void KeepPlace(int connectionID)
    {
        // Outside _crowds the connection is no longer one that MakeRoomFor may close for a
        // newcomer. It still counts towards the server's limit.
        if (_connections.TryGetValue(connectionID, out var connection))
            _crowds.Remove(connection);
    }

    public void DisconnectAll()
    {
        foreach (var connection in _connections.Values)
            CloseConnection(connection, "");
    }

    /// <summary>
    /// Stays true for a closed connection until RemoveClosedConnections takes it out.
    /// </summary>
    public bool CheckConnectedClient(int connectionID) => _connections.ContainsKey(connectionID);

    /// <summary>The only code that doesn't run on the main thread. It hands over sockets and failures, and touches nothing else.</summary>
    async Task ListenConnections(Socket server, ConcurrentQueue<Socket> accepted, AddressLimit addressLimit, CancellationToken stop)
    {
        while (!stop.IsCancellationRequested)
        {
            try
            {
                // Waiting sockets count as well: with a limit of 100, 97 connections and 3 waiting
                // sockets make the server full.
                var isFull = accepted.Count + _connections.Count >= settings.Config.ServerMaxConnectionsCount;
                // A full server accepts further sockets only if somebody could make room for them,
                // and only until ServerMaxAwaitingConnections of them wait. Otherwise clients stay
                // in the system's listen queue.
                if (isFull && (!_crowds.Exist || accepted.Count >= settings.Config.ServerMaxAwaitingConnections))
                {
                    // A stop cancels this delay with an exception, and the catch below then leaves
                    // the loop.
                    await Task.Delay(PauseAfterFailureMS, stop);
                    continue;
                }
                var socket = await server.AcceptAsync(stop);
                var address = ClientConnection.GetAddress(socket);
                // Counted before it is queued, so whoever drops the socket later has to take it
                // off the limit again.
                if (addressLimit.TryAdd(address))
                {
                    accepted.Enqueue(socket);
                }
                else
                {
                    socket.Dispose();
                    _refusedAddresses.Enqueue(address);
                }
            }
            catch (Exception exception)
            {
                // After a stop, exceptions come from the cancellation or the disposed listener and
                // are not worth a report.
                if (stop.IsCancellationRequested)
                    return;
                _acceptFailures.Enqueue(exception);
                // Keeps a lasting failure from spinning the loop. The delay ignores the stop,
                // because an exception thrown here would leave the catch block and fail the task.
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
            // Only queues the connections; RemoveClosedConnections below disposes them in this
            // same update.
            DisconnectAll();
        }
        while (_acceptFailures.TryDequeue(out var failure))
            settings.ErrorHandler.Process(failure);
        _readingRounds.Update();
        foreach (var connection in _connections.Values)
        {
            connection.KeepAlive();
            CheckBreach(connection);
            connection.LogQuota.WriteSummary();
        }
        // Comes before the admission, so the places that became free go to newcomers in this
        // update.
        RemoveClosedConnections();
        // The count is taken once, so sockets that arrive meanwhile wait for the next update and
        // can't prolong this one.
        for (var left = _clientsAwaitingConnection.Count; left > 0 && _clientsAwaitingConnection.TryPeek(out var socket); left--)
        {
            var isFull = _connections.Count >= settings.Config.ServerMaxConnectionsCount;
            // With nobody to make room, a newcomer waits until somebody leaves.
            if (isFull && !_crowds.Exist)
                break;
            // The address isn't taken off the limit here, because the next Start makes a new one.
            if (_workingServerCancellationTokenSource.IsCancellationRequested)
                socket.Dispose();
            else if (!isFull || MakeRoomFor(socket))
                CreateConnection(socket);
            // Dequeued last, so that the accept thread always counts the connection and respects the limit.
            _clientsAwaitingConnection.TryDequeue(out _);
        }
        ReportRefusals();
        if (isLast)
            FinishStop();
    }

    /// <summary>Closes the socket if nobody has to make room for it.</summary>
    bool MakeRoomFor(Socket socket)
    {
        var address = ClientConnection.GetAddress(socket);
        if (_crowds.FindPlaceFor(address) is { } link)
        {
            CloseForBreach(link, "the server is full, and no address has more connections");
            // Removed now and not in the next update, so that at a limit of 100 the count falls to
            // 99 before CreateConnection brings it back to 100.
            RemoveClosedConnections();
            return true;
        }
        socket.Dispose();
        // Takes back what the accept loop has counted.
        _addressLimit.Remove(address);
        using (LogQuota.Enter(_refusalRecords))
            LoggerNetworkWeb.LogWarning($"{address} gets no further connection, because the server is full.");
        return false;
    }

    void CreateConnection(Socket socket)
    {
        // The handler below keeps this instance, so a connection that shuts down after a restart
        // is taken off the limit of its own run.
        var addressLimit = _addressLimit;
        var id = _idGenerator.GetID();
        var address = ClientConnection.GetAddress(socket);
        // The quota also asks _logLimit by address, so opening more connections doesn't bypass the
        // limit of one address.
        var logQuota = new LogQuota($"Connection {id}", settings.Clock, length => _logLimit.Admits(address, length));
        var connection = new ClientConnection(id, socket, _networkWriter, _backlog, logQuota, settings);
        // The handlers aren't attached yet, so a failed start is taken off the limit here, and
        // neither OnConnectedClient nor OnDisconnectedClient is raised.
        if (!connection.Start())
        {
            addressLimit.Remove(connection.Address);
            return;
        }
        // A closing connection counts until its socket is free.
        connection.OnChangeState += state =>
        {
            if (state == ConnectionStates.Shutdown)
                addressLimit.Remove(connection.Address);
        };
        connection.OnDisconnected += CloseConnection;
        connection.OnMessageReceive += HandleMessageReceive;
        _connections.Add(connection.ID, connection);
        // Without a limit, many honest clients may share an address.
        if (settings.Config.ServerMaxConnectionsPerAddress > 0)
            _crowds.Add(connection);
        _readingRounds.Add(connection);
        // Comes last, so a handler finds the connection in Connections and can send to it or close
        // it.
        Raise(OnConnectedClient, connection, nameof(OnConnectedClient));
    }

    void CheckBreach(ClientConnection connection)
    {
        if (!connection.IsDisposed && connection.Breach is { } breach)
            CloseForBreach(connection, breach);
    }

    void CloseForBreach(ClientConnection connection, string breach)
    {
        // Uses the server's quota and not the connection's own, so many short connections share
        // one allowance.
        using (LogQuota.Enter(_breachRecords))
            LoggerNetworkWeb.LogWarning($"Connection {connection.ID} from {connection.Address} is closed: {breach}.");
        connection.Fail(breach);
    }

    void ReportRefusals()
    {
        using (LogQuota.Enter(_refusalRecords))
            while (_refusedAddresses.TryDequeue(out var address))
                LoggerNetworkWeb.LogWarning(
                    $"{address} has {settings.Config.ServerMaxConnectionsPerAddress} connections already. If they are honest, raise maxLinksPerAddress."
                );
        _refusalRecords.WriteSummary();
        _breachRecords.WriteSummary();
        _logLimit.Update();
    }

    void CloseConnection(Connection closing, string reason)
    {
        var connection = (ClientConnection)closing;
        // Several causes may close a connection in one update, such as a handler and then
        // DisconnectAll. Queued twice, it would raise OnDisconnectedClient twice.
        if (_connectionsAwaitingDelete.Contains(connection))
            return;
        // Detached now, so no further message reaches the handlers while the connection waits for
        // its removal.
        connection.OnDisconnected -= CloseConnection;
        connection.OnMessageReceive -= HandleMessageReceive;
        _connectionsAwaitingDelete.Enqueue(connection);
    }

    void RemoveClosedConnections()
    {
        // Dequeues instead of enumerating, so connections that a handler closes in
        // OnDisconnectedClient are removed in the same pass.
        while (_connectionsAwaitingDelete.TryDequeue(out var connection))
        {
            connection.Dispose(connection.DisposeReason);
            _connections.Remove(connection.ID);
            _crowds.Remove(connection);
            // Raised after the removal, so CheckConnectedClient is already false for the handler
            // and a Send to this id does nothing.
            Raise(OnDisconnectedClient, connection, nameof(OnDisconnectedClient));
            // Follows the event, because Raise charges the handler's records to this quota too.
            connection.LogQuota.WriteSummary(isEnd: true);
        }
    }

    void HandleMessageReceive(NetworkMessage message) => _safeSubscriber.Dispatch(message, settings.ErrorHandler);

    void FinishStop()
    {
        // Cleared before the events, so a listener may start the server and stop it again with a
        // new process.
        var process = _stopServerProcess;
        _stopServerProcess = null;
        ChangeState(ServerNetworkTransportStates.Shutdown);
        settings.ErrorHandler.Raise(stopped => stopped?.FireCompleted(), process, "FireStopServerProcess. Exception in handler");
    }

    void ChangeState(ServerNetworkTransportStates state)
    {
        // Set before the event, so listeners read the new state.
        State = state;
        settings.ErrorHandler.Raise(OnChangeState, state, "Exception in handler");
    }

    void Raise(Action<int>? happened, ClientConnection connection, string name)
    {
        using var records = LogQuota.Enter(connection.LogQuota);
        settings.ErrorHandler.Raise(happened, connection.ID, $"Exception in handle event: {name}, connection id: {connection.ID}");
    }
}
