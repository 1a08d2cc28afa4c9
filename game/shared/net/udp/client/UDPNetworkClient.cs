/*
 * Joins the connection of LightSocketClientHighLevel to the message channels of the base class.
 * Its OnConnect opens the channels for the new id and its OnDisconnect closes them, and Connected
 * follows both. CreateClient must come before Connect, which uses the stored address.
 */
using Core.ErrorHandling;

namespace NotEngineApplication.Network.UDP;

/// <inheritdoc cref="IUDPClient"/>
public sealed class UDPNetworkClient : AbstractUDPNetworkTransport, IUDPClient
{
    readonly LightSocketClientHighLevel _network;
    readonly IUdpLogger _logger;
    string _remoteAddress = "";
    int _remotePort;
    /// <summary>
    /// A copy of its own, because the network resets its ConnectionID to 0 before it raises
    /// OnDisconnect, and HandleDisconnect still needs the id to close the channels.
    /// </summary>
    ushort _currentConnectionId;

    public UDPNetworkClient(
        UDPNetworkConnectionConfig config,
        IErrorHandler errorHandler,
        IUdpLogger logger,
        Clock clock,
        Func<ILightSocket>? createSocket = null
    )
        : this(
            new LightSocketClientHighLevel(
                config.SocketConfig,
                new NetworkTimer(clock),
                logger,
                errorHandler,
                createSocket ?? (() => new LightSocketLowLevel())
            ),
            config,
            errorHandler,
            logger
        ) { }

    /// <summary>
    /// A separate constructor, because the base call already needs the finished network and its
    /// timer.
    /// </summary>
    UDPNetworkClient(LightSocketClientHighLevel network, UDPNetworkConnectionConfig config, IErrorHandler errorHandler, IUdpLogger logger)
        : base(new ChannelEnvironment(config, network.Timer, logger, errorHandler) { NetworkClient = network }, errorHandler)
    {
        _network = network;
        _logger = logger;
        _network.OnReceiveMessage += HandleReceiveMessage;
        _network.OnConnect += HandleConnect;
        _network.OnDisconnect += HandleDisconnect;
    }

    public NotifierProperty<bool> Connected { get; } = new(false);

    public void CreateClient(string remoteAddress, int remotePort)
    {
        _remoteAddress = remoteAddress;
        _remotePort = remotePort;
        // Has an effect only after a shutdown; before that, the socket opened by the network's
        // constructor is still in use.
        _network.CreateSocket();
    }

    public void StopClient()
    {
        // Disconnect goes first, because Shutdown alone would not tell the server.
        _network.Disconnect();
        _network.Shutdown();
    }

    public IConnectionProcess Connect() => _network.Connect(_remoteAddress, _remotePort);

    public void Disconnect() => _network.Disconnect();

    public void SendMessageToServerByChannel(byte messageID, SMessageBase message, Channels channel)
    {
        if (Connected.Value)
            Send(messageID, _currentConnectionId, channel, message);
    }

    public int GetPing() => 0;

    public override void Tick()
    {
        // The network goes first, so channels are not ticked for a connection that has just ended.
        _network.Tick();
        if (Connected.Value)
            TickChannels();
    }

    /// <summary>
    /// The id is not needed, as the client has a single connection.
    /// </summary>
    protected override void DropConnection(ushort connectionID, DisconnectReason reason) => _network.Disconnect(reason);

    void HandleConnect()
    {
        _currentConnectionId = _network.ConnectionID;
        // Channels are opened before Connected turns true, because a listener of Connected may
        // send at once.
        ConnectChannels(_currentConnectionId);
        Connected.Value = true;
    }

    void HandleDisconnect(DisconnectReason reason)
    {
        _logger.Info($"The connection to the game server has ended. Connection id: {_currentConnectionId}, reason: {reason}");
        DisconnectChannels(_currentConnectionId);
        _currentConnectionId = 0;
        Connected.Value = false;
    }
}
