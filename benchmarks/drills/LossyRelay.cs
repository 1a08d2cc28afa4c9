using System.Net;
using NotEngineApplication.Network.UDP;
using Tests.Net;

namespace Benchmarks.Drills;

/// <summary>Stands in for a game server on a <see cref="LossyNetwork"/>, and passes all datagrams to and from the real one.</summary>
sealed class LossyRelay : IDisposable
{
    readonly ILightSocket _standIn;
    readonly IPEndPoint _server;
    readonly Dictionary<SocketAddress, LightSocketLowLevel> _sockets = [];

    public LossyRelay(LossyNetwork network, int port)
    {
        _server = new(IPAddress.Loopback, port);
        _standIn = network.CreateSocket();
        _standIn.Listen(port);
    }

    public void Tick()
    {
        while (_standIn.Receive(out var packet))
        {
            if (!_sockets.TryGetValue(packet.Sender!, out var socket))
            {
                socket = new();
                socket.Connect(_server);
                _sockets.Add(packet.Sender!, socket);
            }
            socket.Send(packet.Buffer.AsSpan(0, packet.Length));
        }
        foreach (var (client, socket) in _sockets)
            while (socket.Receive(out var packet))
                _standIn.SendTo(client, packet.Buffer.AsSpan(0, packet.Length));
    }

    public void Dispose()
    {
        foreach (var socket in _sockets.Values)
            socket.Close();
    }
}
