namespace NotEngineApplication.Network.UDP;

/// <summary>Both ends of a connection use the same values. Times are milliseconds.</summary>
public class UDPNetworkConnectionConfig
{
    /// <summary>
    /// The largest datagram, with its headers but without those of UDP. Longer ones get lost behind many a VPN or mobile network.
    /// </summary>
    public int FragmentSize = 1200;

    public int ReliableResendTimeout = 200;
    public int ReliableAckResendTimeout = 80;
    public int ReliableDeliveryTimeout = 7000;

    public int AllCostDeliveryTimeout = 7000;
    public int AllCostDeliveryAckResendTimeout = 20;
    public int AllCostDeliveryResendTimeout = 20;

    /// <summary>
    /// The bytes of unfinished messages that are held for one peer. The connection of a peer that exceeds them ends. The longest message
    /// that can be received is a little shorter.
    /// </summary>
    public int MaxHeldBytes = 4 * 1024 * 1024;

    /// <summary>The same for all peers together. The connection of the peer that exceeds them ends, and no other.</summary>
    public int MaxHeldBytesOfAll = int.MaxValue;

    public LightSocketConfig SocketConfig = new();
    public ChannelsConfig Channels = ChannelsConfig.Battle();
}

public class LightSocketConfig
{
    /// <summary>Message id and connection id, before the body of every datagram but the two of one byte.</summary>
    public const int MiddleProtocolSize = 3;

    /// <summary>The client's timeout for the handshake and for a silent server.</summary>
    public int ConnectionTimeoutMS = 8000;

    /// <summary>The server's timeout for a silent client.</summary>
    public int ConnectionDropTimeoutMS = 5000;

    public int ConnectionResendTimeout = 20;

    /// <summary>The keep-alive interval.</summary>
    public int PingPongTimeoutMS = 800;

    /// <summary>
    /// How many connections a server keeps for one IP address, those that are still being made included. 0 for no limit.
    /// </summary>
    public int MaxConnectionsPerAddress;
}
