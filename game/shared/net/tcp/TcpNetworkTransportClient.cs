/*
 * Runs a single connection through three states: shut down, connecting and connected. Connect
 * starts a non-blocking socket connect, and UpdateAttempt polls it on each tick until it succeeds,
 * fails, times out or is canceled. Success hands the socket to a Connection, which is then driven
 * by the same tick and passes its messages to the subscribed handlers. Each way out leads back to
 * the shutdown state, from which Connect may be called again; message handlers stay registered
 * throughout.
 */
using System.Net;
using System.Net.Sockets;

namespace App.Network.TCP;

/// <summary>Connects, keeps one connection going, and can connect again once it has ended.</summary>
public class TcpNetworkTransportClient(NetworkTransportEnvironment settings)
{
    const int ReceiveBufferSize = 104_200;

    readonly SNetworkWriter _writer = new();
    readonly SafeSubscriber _safeSubscriber = new();
    /// <summary>
    /// Set only while an attempt is being polled; _connection takes over once it has succeeded.
    /// </summary>
    Attempt? _attempt;
    Connection? _connection;

    public ClientNetworkTransportStates State { get; private set; }

    public event Action<ClientNetworkTransportStates>? OnChangeState;

    /// <summary>Raised with the reason when a connection has been closed.</summary>
    public event Action<string>? OnDisconnect;

    public void RegisterNetworkHandler(short msgID, NetworkHandler handler) => _safeSubscriber.RegisterNetworkHandler(msgID, handler);

    public void UnregisterNetworkHandler(short msgID, NetworkHandler handler) => _safeSubscriber.UnregisterNetworkHandler(msgID, handler);

    /// <summary>Takes a numeric address. The attempt ends in an update, or at once when it is canceled.</summary>
    public IConnectionProcess Connect(string ip, int port)
    {
        if (State != ClientNetworkTransportStates.Shutdown)
            throw new InvalidOperationException(
                $"{this}. {(State == ClientNetworkTransportStates.Connected ? "Already connected" : "Already in a state of connection")}"
            );
        var process = new ConnectionProcess();
        // Fails without leaving the shutdown state, so no state change is raised and the caller
        // gets a process that is already decided.
        if (settings.FocusWatcher.IsPaused)
        {
            process.Reason = "ApplicationIsPaused";
            process.State = ConnectionProcessState.Failed;
            return process;
        }
        ChangeState(ClientNetworkTransportStates.ConnectionProcess);
        Socket? socket = null;
        try
        {
            // A host name makes Parse throw, which ends the attempt like any other failure, with
            // the socket still null.
            var address = IPAddress.Parse(ip);
            socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp)
            {
                ReceiveBufferSize = ReceiveBufferSize,
                NoDelay = true,
            };
            // The clock counts in seconds: with a timeout of 3000 ms and a clock at 10.0, the
            // deadline is 13.0.
            var deadline = settings.Clock.Now + settings.Config.DisconnectTimeoutMS / 1000.0;
            _attempt = new(process, socket, socket.ConnectAsync(new IPEndPoint(address, port), CancellationToken.None), deadline);
            settings.Updater.OnUpdate += UpdateAttempt;
            // Makes a cancel take effect on the spot instead of at the next tick.
            process.CancellationToken.Register(UpdateAttempt);
        }
        catch (Exception exception)
        {
            FailAttempt(process, socket, GetReason(exception));
        }
        return process;
    }

    /// <summary>
    /// Leaves an attempt under way alone; that is ended by canceling its process.
    /// </summary>
    public void Disconnect()
    {
        if (_connection is not null)
            CloseConnection("Request disconnect");
    }

    /// <summary>Does nothing while there is no connection.</summary>
    public void Send(short messageID, SMessageBase message)
    {
        if (State == ClientNetworkTransportStates.Connected)
            _connection?.Send(messageID, message);
    }

    void UpdateAttempt()
    {
        // A process canceled after its attempt has ended also arrives here. It finds nothing, or
        // merely polls a newer attempt early, which checks its own token.
        if (_attempt is not { } attempt)
            return;
        try
        {
            // The order decides ties: a cancel wins over a socket that has just connected, and a
            // finished connect wins over a deadline that has just passed.
            attempt.Process.CancellationToken.ThrowIfCancellationRequested();
            if (attempt.Connecting.IsCompleted)
            {
                // Doesn't block, as the task is complete, but throws the error of a failed
                // connect. A ValueTask may be consumed only once, which holds because both
                // outcomes clear _attempt.
                attempt.Connecting.GetAwaiter().GetResult();
                CreateConnection(attempt);
            }
            else if (settings.Clock.Now > attempt.Deadline)
            {
                throw new TimeoutException();
            }
        }
        catch (Exception exception)
        {
            FailAttempt(attempt.Process, attempt.Socket, GetReason(exception));
        }
    }

    void CreateConnection(Attempt attempt)
    {
        var connection = new Connection(0, attempt.Socket, _writer, new(), settings);
        if (!connection.Start())
        {
            FailAttempt(attempt.Process, attempt.Socket, "Can't start");
            return;
        }
        // Polling stops before the connection is attached to the same tick.
        EndAttempt();
        _connection = connection;
        settings.Updater.OnUpdate += HandleUpdate;
        connection.OnDisconnected += HandleReceiveDisconnect;
        connection.OnMessageReceive += HandleReceiveMessage;
        settings.FocusWatcher.OnApplicationPauseEvent += HandleChangeApplicationPause;
        // The state changes before the process completes, so whoever waits for the process can
        // send at once.
        ChangeState(ClientNetworkTransportStates.Connected);
        Complete(attempt.Process, ConnectionProcessState.Completed);
    }

    void EndAttempt()
    {
        _attempt = null;
        settings.Updater.OnUpdate -= UpdateAttempt;
    }

    void FailAttempt(ConnectionProcess process, Socket? socket, string reason)
    {
        EndAttempt();
        // Disposing the socket also ends a connect that is still pending, since that was started
        // without a cancelable token.
        socket?.Dispose();
        ChangeState(ClientNetworkTransportStates.Shutdown);
        // Set before the process completes, so that a listener to its state can read the reason
        // and, as the client is already shut down, connect again.
        process.Reason = reason;
        Complete(process, ConnectionProcessState.Failed);
    }

    string GetReason(Exception exception)
    {
        switch (exception)
        {
            case OperationCanceledException:
                return "Cancelled connection";
            case TimeoutException:
                return "Timeout";
            case SocketException error:
                return $"SocketException. Message: {error.Message}, ErrorCode: {error.ErrorCode}, SocketErrorCode: {error.SocketErrorCode}, NativeErrorCode: {error.NativeErrorCode}";
            default:
                // Only unexpected exceptions are reported as errors; a cancel, a timeout or a
                // socket error is an ordinary result and just yields its text.
                settings.ErrorHandler.Process(exception);
                return $"Connect exception: {exception.Message}";
        }
    }

    /// <summary>
    /// Assigns the state inside Raise, so an exception thrown by the assignment is reported and
    /// doesn't break off the caller.
    /// </summary>
    void Complete(ConnectionProcess process, ConnectionProcessState state) =>
        settings.ErrorHandler.Raise(
            result => process.State = result,
            state,
            $"Exception in handle changeState connectionProcess. State: {state}"
        );

    void HandleUpdate() => _connection?.Update();

    void HandleReceiveDisconnect(Connection connection, string reason) => CloseConnection(reason);

    void HandleChangeApplicationPause(bool paused)
    {
        // The end of a pause does nothing: reconnecting is left to the caller.
        if (paused)
            Disconnect();
    }

    void HandleReceiveMessage(NetworkMessage message) => _safeSubscriber.Dispatch(message, settings.ErrorHandler);

    void CloseConnection(string reason)
    {
        if (_connection is not { } connection)
            return;
        // Everything is detached before Dispose, so the closing connection can't call back into
        // this method. The field is cleared and the state changed before OnDisconnect is raised,
        // so a listener may call Connect right away.
        settings.FocusWatcher.OnApplicationPauseEvent -= HandleChangeApplicationPause;
        settings.Updater.OnUpdate -= HandleUpdate;
        connection.OnDisconnected -= HandleReceiveDisconnect;
        connection.OnMessageReceive -= HandleReceiveMessage;
        connection.Dispose(reason);
        _connection = null;
        ChangeState(ClientNetworkTransportStates.Shutdown);
        settings.ErrorHandler.Raise(OnDisconnect, reason, $"Handle exception event: {nameof(OnDisconnect)}");
    }

    void ChangeState(ClientNetworkTransportStates state)
    {
        if (State == state)
            return;
        State = state;
        settings.ErrorHandler.Raise(OnChangeState, state, $"Exception in handle event {nameof(OnChangeState)}, state: {state}");
    }

    sealed record Attempt(ConnectionProcess Process, Socket Socket, ValueTask Connecting, double Deadline);
}
