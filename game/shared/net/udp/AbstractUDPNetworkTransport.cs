/*
 * Builds one channel for each entry of the channel map and finds it by index: a send through
 * GetChannelID, a received datagram through the byte that follows its header. Subclasses supply
 * Tick and DropConnection and use ConnectChannels, TickChannels and DisconnectChannels to pass a
 * connection's life on to the channels. DropConnection is also where a channel's own disconnect
 * request and every refused datagram end up.
 */
using Core.ErrorHandling;
using NetworkHandler = Game.Battle.Net.NetworkHandler;

namespace NotEngineApplication.Network.UDP;

public interface ITicker
{
    void Tick();
}

/// <summary>The base of the UDP client and server: owns the channels and routes each datagram to its channel.</summary>
public abstract class AbstractUDPNetworkTransport : ITicker
{
    readonly ChannelEnvironment _environment;
    readonly IErrorHandler _errorHandler;
    /// <summary>
    /// The index is the channel id in the datagram, so both ends need the same channel map in the
    /// same order.
    /// </summary>
    readonly NetworkChannel[] _logicChannels;

    private protected AbstractUDPNetworkTransport(ChannelEnvironment environment, IErrorHandler errorHandler)
    {
        _environment = environment;
        _errorHandler = errorHandler;
        _logicChannels = [.. environment.Config.Channels.ChannelsMapList.Select((info, id) => CreateLogicChannel((byte)id, info.QosType))];
        // Needs the filled array, and has to be set before the first send, because
        // TryEncodeDatagram passes messages longer than FragmentSize to this channel.
        environment.LongMessages = FindChannel(Channels.UnreliableFragmentedSequenced);
        foreach (var channel in _logicChannels)
            channel.OnDisconnectRequest += DropConnection;
    }

    public abstract void Tick();

    /// <inheritdoc cref="NetworkEventAggregator.RegisterNetworkHandler"/>
    public void RegisterNetworkHandler(byte msgType, NetworkHandler handler) =>
        _environment.NetworkEvents.RegisterNetworkHandler(msgType, handler);

    /// <inheritdoc cref="NetworkEventAggregator.UnregisterNetworkHandler"/>
    public void UnregisterNetworkHandler(byte msgType, NetworkHandler handler) =>
        _environment.NetworkEvents.UnregisterNetworkHandler(msgType, handler);

    protected abstract void DropConnection(ushort connectionID, DisconnectReason reason);

    protected void Send(byte messageID, ushort connectionID, Channels channel, SMessageBase message) =>
        FindChannel(channel).Send(messageID, connectionID, message);

    protected void HandleReceiveMessage(HighReceivedPacket packet)
    {
        // Ids 0 to 5, with the handshake and the ping among them, end here without a report.
        // AckReliable, 7, goes on to its channel.
        if (packet.MessageID < NetworkMessageTypes.Disconnect)
            return;

        // The header takes bytes 0 to 2 and the channel id is byte 3, so a datagram that ends at 3
        // has none, and Buffer[3] isn't part of it. The caller must have read a whole header, so
        // that End is at least 3.
        if (packet.End == LightSocketConfig.MiddleProtocolSize)
            Refuse(packet, $"{GetType().Name}. Message without channelID. Msg: {packet.MessageID}, Connection: {packet.ConnectionID}");
        else if (packet.Buffer[LightSocketConfig.MiddleProtocolSize] is var channelID && channelID >= _logicChannels.Length)
            Refuse(packet, $"CRC Missmatch. ConnectionID: {packet.ConnectionID}, ChannelID: {channelID}");
        else
            _logicChannels[channelID].Receive(packet);
    }

    protected void ConnectChannels(ushort connectionID)
    {
        foreach (var channel in _logicChannels)
            channel.ClientConnected(connectionID);
    }

    protected void DisconnectChannels(ushort connectionID)
    {
        foreach (var channel in _logicChannels)
            channel.ClientDisconnected(connectionID);
        // Comes after the channels have let go of the connection, so a later peer with the same id
        // starts with no held bytes.
        _environment.ForgetConnection(connectionID);
    }

    protected void TickChannels()
    {
        foreach (var channel in _logicChannels)
            channel.Tick();
    }

    NetworkChannel FindChannel(Channels channel) => _logicChannels[_environment.Config.Channels.GetChannelID(channel)];

    void Refuse(in HighReceivedPacket packet, string reason)
    {
        // Reported before the drop, and a single malformed datagram is enough to end the
        // connection.
        _errorHandler.Process(new InvalidDataException(reason));
        DropConnection(packet.ConnectionID, DisconnectReason.SelfRequest);
    }

    NetworkChannel CreateLogicChannel(byte channelID, QosType qosType)
    {
        var config = _environment.Config;
        var reliable = new ReliableChannelSettings(
            config.ReliableDeliveryTimeout,
            config.ReliableResendTimeout,
            config.ReliableAckResendTimeout
        );
        // Reliable and ReliableSequenced share a class and timeouts and differ in isSequenced.
        // AllCostDelivery is the same class with its own timeouts: by default its resend timeout
        // is 20 ms instead of 200. An unknown type throws while the transport is constructed, not
        // at the first message.
        return qosType switch
        {
            QosType.Unreliable => new ChannelUnreliable(channelID, _environment),
            QosType.UnreliableSequenced => new ChannelUnreliableSequenced(channelID, _environment),
            QosType.Reliable => new ChannelReliable(channelID, _environment, reliable),
            QosType.ReliableSequenced => new ChannelReliable(channelID, _environment, reliable, isSequenced: true),
            QosType.AllCostDelivery => new ChannelReliable(
                channelID,
                _environment,
                new ReliableChannelSettings(
                    config.AllCostDeliveryTimeout,
                    config.AllCostDeliveryResendTimeout,
                    config.AllCostDeliveryAckResendTimeout
                )
            ),
            _ => throw new ArgumentOutOfRangeException(nameof(qosType), qosType, null),
        };
    }
}
