using System.Net;
using NotEngineApplication.Network.UDP;

namespace Tests.Net;

/// <summary>Speaks to a transport in plain bytes, written as hexadecimal text.</summary>
public sealed class RawPeer
{
    readonly ILightSocket _socket;
    readonly bool _isServer;
    SocketAddress? _client;

    RawPeer(ILightSocket socket, bool isServer)
    {
        _socket = socket;
        _isServer = isServer;
    }

    /// <summary>Speaks to a server.</summary>
    public static RawPeer Client(LossyNetwork network, int port, string machine = "127.0.0.1")
    {
        var socket = network.CreateSocket(IPAddress.Parse(machine));
        socket.Connect(new IPEndPoint(IPAddress.Loopback, port));
        return new RawPeer(socket, false);
    }

    /// <summary>Speaks to the client that spoke last.</summary>
    public static RawPeer Server(LossyNetwork network, int port)
    {
        var socket = network.CreateSocket();
        socket.Listen(port);
        return new RawPeer(socket, true);
    }

    public void Send(string hex) => Send(Convert.FromHexString(hex.Replace(" ", "")));

    public void Send(ReadOnlySpan<byte> datagram)
    {
        if (_isServer)
            _socket.SendTo(_client!, datagram);
        else
            _socket.Send(datagram);
    }

    /// <summary>Everything that came in since the last call.</summary>
    public string[] Receive()
    {
        var received = new List<string>();
        while (_socket.Receive(out var packet))
        {
            received.Add(Convert.ToHexString(packet.Buffer, 0, packet.Length));
            _client = packet.Sender;
        }

        return [.. received];
    }

    public void Close() => _socket.Close();
}
