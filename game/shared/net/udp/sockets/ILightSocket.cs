using System.Net;

namespace NotEngineApplication.Network.UDP;

/// <summary>
/// A non-blocking datagram socket. Normal UDP failures, such as loss or an unreachable peer, are ignored; a broken socket throws a
/// <see cref="System.Net.Sockets.SocketException"/>.
/// </summary>
public interface ILightSocket
{
    /// <summary>Restricts the socket to one peer and discards datagrams received earlier.</summary>
    void Connect(IPEndPoint remote);

    void Listen(int port);

    /// <summary>Sends a datagram to the connected peer.</summary>
    void Send(ReadOnlySpan<byte> datagram);

    void SendTo(SocketAddress peer, ReadOnlySpan<byte> datagram);

    /// <summary>The next datagram that waits; false when there is none.</summary>
    bool Receive(out LowReceivedPacket packet);

    void Close();
}

/// <summary>A datagram of an established connection. Its header is read; the body lies between there and <paramref name="End"/>.</summary>
public readonly record struct HighReceivedPacket(byte MessageID, ushort ConnectionID, byte[] Buffer, int End);
