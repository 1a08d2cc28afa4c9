using System.Net;
using System.Net.Sockets;
using App.Network;
using App.Network.TCP;
using Core.ErrorHandling;
using EngineCore.CoroutineSystem;

namespace Tests.Net;

/// <summary>
/// TCP servers and clients in one process, over real sockets on loopback, on a clock that only the test moves.
/// Every error that the test does not take out of <see cref="Errors"/> fails it.
/// </summary>
public sealed class TcpRig : IErrorHandler, IDisposable
{
    public const int MaxConnections = 60;

    const int FramesPerTick = 5;
    const float FrameTime = 1 / 60f;

    readonly ManualClock _clock = new();
    readonly TimeProviderManual _frames = new(FrameTime);
    readonly List<IDisposable> _ends = [];

    public TcpRig(NetworkTransportConfig? config = null)
    {
        World = new World(new Host { Clock = _clock });
        Scheduler = new CoroutineManager { TimeProvider = _frames };
        Scheduler.OnError += (_, exception) => Errors.Add(exception);
        Environment = NetworkTransportEnvironment.Create(
            Scheduler,
            this,
            World,
            config ?? new NetworkTransportConfig { DisconnectTimeoutMS = 3000, ServerMaxConnectionsCount = MaxConnections }
        );
    }

    public World World { get; }
    public CoroutineManager Scheduler { get; }
    public NetworkTransportEnvironment Environment { get; }
    public List<Exception> Errors { get; } = [];
    public int Port { get; private set; }

    public void Process(Exception exception) => Errors.Add(exception);

    /// <summary>Advances the clock without a step, as a slow handler does.</summary>
    public void Advance(double seconds) => _clock.Advance(seconds);

    /// <summary>Five frames, in which the transports have at least one update.</summary>
    public void Tick()
    {
        for (var frame = 0; frame < FramesPerTick; frame++)
        {
            _clock.Advance(FrameTime);
            _frames.Update();
        }
    }

    /// <summary>Steps with short real pauses, in which the sockets deliver what was sent.</summary>
    public void Run(double seconds)
    {
        var end = _clock.Now + seconds;
        for (var ticks = 0; _clock.Now < end; ticks++)
        {
            Tick();
            if (ticks % 3 == 0)
                Thread.Sleep(1);
        }
    }

    /// <summary>
    /// Steps until the condition holds. The manual clock stands still, because sockets need real time and nothing may time out meanwhile.
    /// </summary>
    public void Until(Func<bool> isSo)
    {
        var giveUp = DateTime.UtcNow.AddSeconds(20);
        while (!isSo())
        {
            Assert.True(DateTime.UtcNow < giveUp, $"It never came to be. Errors: {string.Join(" ", Errors)}");
            for (var frame = 0; frame < FramesPerTick; frame++)
                _frames.Update();
            Thread.Sleep(1);
        }
    }

    /// <summary>The one error that had to be reported.</summary>
    public T TakeError<T>()
        where T : Exception
    {
        var error = Assert.IsType<T>(Assert.Single(Errors));
        Errors.Clear();
        return error;
    }

    /// <summary>A server on a port that was free.</summary>
    public TCPNetworkServer Server()
    {
        var server = new TCPNetworkServer(Environment);
        do
        {
            Port = Random.Shared.Next(20_000, 32_000);
            server.SetConfig(new NetConfig { port = Port });
            server.StartServer();
        } while (Errors.RemoveAll(error => error is SetupException) > 0);
        _ends.Add(server);
        return server;
    }

    public TCPNetworkClient IdleClient()
    {
        var client = new TCPNetworkClient(Environment);
        client.Initialize();
        _ends.Add(client);
        return client;
    }

    /// <summary>A client that is connected on both ends.</summary>
    public TCPNetworkClient Client(TCPNetworkServer server)
    {
        var before = server.ConnectedCount;
        var client = IdleClient();
        Connect(client);
        Until(() => client.IsConnected && server.ConnectedCount > before);
        return client;
    }

    /// <summary>Begins an attempt. If it fails, that is among the errors.</summary>
    public void Connect(TCPNetworkClient client, int? port = null) =>
        Scheduler.StartCoroutine(client.StartConnection("127.0.0.1", port ?? Port));

    /// <summary>A peer that speaks bytes, not messages.</summary>
    public Socket RawClient(string address = "127.0.0.1")
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        socket.Bind(new IPEndPoint(IPAddress.Parse(address), 0));
        socket.Connect(IPAddress.Loopback, Port);
        _ends.Add(socket);
        return socket;
    }

    /// <summary>Ends a client before the rig does.</summary>
    public void Drop(ref Socket? rawClient)
    {
        if (rawClient is null)
            return;
        _ends.Remove(rawClient);
        rawClient.Dispose();
        rawClient = null;
    }

    public void Dispose()
    {
        foreach (var end in _ends)
            end.Dispose();
        Tick();
        World.Dispose();
        Assert.Empty(Errors);
    }
}
