/*
 * Puts a rising number between the channel id and the body of each datagram, and on arrival
 * dispatches only numbers above the highest taken so far. Both counters live per connection, from
 * ClientConnected to ClientDisconnected.
 */
using System.Buffers.Binary;

namespace NotEngineApplication.Network.UDP;

/// <summary>Numbers its messages and drops those that a newer one has overtaken.</summary>
sealed class ChannelUnreliableSequenced(byte channelID, ChannelEnvironment environment) : NetworkChannel(channelID, environment)
{
    const int NumberOffset = ChannelIDOffset + 1;
    const int BodyOffset = NumberOffset + sizeof(uint);

    readonly Dictionary<ushort, Counters> _connections = [];

    public override void Send(byte messageID, ushort connectionID, SMessageBase message)
    {
        if (!Environment.TryEncodeDatagram(messageID, connectionID, message, BodyOffset, out var datagram))
            return;
        datagram[ChannelIDOffset] = ChannelID;
        // Incremented before writing, so the first number is 1; a receiver starts at 0 and would
        // drop a 0.
        BinaryPrimitives.WriteUInt32LittleEndian(datagram[NumberOffset..], ++_connections[connectionID].Outgoing);
        Environment.Send(messageID, connectionID, datagram);
    }

    public override void Receive(in HighReceivedPacket packet)
    {
        if (packet.End < BodyOffset)
            return;

        var number = BinaryPrimitives.ReadUInt32LittleEndian(packet.Buffer.AsSpan(NumberOffset));
        var counters = _connections[packet.ConnectionID];
        // After 5 and then 7, a late 6 and a second 7 are both dropped.
        if (number <= counters.Incoming)
            return;

        // Stored before dispatching, so the number already counts while the handler runs.
        counters.Incoming = number;
        Environment.Dispatch(packet.MessageID, packet.ConnectionID, packet.Buffer, BodyOffset, packet.End);
    }

    public override void ClientConnected(ushort connectionID) => _connections.Add(connectionID, new Counters());

    public override void ClientDisconnected(ushort connectionID) => _connections.Remove(connectionID);

    sealed class Counters
    {
        public uint Outgoing;
        public uint Incoming;
    }
}
