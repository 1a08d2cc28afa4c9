using System.Diagnostics;
using System.Net;
using App.Network;
using Core.ErrorHandling;
using Engine;
using LiteNetLib;
using LiteNetLib.Utils;
using NotEngineApplication.Network.UDP;

namespace Benchmarks.Net;

/// <summary>
/// The same messages over loopback through the battle's transport and through LiteNetLib: 30 steps a second as in a battle, then
/// as fast as it goes. A server and all its clients live in this process and are stepped by one thread; the processor time is
/// the process's own, less what the empty loop costs.
/// </summary>
public static class TransportsSideBySide
{
    const double Step = 1 / 30.0;
    const double Seconds = 3;

    enum Kind
    {
        SmallUnreliable,
        SmallReliable,
        LargeReliable,
    }

    public static void Run()
    {
        Console.WriteLine($"{"",-18}{"clients",8}  {"transport",-26}{"us/message",11}{"bytes/message",15}{"lost",8}{"flood, messages/s",20}");
        var loop = Pace(() => { }, Seconds, Step).Processor.TotalMicroseconds;
        foreach (var kind in Enum.GetValues<Kind>())
            foreach (var clients in (int[])[1, 64])
                foreach (var make in (Func<int, ITransports>[])[n => new Ours(n), n => new Lite(n, false), n => new Lite(n, true)])
                    Measure(kind, clients, make, loop);
    }

    static void Measure(Kind kind, int clients, Func<int, ITransports> make, double loop)
    {
        using var transports = make(clients);
        while (!transports.IsConnected)
        {
            transports.Tick();
            Thread.Sleep(5);
        }

        void Exchange()
        {
            transports.Send(kind);
            transports.Tick();
        }

        Pace(Exchange, 1, 0.002);
        Settle(transports);

        var (sent, received) = (transports.Sent, transports.Received);
        var pace = Pace(Exchange, Seconds, Step);
        Settle(transports);
        sent = transports.Sent - sent;
        received = transports.Received - received;

        var flooded = transports.Received;
        var flood = Pace(Exchange, 1, 0);
        flooded = transports.Received - flooded;

        Console.WriteLine(
            $"{kind,-18}{clients,8}  {transports,-26}{(pace.Processor.TotalMicroseconds - loop) / sent,11:f2}{(double)pace.Garbage / sent,15:f1}" +
            $"{1 - (double)received / sent,8:p1}{flooded / flood.Time.TotalSeconds,20:n0}");
    }

    /// <summary>Lets everything arrive that is on its way.</summary>
    static void Settle(ITransports transports) => Pace(transports.Tick, 0.5, 0.01);

    static (TimeSpan Processor, long Garbage, TimeSpan Time) Pace(Action step, double seconds, double every)
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        var garbage = GC.GetTotalAllocatedBytes(true);
        var processor = Environment.CpuUsage.TotalTime;
        var start = Stopwatch.GetTimestamp();
        for (var next = every; Stopwatch.GetElapsedTime(start).TotalSeconds < seconds; next += every)
        {
            step();
            var left = next - Stopwatch.GetElapsedTime(start).TotalSeconds;
            if (left > 0)
                Thread.Sleep(TimeSpan.FromSeconds(left));
        }

        return (Environment.CpuUsage.TotalTime - processor, GC.GetTotalAllocatedBytes(true) - garbage, Stopwatch.GetElapsedTime(start));
    }

    interface ITransports : IDisposable
    {
        bool IsConnected { get; }
        long Sent { get; }
        long Received { get; }

        /// <summary>One message from the server to every client, and for the small ones one from every client to the server.</summary>
        void Send(Kind kind);

        void Tick();
    }

    static int Length(Kind kind) => kind == Kind.LargeReliable ? 20_000 : 32;

    sealed class Ours : ITransports, IErrorHandler
    {
        readonly UDPNetworkServer _server;
        readonly UDPNetworkClient[] _clients;
        readonly Payload _payload = new();

        public Ours(int clients)
        {
            var (config, clock, logger) = (new UDPNetworkConnectionConfig(), new MachineClock(), new NetworkLogger());
            _server = new UDPNetworkServer(config, this, logger, clock);
            _server.StartServer(17770);
            _server.RegisterNetworkHandler(20, Count);
            _clients = [.. Enumerable.Range(0, clients).Select(_ => new UDPNetworkClient(config, this, logger, clock))];
            foreach (var client in _clients)
            {
                client.RegisterNetworkHandler(20, Count);
                client.CreateClient("127.0.0.1", 17770);
                client.Connect();
            }
        }

        public bool IsConnected => _clients.All(client => client.Connected.Value);
        public long Sent { get; private set; }
        public long Received { get; private set; }

        public void Send(Kind kind)
        {
            _payload.Length = Length(kind);
            var channel = kind == Kind.SmallUnreliable ? Channels.Unreliable : Channels.Reliable;
            foreach (var id in _server.Connections)
            {
                _server.SendMessageToClientByChannel(20, id, channel, _payload);
                Sent++;
            }

            if (kind == Kind.LargeReliable)
                return;
            foreach (var client in _clients)
            {
                client.SendMessageToServerByChannel(20, _payload, channel);
                Sent++;
            }
        }

        public void Tick()
        {
            _server.Tick();
            foreach (var client in _clients)
                client.Tick();
        }

        public void Process(Exception exception) => Console.WriteLine(exception);

        public void Dispose()
        {
            foreach (var client in _clients)
                client.StopClient();
            _server.StopServer();
        }

        public override string ToString() => "ours";

        void Count(Game.Battle.Net.NetMessage message)
        {
            if (message.Reader.ReadByte() == Payload.First)
                Received++;
        }
    }

    sealed class Payload : SMessageBase
    {
        public const byte First = 7;
        public static readonly byte[] Bytes = [First, .. new byte[20_000]];
        public int Length;

        public override void Serialize(SNetworkWriter writer) => writer.Write(Bytes, Length);
    }

    /// <summary>In its mode without threads of its own, which costs it less than the other one.</summary>
    sealed class Lite : ITransports, INetEventListener
    {
        readonly bool _nativeSockets;
        readonly NetManager _server;
        readonly NetManager[] _clients;
        readonly List<NetPeer> _peers = [];
        readonly NetDataWriter _writer = new();
        long _lastTick = Stopwatch.GetTimestamp();

        public Lite(int clients, bool nativeSockets)
        {
            _nativeSockets = nativeSockets;
            _server = Create(17771);
            _clients = [.. Enumerable.Range(0, clients).Select(_ => Create(0))];
            foreach (var client in _clients)
                client.Connect("127.0.0.1", 17771, "");
        }

        public bool IsConnected => _clients.All(client => client.FirstPeer?.ConnectionState == ConnectionState.Connected);
        public long Sent { get; private set; }
        public long Received { get; private set; }

        public void Send(Kind kind)
        {
            _writer.Reset();
            _writer.Put(Payload.Bytes, 0, Length(kind));
            var method = kind == Kind.SmallUnreliable ? DeliveryMethod.Unreliable : DeliveryMethod.ReliableUnordered;
            foreach (var peer in _peers)
            {
                peer.Send(_writer, method);
                Sent++;
            }

            if (kind == Kind.LargeReliable)
                return;
            foreach (var client in _clients)
            {
                client.FirstPeer.Send(_writer, method);
                Sent++;
            }
        }

        public void Tick()
        {
            var now = Stopwatch.GetTimestamp();
            var elapsed = (float)Stopwatch.GetElapsedTime(_lastTick, now).TotalMilliseconds;
            _lastTick = now;
            Tick(_server, elapsed);
            foreach (var client in _clients)
                Tick(client, elapsed);
        }

        public void Dispose()
        {
            foreach (var client in _clients)
                client.Stop();
            _server.Stop();
        }

        public override string ToString() => _nativeSockets ? "LiteNetLib, native sockets" : "LiteNetLib";

        public void OnConnectionRequest(ConnectionRequest request) => request.Accept();

        public void OnPeerConnected(NetPeer peer)
        {
            if (peer.NetManager == _server)
                _peers.Add(peer);
        }

        public void OnNetworkReceive(NetPeer peer, NetPacketReader reader, byte channelNumber, DeliveryMethod deliveryMethod)
        {
            if (reader.GetByte() == Payload.First)
                Received++;
            reader.Recycle();
        }

        public void OnPeerDisconnected(NetPeer peer, DisconnectInfo disconnectInfo) => _peers.Remove(peer);

        public void OnNetworkError(IPEndPoint endPoint, System.Net.Sockets.SocketError socketError) => Console.WriteLine(socketError);

        public void OnNetworkReceiveUnconnected(IPEndPoint remoteEndPoint, NetPacketReader reader, UnconnectedMessageType messageType) =>
            reader.Recycle();

        public void OnNetworkLatencyUpdate(NetPeer peer, int latency)
        {
        }

        static void Tick(NetManager manager, float elapsed)
        {
            manager.PollEvents();
            manager.ManualUpdate(elapsed);
        }

        NetManager Create(int port)
        {
            var manager = new NetManager(this) { UseNativeSockets = _nativeSockets, IPv6Enabled = false };
            manager.StartInManualMode(port);
            return manager;
        }
    }
}
