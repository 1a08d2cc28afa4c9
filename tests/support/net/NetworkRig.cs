using Core.ErrorHandling;
using NotEngineApplication.Network.UDP;

namespace Tests.Net;

/// <summary>A game server and its clients in one process, on one clock and one lossy network, stepped by hand.</summary>
public sealed class NetworkRig : IErrorHandler, IUdpLogger
{
    public const int Port = 7777;

    readonly List<UDPNetworkClient> _clients = [];

    public NetworkRig(int seed = 1, UDPNetworkConnectionConfig? config = null)
    {
        Config = config ?? new UDPNetworkConnectionConfig();
        Network = new LossyNetwork(Clock, seed);
        Server = new UDPNetworkServer(Config, this, this, Clock, Network.CreateSocket);
        Server.StartServer(Port);
    }

    public ManualClock Clock { get; } = new();
    public LossyNetwork Network { get; }
    public UDPNetworkConnectionConfig Config { get; }
    public UDPNetworkServer Server { get; }
    public IReadOnlyList<UDPNetworkClient> Clients => _clients;

    /// <summary>What the transports and their handlers reported.</summary>
    public List<Exception> Errors { get; } = [];

    /// <summary>The warnings and errors that the transports logged.</summary>
    public List<string> Warnings { get; } = [];

    /// <summary>A client that knows the server and has not called it yet.</summary>
    public UDPNetworkClient AddClient()
    {
        var client = new UDPNetworkClient(Config, this, this, Clock, Network.CreateSocket);
        client.CreateClient("127.0.0.1", Port);
        _clients.Add(client);
        return client;
    }

    /// <summary>Adds clients and waits until all of them are connected.</summary>
    public UDPNetworkClient[] Connect(int count)
    {
        var clients = Enumerable.Range(0, count).Select(_ => AddClient()).ToArray();
        foreach (var client in clients)
            client.Connect();
        RunUntil(() => clients.All(client => client.Connected.Value));
        return clients;
    }

    /// <summary>One fixed step: the server first, then the clients in the order in which they were added.</summary>
    public void Step()
    {
        Clock.Advance(World.FixedStep);
        Server.Tick();
        foreach (var client in _clients)
            client.Tick();
    }

    public void Run(double seconds)
    {
        for (var end = Clock.Now + seconds; Clock.Now < end; )
            Step();
    }

    /// <summary>Steps until the condition holds, and fails when it does not within so many seconds of the rig's clock.</summary>
    public void RunUntil(Func<bool> condition, double maxSeconds = 30)
    {
        for (var end = Clock.Now + maxSeconds; !condition(); )
        {
            Assert.True(
                Clock.Now < end,
                $"Not reached within {maxSeconds} seconds. Reported: {string.Join("; ", Errors.Select(e => e.Message).Concat(Warnings))}"
            );
            Step();
        }
    }

    void IErrorHandler.Process(Exception exception) => Errors.Add(exception);

    void IUdpLogger.Info(string message) { }

    void IUdpLogger.Warning(string message) => Warnings.Add(message);

    void IUdpLogger.Error(string message) => Warnings.Add(message);

    void IUdpLogger.Exception(Exception error) => Errors.Add(error);
}
