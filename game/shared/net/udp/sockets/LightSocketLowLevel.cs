using System.Net;
using System.Net.Sockets;

namespace NotEngineApplication.Network.UDP;

/// <summary>A datagram socket of the system.</summary>
public sealed class LightSocketLowLevel : ILightSocket
{
    const int SendBufferSize = 512000;

    /// <summary>
    /// A game server reads its socket once a step. In a smaller buffer, a stranger's flood of tiny datagrams would crowd out those of the
    /// players in between. The system may grant less.
    /// </summary>
    const int ReceiveBufferSize = 4 << 20;

    // No datagram is longer.
    readonly byte[] _byteBuffer = new byte[ushort.MaxValue];
    readonly SocketAddress _sender = new(AddressFamily.InterNetwork);
    Socket _socket = Create();
    bool _connectedMode;

    public EndPoint? LocalEndPoint => _socket.LocalEndPoint;

    public void Connect(IPEndPoint remote)
    {
        // After a failed attempt, the runtime would go on with a socket that blocks.
        _socket.Dispose();
        _socket = Create();
        _socket.Connect(remote);
        _connectedMode = true;
    }

    public void Listen(int port) => _socket.Bind(new IPEndPoint(IPAddress.Any, port));

    public void Send(ReadOnlySpan<byte> datagram)
    {
        _socket.Send(datagram, SocketFlags.None, out var error);
        if (!IsHarmless(error))
            throw new SocketException((int)error);
    }

    public void SendTo(SocketAddress peer, ReadOnlySpan<byte> datagram)
    {
        var error = OperatingSystem.IsLinux() ? LinuxSocket.SendTo(_socket.Handle, datagram, peer) : SendToManaged(peer, datagram);
        if (!IsHarmless(error))
            throw new SocketException((int)error);
    }

    public bool Receive(out LowReceivedPacket packet)
    {
        while (true)
        {
            var error = ReceiveOne(out var length);
            if (error is SocketError.WouldBlock or SocketError.TryAgain)
            {
                packet = default;
                return false;
            }

            if (!IsHarmless(error))
                throw new SocketException((int)error);

            // Any other harmless error says only that an earlier datagram was lost.
            if (error == SocketError.Success)
            {
                packet = new LowReceivedPacket(_connectedMode ? null : _sender, _byteBuffer, length);
                return true;
            }
        }
    }

    public void Close() => _socket.Dispose();

    SocketError ReceiveOne(out int length)
    {
        if (!_connectedMode)
            return OperatingSystem.IsLinux()
                ? LinuxSocket.ReceiveFrom(_socket.Handle, _byteBuffer, _sender, out length)
                : ReceiveFromManaged(out length);

        length = _socket.Receive(_byteBuffer, SocketFlags.None, out var error);
        return error;
    }

    SocketError ReceiveFromManaged(out int length)
    {
        length = 0;
        // Receiving with nothing pending throws. The pending byte count cannot be used, since it is 0 for an empty datagram.
        if (!_socket.Poll(0, SelectMode.SelectRead))
            return SocketError.WouldBlock;
        try
        {
            length = _socket.ReceiveFrom(_byteBuffer, SocketFlags.None, _sender);
            return SocketError.Success;
        }
        catch (SocketException e)
        {
            return e.SocketErrorCode;
        }
    }

    SocketError SendToManaged(SocketAddress peer, ReadOnlySpan<byte> datagram)
    {
        try
        {
            _socket.SendTo(datagram, SocketFlags.None, peer);
            return SocketError.Success;
        }
        catch (SocketException e)
        {
            return e.SocketErrorCode;
        }
    }

    static Socket Create() =>
        new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp)
        {
            Blocking = false,
            SendBufferSize = SendBufferSize,
            ReceiveBufferSize = ReceiveBufferSize,
        };

    /// <summary>Whether an error can be ignored. A refused connection can: a game server that is still starting causes it.</summary>
    static bool IsHarmless(SocketError error) =>
        error
            is SocketError.Success
                or SocketError.WouldBlock
                or SocketError.TryAgain
                or SocketError.Interrupted
                or SocketError.ConnectionReset
                or SocketError.ConnectionRefused
                or SocketError.MessageSize;
}
