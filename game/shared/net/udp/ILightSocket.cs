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

/// <summary>A datagram of an established connection. Its header is read; the body lies between there and <paramref name="End"/>.</summary>
public readonly record struct HighReceivedPacket(byte MessageID, ushort ConnectionID, byte[] Buffer, int End);
