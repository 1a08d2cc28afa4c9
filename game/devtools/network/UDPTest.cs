/*
 * Sends random bytes from a client socket to a server socket and back, logging size and byte sum
 * at each stage. Started connects the pair, and Frame polls both without blocking. As Frame reads
 * the client, then the server, and sends last, a datagram sent in one frame is echoed in the next
 * at the earliest and read by the client in the one after.
 */
using System.Net;
using System.Net.Sockets;

namespace Game.DevTools;

/// <summary>Q sends a random datagram between two plain sockets on this machine, and the receiver sends it back.</summary>
public sealed class UDPTest : Component
{
    public const int DefaultPort = 4568;
    /// <summary>
    /// One mebibyte exceeds the largest possible UDP datagram, so a receive never cuts one off.
    /// </summary>
    const int BufferSize = 1 << 20;

    readonly byte[] _clientBuffer = new byte[BufferSize];
    readonly byte[] _serverBuffer = new byte[BufferSize];
    Socket? _client;
    Socket? _server;

    /// <summary>0 takes a free port.</summary>
    public int Port { get; set; } = DefaultPort;

    public int MinSendSize { get; set; } = 1000;

    /// <summary>The exclusive upper limit of the random size, in bytes.</summary>
    public int MaxSendSize { get; set; } = 1200;

    MessageConsole Console => World.Host.Console;

    protected override void Started()
    {
        _server = CreateSocket();
        // Binding precedes the client's Connect because, with port 0, the system chooses the real
        // port here and LocalEndPoint then reports it.
        _server.Bind(new IPEndPoint(IPAddress.Loopback, Port));
        _client = CreateSocket();
        // For UDP this makes no handshake. It only fixes the peer, so that Send and Receive need
        // no address.
        _client.Connect(_server.LocalEndPoint!);
    }

    protected override void Frame()
    {
        if (_client is null || _server is null)
            return;
        ReceiveAsClient(_client);
        EchoAsServer(_server);
        if (World.Input.IsPressed(Key.Q))
            Send(_client);
    }

    protected override void Destroyed()
    {
        _client?.Dispose();
        _server?.Dispose();
    }

    static Socket CreateSocket() => new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { SendBufferSize = BufferSize };

    /// <summary>
    /// An int is wide enough: even a full buffer of bytes of 255 adds up to 267,386,880.
    /// </summary>
    static int Sum(byte[] bytes, int count) => bytes.Take(count).Sum(value => value);

    void ReceiveAsClient(Socket client)
    {
        try
        {
            // Receive would block the frame if nothing were waiting, so Available is asked first.
            while (client.Available > 0)
            {
                var size = client.Receive(_clientBuffer);
                Console.Error($"Client receive, size: {size}, summ: {Sum(_clientBuffer, size)}");
            }
        }
        catch (SocketException error)
        {
            Console.Error($"Client: {error}");
        }
    }

    void EchoAsServer(Socket server)
    {
        // ReceiveFrom replaces this with the real sender, to whom the answer goes. The initial
        // value only supplies the address family.
        EndPoint sender = new IPEndPoint(IPAddress.Any, 0);
        // Stays -1 if nothing arrives, which skips the answer below.
        var size = -1;
        try
        {
            while (server.Available > 0)
            {
                size = server.ReceiveFrom(_serverBuffer, ref sender);
                Console.Error($"Server receive, size: {size}, summ: {Sum(_serverBuffer, size)}");
            }
        }
        catch (SocketException error)
        {
            Console.Error($"Server: {error}");
        }
        try
        {
            if (size >= 0)
                server.SendTo(_serverBuffer.AsSpan(0, size), sender);
        }
        catch (SocketException error)
        {
            Console.Error($"Server send: {error}");
        }
    }

    void Send(Socket client)
    {
        var random = World.Host.Random;
        var datagram = new byte[random.Int(MinSendSize, MaxSendSize)];
        for (var i = 0; i < datagram.Length; i++)
            datagram[i] = (byte)random.Int(0, byte.MaxValue);
        // DatagramsScene joins the digits of this line and of the client's line and compares them,
        // so both must hold the same numbers in the same order.
        Console.Error($"Send to server, size: {datagram.Length} summ: {Sum(datagram, datagram.Length)}");
        client.Send(datagram);
    }
}
