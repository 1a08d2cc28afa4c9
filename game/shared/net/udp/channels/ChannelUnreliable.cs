/*
 * Sends each message as a single datagram, the channel id followed by the body, and hands arrivals
 * straight on without numbers, acknowledgements or state per connection.
 */
namespace NotEngineApplication.Network.UDP;

sealed class ChannelUnreliable(byte channelID, ChannelEnvironment environment) : NetworkChannel(channelID, environment)
{
    /// <summary>
    /// The channel id takes one byte, so the body starts right behind it.
    /// </summary>
    const int BodyOffset = ChannelIDOffset + 1;

    public override void Send(byte messageID, ushort connectionID, SMessageBase message)
    {
        if (!Environment.TryEncodeDatagram(messageID, connectionID, message, BodyOffset, out var datagram))
            return;
        datagram[ChannelIDOffset] = ChannelID;
        Environment.Send(messageID, connectionID, datagram);
    }

    public override void Receive(in HighReceivedPacket packet) =>
        Environment.Dispatch(packet.MessageID, packet.ConnectionID, packet.Buffer, BodyOffset, packet.End);
}
