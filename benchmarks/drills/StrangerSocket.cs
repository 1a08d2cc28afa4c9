using System.Net;
using System.Net.Sockets;
using NotEngineApplication.Network.UDP;

namespace Benchmarks.Drills;

/// <summary>A datagram socket of a machine of its own, because a game server admits only some connections from each.</summary>
sealed class StrangerSocket : ILightSocket
{
    static ushort _machines;

    readonly byte[] _datagram = new byte[ushort.MaxValue];
    Socket? _socket;

    /// <summary>The address of the strangers who come from one machine. Servers tell them from the honest players by it.</summary>
    public static IPAddress Address { get; } = IPAddress.Parse("127.0.0.2");

    /// <summary>All that strangers have received.</summary>
    public static long BytesReceived { get; private set; }

    public void Connect(IPEndPoint remote)
    {
        Close();
        _socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };
        _machines++;
        _socket.Bind(new IPEndPoint(new IPAddress([127, 1, (byte)(_machines >> 8), (byte)_machines]), 0));
        _socket.Connect(remote);
    }

    // A full buffer or a server that has ended loses the datagram.
    public void Send(ReadOnlySpan<byte> datagram) => _socket!.Send(datagram, SocketFlags.None, out _);

    public bool Receive(out LowReceivedPacket packet)
    {
        var length = _socket?.Receive(_datagram, SocketFlags.None, out _) ?? 0;
        packet = new(null, _datagram, length);
        BytesReceived += length;
        return length > 0;
    }

    public void Close() => _socket?.Dispose();

    void ILightSocket.Listen(int port) => throw new NotSupportedException();

    void ILightSocket.SendTo(SocketAddress peer, ReadOnlySpan<byte> datagram) => throw new NotSupportedException();
}
