using System.Buffers.Binary;
using System.Net;

namespace NotEngineApplication.Network.UDP;

/// <summary>
/// Sends and receives datagrams without ever waiting. What UDP may do at any time (lose a datagram, find no one at the other
/// end) never leaves it; a socket that no longer works throws a <see cref="System.Net.Sockets.SocketException"/>.
/// </summary>
public interface ILightSocket
{
    /// <summary>From now on only this peer is heard, and nothing that came in before.</summary>
    void Connect(IPEndPoint remote);

    void Listen(int port);

    /// <summary>To the connected peer.</summary>
    void Send(ReadOnlySpan<byte> datagram);

    void SendTo(SocketAddress peer, ReadOnlySpan<byte> datagram);

    /// <summary>The next datagram that waits; false when there is none.</summary>
    bool Receive(out LowReceivedPacket packet);

    void Close();
}

/// <summary>A received datagram, good until the next one is received.</summary>
/// <param name="Sender">Refilled for the next datagram; copy it to keep it.</param>
public readonly record struct LowReceivedPacket(SocketAddress? Sender, byte[] Buffer, int Length)
{
    /// <summary>Has its header, or is one of the two that need none. Behind a shorter one lie the bytes of earlier datagrams.</summary>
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

/// <summary>A datagram of an established connection. Its header is read; the body lies between there and <paramref name="End"/>.</summary>
public readonly record struct HighReceivedPacket(byte MessageID, ushort ConnectionID, byte[] Buffer, int End);
