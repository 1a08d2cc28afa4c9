using System.Buffers.Binary;

namespace NotEngineApplication.Network.UDP;

/// <summary>The layout of reliable-channel datagrams. All begin with the channel id and the message number.</summary>
static class ReliableDatagram
{
    public const int NumberOffset = LightSocketConfig.MiddleProtocolSize + 1;
    public const int NumberEnd = NumberOffset + sizeof(uint);

    // A fragment: its index, how many there are, then its part of the body.
    public const int IndexOffset = NumberEnd;
    public const int CountOffset = IndexOffset + sizeof(ushort);
    public const int BodyOffset = CountOffset + sizeof(ushort);

    // An acknowledgement: the length of the bits, then one bit for each fragment that arrived.
    public const int ArrivedLengthOffset = NumberEnd;
    public const int ArrivedOffset = ArrivedLengthOffset + sizeof(ushort);

    public static uint ReadNumber(in HighReceivedPacket packet) =>
        BinaryPrimitives.ReadUInt32LittleEndian(packet.Buffer.AsSpan(NumberOffset));

    public static ushort ReadUInt16(in HighReceivedPacket packet, int offset) =>
        BinaryPrimitives.ReadUInt16LittleEndian(packet.Buffer.AsSpan(offset));

    public static void Write(Span<byte> datagram, byte channelID, uint number)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(datagram[NumberOffset..], number);
        datagram[NumberOffset - 1] = channelID;
    }

    public static void WriteUInt16(Span<byte> datagram, int offset, int value) =>
        BinaryPrimitives.WriteUInt16LittleEndian(datagram[offset..], (ushort)value);
}
