using System.Buffers.Binary;
using System.Net;

namespace NotEngineApplication.Network.UDP;

/// <summary>A received datagram, good until the next one is received.</summary>
/// <param name="Sender">Refilled for the next datagram; copy it to keep it.</param>
public readonly record struct LowReceivedPacket(SocketAddress? Sender, byte[] Buffer, int Length)
{
    /// <summary>
    /// True if the datagram has its header or is one of the two one-byte messages. A shorter one would expose stale bytes.
    /// </summary>
    public bool IsWhole => HasHeader || Length == 1 && MessageID is NetworkMessageTypes.ConnectRequest or NetworkMessageTypes.Disconnect;

    public byte MessageID => Buffer[0];

    /// <summary>0, which no connection has, when there is no header.</summary>
    public ushort ConnectionID => HasHeader ? BinaryPrimitives.ReadUInt16LittleEndian(Buffer.AsSpan(1)) : (ushort)0;

    bool HasHeader => Length >= LightSocketConfig.MiddleProtocolSize;

    public static void WriteHeader(Span<byte> datagram, byte messageID, ushort connectionID)
    {
        BinaryPrimitives.WriteUInt16LittleEndian(datagram[1..], connectionID);
        datagram[0] = messageID;
    }
}
