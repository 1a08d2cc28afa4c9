/*
 * Wraps a non-blocking IPv4 UDP socket, used either connected to one peer or listening for many.
 * Connect or Listen chooses the mode, and Receive takes a different path in each. Errors that come
 * with UDP's normal losses are swallowed, while others surface as a SocketException. The receive
 * buffer and the sender address are shared by successive datagrams, so a packet has to be used
 * before the next Receive.
 */
using System.Net;
using System.Net.Sockets;

namespace NotEngineApplication.Network.UDP;

/// <summary>A datagram socket of the system.</summary>
public sealed class LightSocketLowLevel : ILightSocket
{
    const int BUFFER_SIZE = 512000;

    /// <summary>
    /// Pinned, so the system can write to it without pinning it for each call. It is not cleared:
    /// only the first Length bytes of a packet mean anything.
    /// </summary>
    readonly byte[] _byteBuffer = GC.AllocateUninitializedArray<byte>(BUFFER_SIZE, pinned: true);
    readonly SocketAddress _sender = new(AddressFamily.InterNetwork);
    Socket _socket = Create();
    bool _connectedMode;

    public EndPoint? LocalEndPoint => _socket.LocalEndPoint;

    public void Connect(IPEndPoint remote)
    {
        // A used socket may still hold datagrams from before, so a new one replaces it. It is
        // created before the old one is disposed, so that a failure to create leaves the old one
        // in place.
        if (_socket.IsBound)
        {
            var fresh = Create();
            _socket.Dispose();
            _socket = fresh;
        }

        _socket.Connect(remote);
        _connectedMode = true;
    }

    public void Listen(int port) => _socket.Bind(new IPEndPoint(IPAddress.Any, port));

    public void Send(ReadOnlySpan<byte> datagram)
    {
        // This overload returns the error instead of throwing, so a full send buffer costs no
        // exception; the datagram is simply lost.
        _socket.Send(datagram, SocketFlags.None, out var error);
        if (!IsHarmless(error))
            throw new SocketException((int)error);
    }

    public void SendTo(SocketAddress peer, ReadOnlySpan<byte> datagram)
    {
        try
        {
            _socket.SendTo(datagram, SocketFlags.None, peer);
        }
        catch (SocketException e) when (IsHarmless(e.SocketErrorCode))
        {
        }
    }

    /// <summary>
    /// Goes on past empty datagrams and harmless errors until there is a datagram to return or
    /// nothing waits. Stopping at the first of them would hide the datagrams behind it.
    /// </summary>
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

            // Empty datagrams say nothing, and an error that is harmless says only that an earlier datagram was lost.
            if (error == SocketError.Success && length > 0)
            {
                // A connected socket hears one peer only, so there is no sender to report.
                packet = new LowReceivedPacket(_connectedMode ? null : _sender, _byteBuffer, length);
                return true;
            }
        }
    }

    public void Close() => _socket.Dispose();

    SocketError ReceiveOne(out int length)
    {
        // With the out parameter an empty queue comes back as WouldBlock, so no poll is needed
        // first.
        if (_connectedMode)
        {
            length = _socket.Receive(_byteBuffer, SocketFlags.None, out var error);
            return error;
        }

        length = 0;
        // Asked first because receiving from nobody throws. The number of waiting bytes would not do: it is 0 before an empty datagram.
        if (!_socket.Poll(0, SelectMode.SelectRead))
            return SocketError.WouldBlock;
        try
        {
            length = _socket.ReceiveFrom(_byteBuffer, SocketFlags.None, _sender);
            return SocketError.Success;
        }
        catch (SocketException e)
        {
            // Turned into a code so that Receive judges errors the same way in both modes.
            return e.SocketErrorCode;
        }
    }

    static Socket Create() => new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp)
    {
        Blocking = false,
        SendBufferSize = BUFFER_SIZE,
        ReceiveBufferSize = BUFFER_SIZE,
    };

    /// <summary>A refused connection is one: the port of a game server that is still starting answers so.</summary>
    static bool IsHarmless(SocketError error) => error is SocketError.Success or SocketError.WouldBlock or SocketError.TryAgain
        or SocketError.Interrupted or SocketError.ConnectionReset or SocketError.ConnectionRefused or SocketError.MessageSize;
}
