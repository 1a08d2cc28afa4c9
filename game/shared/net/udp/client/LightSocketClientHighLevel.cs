/*
 * Runs the client's side as a state machine and forwards Connect, Send, Disconnect and Shutdown to
 * the current state. A connection goes from CREATE_HOST through NOT_CONNECTED and CONNECTION to
 * CONNECTED, and falls back to NOT_CONNECTED when it fails or ends; SHUTDOWN has no socket and is
 * left by CreateSocket. The states call back into the internal methods here, which raise the
 * events through the error handler. Tick must be called regularly, because receiving, resending,
 * pings and timeouts happen there.
 */
using System.Net;
using Core.ErrorHandling;

namespace NotEngineApplication.Network.UDP;

/// <summary>The client's end of a connection to a game server: handshake, keep-alive and timeout.</summary>
public sealed class LightSocketClientHighLevel
{
    internal const string CREATE_HOST = "createHost";
    internal const string NOT_CONNECTED = "notConnected";
    internal const string CONNECTION = "connection";
    internal const string CONNECTED = "connected";
    internal const string SHUTDOWN = "shutdown";

    readonly NetworkFsm _fsm = new();
    readonly Func<ILightSocket> _createSocket;
    readonly IErrorHandler _errorHandler;
    readonly IUdpLogger _logger;
    ConnectionProcess? _process;
    ILightSocket? _socket;

    public LightSocketClientHighLevel(
        LightSocketConfig config,
        NetworkTimer timer,
        IUdpLogger logger,
        IErrorHandler errorHandler,
        Func<ILightSocket> createSocket
    )
    {
        Config = config;
        Timer = timer;
        _logger = logger;
        _errorHandler = errorHandler;
        _createSocket = createSocket;

        _fsm.RegisterState(CREATE_HOST, new ClientCreateHostState(this));
        _fsm.RegisterState(NOT_CONNECTED, new ClientNotConnectedState(this));
        _fsm.RegisterState(CONNECTION, new ClientConnectionState(this));
        _fsm.RegisterState(CONNECTED, new ClientConnectedState(this));
        _fsm.RegisterState(SHUTDOWN, new ClientShutdownState(this));
        // Launched last, because entering CREATE_HOST opens a socket through _createSocket and at
        // once needs NOT_CONNECTED to be registered.
        _fsm.Launch(CREATE_HOST);
    }

    public event Action? OnConnect;
    public event Action<DisconnectReason>? OnDisconnect;
    public event Action<HighReceivedPacket>? OnReceiveMessage;

    /// <summary>The id assigned by the server; 0 while there is no connection.</summary>
    public ushort ConnectionID { get; internal set; }

    internal LightSocketConfig Config { get; }
    internal NetworkTimer Timer { get; }
    internal IPEndPoint Target { get; private set; } = new(IPAddress.None, 0);
    /// <summary>
    /// Throws between CloseSocket and the next OpenSocket, that is, while the client is shut down.
    /// </summary>
    internal ILightSocket Socket => _socket ?? throw new InvalidOperationException("The client has no socket.");

    ClientState State => (ClientState)_fsm.CurrentState!;

    /// <exception cref="FormatException">The address is not an IP address; nothing has changed.</exception>
    public IConnectionProcess Connect(string ip, int port)
    {
        var target = new IPEndPoint(IPAddress.Parse(ip), port);
        if (_fsm.CurrentState is not ClientNotConnectedState state)
        {
            _fsm.TryGetCurrentStateName(out var name);
            _logger.Error($"You can start connect only 'notConnected', current: {name}");
            return new ConnectionProcess(ConnectionProcessState.Failed);
        }

        // Target and _process are set before state.Connect(), because ClientConnectionState.Enter
        // reads the target and, if connecting throws, finishes the process at once. The caller may
        // therefore receive a process that has already failed and must look at its State, not only
        // wait for OnCompleted.
        Target = target;
        var process = _process = new ConnectionProcess();
        process.OnCancel += () =>
        {
            // _process is cleared when an attempt finishes, so a late Cancel ends neither the
            // established connection nor a newer attempt.
            if (_process == process)
                Disconnect();
        };
        state.Connect();
        return process;
    }

    /// <summary>Makes a socket again after <see cref="Shutdown"/>.</summary>
    public void CreateSocket() => State.CreateSocket();

    /// <summary>Ends the attempt or the connection.</summary>
    public void Disconnect(DisconnectReason reason = DisconnectReason.SelfRequest) => State.Disconnect(reason);

    public void Shutdown() => State.Shutdown();

    public void Tick() => _fsm.Execute();

    /// <summary>Sends a datagram whose first <see cref="LightSocketConfig.MiddleProtocolSize"/> bytes are free for its header.</summary>
    public bool Send(byte messageID, Span<byte> datagram) => State.Send(messageID, datagram);

    /// <summary>
    /// The answer of every state but CONNECTED to a Send: the message is logged and dropped, not
    /// queued.
    /// </summary>
    internal bool SendWarning(byte messageID)
    {
        _logger.Warning($"Can't send message: {messageID}, You can send only connected state, current state: {_fsm}");
        return false;
    }

    internal void OpenSocket() => _socket = _createSocket();

    internal void CloseSocket()
    {
        _socket?.Close();
        _socket = null;
    }

    internal void Report(Exception error) => _errorHandler.Process(error);

    /// <summary>
    /// Called by the states after they have changed state, since the check for CONNECTED below
    /// decides whether OnConnect is raised. Listeners of the process run before those of OnConnect,
    /// so UDPNetworkClient.Connected is still false when OnCompleted reports success.
    /// </summary>
    internal void FinishConnectionProcess(ConnectionProcessState state)
    {
        // Cleared first, because a listener may start the next attempt at once.
        var process = _process;
        _process = null;
        if (process != null)
            _errorHandler.Raise(process.Finish, state);
        // A listener may already have closed the connection.
        if (_fsm.CurrentState is ClientConnectedState)
            _errorHandler.Raise(OnConnect);
    }

    internal void DispatchDisconnect(DisconnectReason reason) => _errorHandler.Raise(OnDisconnect, reason);

    internal void DispatchReceivedPacket(in HighReceivedPacket packet) => _errorHandler.Raise(OnReceiveMessage, packet);
}
