/*
 * Joins the connection-level socket server to the per-connection channels of the base class.
 * Packets, connects and disconnects arrive as events of _network, to which the constructor
 * subscribes; outgoing messages pass two checks and then go to a channel through Send. Tick has to
 * be called regularly, since it drives the network, the channels and the log summary.
 */
using System.Net;
using Core.ErrorHandling;

namespace NotEngineApplication.Network.UDP;

/// <inheritdoc cref="IUDPServer"/>
public sealed class UDPNetworkServer : AbstractUDPNetworkTransport, IUDPServer
{
    readonly LightSocketServerHighLevel _network;
    readonly IUdpLogger _logger;

    /// <summary>What unreadable messages may add to the log, because anybody can send one over each new connection.</summary>
    readonly LogQuota _logQuota;
    /// <summary>
    /// Follows the network's start and stop events, not the calls to StartServer and StopServer. It
    /// gates both sending and the channel tick.
    /// </summary>
    bool _serverListen;

    public UDPNetworkServer(
        UDPNetworkConnectionConfig config,
        IErrorHandler errorHandler,
        IUdpLogger logger,
        Clock clock,
        Func<ILightSocket>? createSocket = null
    )
        : this(
            new LightSocketServerHighLevel(
                config.SocketConfig,
                new NetworkTimer(clock),
                logger,
                errorHandler,
                createSocket ?? (() => new LightSocketLowLevel())
            ),
            config,
            errorHandler,
            logger,
            new LogQuota("Unreadable messages", clock)
        ) { }

    /// <summary>
    /// Takes the network ready-made, because the base constructor needs it, for its timer and as
    /// NetworkServer, before a field here can be set.
    /// </summary>
    UDPNetworkServer(
        LightSocketServerHighLevel network,
        UDPNetworkConnectionConfig config,
        IErrorHandler errorHandler,
        IUdpLogger logger,
        LogQuota logQuota
    )
        : base(new ChannelEnvironment(config, network.Timer, logger, errorHandler) { NetworkServer = network }, errorHandler)
    {
        _logger = logger;
        _logQuota = logQuota;
        _network = network;
        _network.OnReceiveMessage += Receive;
        _network.OnClientConnected += HandleClientConnected;
        _network.OnClientDisconnected += HandleClientDisconnected;
        _network.OnStartListen += () => _serverListen = true;
        _network.OnStopListen += HandleStopListen;
    }

    public event Action<ushort>? OnClientConnected;
    public event Action<ushort>? OnClientDisconnected;

    public HashSet<ushort> Connections { get; } = [];

    public void StartServer(int port) => _network.Listen(port);

    public void StopServer() => _network.Shutdown();

    public IPAddress? GetClientAddress(ushort connectionID) => _network.GetClientAddress(connectionID);

    public void DisconnectAll() => _network.DisconnectAll();

    public void DisconnectClient(ushort connectionID, DisconnectReason reason = DisconnectReason.SelfRequest) =>
        _network.DisconnectClient(connectionID, reason);

    public DisconnectReason? GetDisconnectReason(ushort connectionID) => _network.GetDisconnectReason(connectionID);

    /// <summary>
    /// A message that can't be sent is dropped with a warning; the caller gets neither an exception
    /// nor a result.
    /// </summary>
    public void SendMessageToClientByChannel(byte messageID, ushort connectionID, Channels channel, SMessageBase message)
    {
        if (!_serverListen)
            _logger.Warning($"{nameof(UDPNetworkServer)}. You can send message only listen state");
        else if (!Connections.Contains(connectionID))
            _logger.Warning($"Not found connectionid: {connectionID}. Can't send message");
        else
            Send(messageID, connectionID, channel, message);
    }

    public override void Tick()
    {
        // Goes before the check of _serverListen, so a start or stop raised during this call
        // already counts for the channels.
        _network.Tick();
        if (_serverListen)
            TickChannels();
        _logQuota.WriteSummary();
    }

    protected override void DropConnection(ushort connectionID, DisconnectReason reason) => DisconnectClient(connectionID, reason);

    void Receive(HighReceivedPacket packet)
    {
        // Stays open until HandleReceiveMessage returns or throws, so that what it logs about this
        // packet falls under the quota.
        using var records = LogQuota.Enter(_logQuota);
        HandleReceiveMessage(packet);
    }

    /// <summary>
    /// The ID is listed and its channels are connected before subscribers hear of it, so a
    /// subscriber can already send to the new client.
    /// </summary>
    void HandleClientConnected(ushort connectionID)
    {
        Connections.Add(connectionID);
        ConnectChannels(connectionID);
        OnClientConnected?.Invoke(connectionID);
    }

    /// <summary>
    /// By the time subscribers are told, the ID is no longer listed, so a send to it from there
    /// ends in a warning.
    /// </summary>
    void HandleClientDisconnected(ushort connectionID)
    {
        Connections.Remove(connectionID);
        DisconnectChannels(connectionID);
        OnClientDisconnected?.Invoke(connectionID);
    }

    /// <summary>
    /// Disconnects the channels of the connections still listed, without raising
    /// OnClientDisconnected for them.
    /// </summary>
    void HandleStopListen()
    {
        _serverListen = false;
        foreach (var connectionID in Connections)
            DisconnectChannels(connectionID);
        Connections.Clear();
    }
}
