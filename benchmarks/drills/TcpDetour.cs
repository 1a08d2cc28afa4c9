using System.Net;
using System.Net.Sockets;

namespace Benchmarks.Drills;

/// <summary>Leads connections to a local port on by way of the strangers' address.</summary>
sealed class TcpDetour : IDisposable
{
    readonly int _target;
    readonly int _answerBytesPerFrame;
    readonly TcpListener _entrance = new(IPAddress.Loopback, 0);
    readonly List<(Socket Client, Socket Server)> _connections = [];
    readonly byte[] _bytes = new byte[1 << 16];

    /// <param name="answerBytesPerFrame">How much each client reads of its answers in a frame, at most.</param>
    public TcpDetour(int target, int answerBytesPerFrame = 1 << 16)
    {
        _target = target;
        _answerBytesPerFrame = answerBytesPerFrame;
        _entrance.Start();
    }

    public int Port => ((IPEndPoint)_entrance.LocalEndpoint).Port;

    public void Tick()
    {
        while (_entrance.Pending())
        {
            var server = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            server.Bind(new IPEndPoint(StrangerSocket.Address, 0));
            server.Connect(IPAddress.Loopback, _target);
            server.Blocking = false;
            var client = _entrance.AcceptSocket();
            client.Blocking = false;
            _connections.Add((client, server));
        }
        _connections.RemoveAll(pair =>
        {
            if (Pass(pair.Client, pair.Server, _bytes.Length) && Pass(pair.Server, pair.Client, _answerBytesPerFrame))
                return false;
            Close(pair);
            return true;
        });
    }

    public void Dispose()
    {
        _entrance.Dispose();
        _connections.ForEach(Close);
    }

    /// <summary>Takes only what the other side accepts at once. False if one side has closed.</summary>
    bool Pass(Socket from, Socket to, int maxLength)
    {
        var length = from.Receive(_bytes, 0, maxLength, SocketFlags.Peek, out var error);
        if (error == SocketError.WouldBlock)
            return true;
        if (length == 0)
            return false;
        var sent = to.Send(_bytes, 0, length, SocketFlags.None, out error);
        if (sent > 0)
            from.Receive(_bytes, 0, sent, SocketFlags.None);
        return error is SocketError.Success or SocketError.WouldBlock;
    }

    static void Close((Socket Client, Socket Server) pair)
    {
        pair.Client.Dispose();
        pair.Server.Dispose();
    }
}
