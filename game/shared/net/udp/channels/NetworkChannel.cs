namespace NotEngineApplication.Network.UDP;

/// <summary>
/// One way of delivering, shared by all connections of a transport. A datagram carries the channel's id behind the datagram
/// header; what follows is the channel's own.
/// </summary>
abstract class NetworkChannel(byte channelID, ChannelEnvironment environment)
{
    protected const int ChannelIDOffset = LightSocketConfig.MiddleProtocolSize;

    /// <summary>Raised when the channel can't keep up a connection, which must then be closed.</summary>
    public event Action<ushort, DisconnectReason>? OnDisconnectRequest;

    public byte ChannelID { get; } = channelID;
    public ChannelEnvironment Environment { get; } = environment;

    /// <summary>A client passes the id of its own connection.</summary>
    public abstract void Send(byte messageID, ushort connectionID, SMessageBase message);

    public abstract void Receive(in HighReceivedPacket packet);

    public virtual void ClientConnected(ushort connectionID) { }

    public virtual void ClientDisconnected(ushort connectionID) { }

    public virtual void Tick() { }

    public void DispatchDisconnect(ushort connectionID, DisconnectReason reason) => OnDisconnectRequest?.Invoke(connectionID, reason);
}
