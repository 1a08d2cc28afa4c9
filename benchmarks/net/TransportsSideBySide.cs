/*
 * Sends the same traffic through three set-ups, ours and LiteNetLib stepped or with threads, and
 * compares processor time, garbage, loss and throughput. Run first times an empty loop, then has
 * Measure build, connect, warm up, time, flood and dispose each set-up in turn. Pace is the
 * clockwork beneath these phases: it repeats a step at a fixed rate and reads the counters of the
 * whole process. Transports decides which messages are due and counts them, while Ours and Lite
 * only send, tick and report what arrives.
 */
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
/// The same messages over loopback through the battle's transport and through LiteNetLib: 30 steps a second as in a battle, then as fast as
/// it goes. Servers and clients live in this process and are stepped by one thread. The processor time is that of the process, less the
/// cost of an empty loop. With a single client, 16 servers run at once, because one pair costs too little beside the loop. Run it with
/// <c>dotnet run -c Release --project benchmarks -- transports</c>.
/// </summary>
public static class TransportsSideBySide
{
    const double Step = 1 / 30.0;
    const double Seconds = 4;

    /// <summary>
    /// EverySteps thins a message out: at 30 steps a second, 10 makes three a second and 20 makes
    /// one and a half.
    /// </summary>
    readonly record struct Message(int Length, bool IsReliable, bool IsFromServer, int EverySteps = 1);

    static readonly (string Name, Message[] Messages)[] _traffic =
    [
        ("small unreliable", [new(32, false, true), new(32, false, false)]),
        // LiteNetLib wins here, because it puts message and acknowledgement into one datagram. Our transport sends two, which alone cost
        // the operating system about as much as LiteNetLib needs in all.
        ("small reliable", [new(32, true, true), new(32, true, false)]),
        ("20 KB reliable", [new(20_000, true, true)]),
        // State and input in every step, an event now and then.
        ("like a battle", [new(300, false, true), new(30, false, false), new(30, true, true, 10), new(30, true, false, 20)]),
    ];

    /// <summary>
    /// Factories, not instances, so that a set-up exists only while it is measured. Ours must stay
    /// first, because Run takes the first cost as ours and the rest as the rivals'.
    /// </summary>
    static readonly Func<int, int, Transports>[] _transports =
    [
        (clients, port) => new Ours(clients, port),
        (clients, port) => new Lite(clients, port, hasThreads: false),
        (clients, port) => new Lite(clients, port, hasThreads: true),
    ];

    public static void Run()
    {
        Console.WriteLine(
            $"{"", -18}{"clients", 8}  {"transport", -24}{"us/message", 11}{"bytes/message", 15}{"lost", 8}{"flood, messages/s", 20}"
        );
        // Waking and sleeping cost processor time too. This must be measured with the same
        // duration and rate as the traffic, or subtracting it would be wrong.
        var loop = Pace(() => { }, Seconds, Step).Processor.TotalMicroseconds;
        foreach (var (name, messages) in _traffic)
        foreach (var clients in (int[])[1, 64])
        {
            // ToArray runs the measurements here, one after the other; each prints its own row.
            var costs = _transports.Select(make => Measure(name, messages, clients, make, loop)).ToArray();
            // The limits apply to the last kind of traffic only; the others are just printed.
            if (name != _traffic[^1].Name)
                continue;
            var rivals = costs[1..];
            // Time and garbage are each held against the better LiteNetLib set-up, which need not
            // be the same one for both.
            Limits.AtMost("processor time against LiteNetLib", costs[0].Time, rivals.Min(cost => cost.Time), "us/message");
            Limits.AtMost("garbage against LiteNetLib", costs[0].Garbage, rivals.Min(cost => cost.Garbage), "bytes/message");
        }
    }

    /// <summary>
    /// Returns microseconds of processor time and bytes of garbage for a message, both after the
    /// connections stand and the code is warm.
    /// </summary>
    static (double Time, double Garbage) Measure(string name, Message[] messages, int clients, Func<int, int, Transports> make, double loop)
    {
        // One client gives 16 pairs on the ports 17770 to 17785, 64 clients give a single server
        // on 17770.
        var pairs = Enumerable.Range(0, clients == 1 ? 16 : 1).Select(i => make(clients, 17770 + i)).ToArray();
        // The connections are made by ticking, so the loop has to tick while it waits.
        while (!pairs.All(pair => pair.IsConnected))
        {
            Tick();
            Thread.Sleep(5);
        }

        // Warms up until the runtime has optimised the code.
        Pace(Exchange, 1, 0.002);
        // Settling before and after keeps messages of the warm-up out of the count and lets the
        // last ones of the timed phase in. Otherwise the share of lost messages would be off.
        var before = Settle();
        var pace = Pace(Exchange, Seconds, Step);
        var after = Settle();
        // An interval of 0 leaves no time to sleep, so the steps follow each other without a
        // pause.
        var flood = Pace(Exchange, 1, 0);
        // Counts what arrived during the flood, not what was sent. Messages still in flight at its
        // end are left out.
        var flooded = pairs.Sum(pair => pair.Received) - after.Received;

        // With one client, the battle traffic makes about 258 messages for a pair in 120 steps
        // (120 + 120 + 12 + 6), and 4,128 for the 16 pairs.
        var sent = after.Sent - before.Sent;
        Console.WriteLine(
            $"{name, -18}{clients, 8}  {pairs[0], -24}{(pace.Processor.TotalMicroseconds - loop) / sent, 11:f2}{(double)pace.Garbage / sent, 15:f1}"
                + $"{1 - (double)(after.Received - before.Received) / sent, 8:p1}{flooded / flood.Time.TotalSeconds, 20:n0}"
        );
        // Frees the ports, which the next set-up uses again.
        foreach (var pair in pairs)
            pair.Dispose();
        return ((pace.Processor.TotalMicroseconds - loop) / sent, (double)pace.Garbage / sent);

        void Exchange()
        {
            foreach (var pair in pairs)
                pair.Send(messages);
            Tick();
        }

        void Tick()
        {
            foreach (var pair in pairs)
                pair.Tick();
        }

        // Waits until all messages in flight have arrived.
        (long Sent, long Received) Settle()
        {
            // Ticks for half a second at a time and stops when such a round brings nothing new.
            // The start value of -1 makes sure that at least one round runs.
            for (long before = -1; before != pairs.Sum(pair => pair.Received); )
            {
                before = pairs.Sum(pair => pair.Received);
                Pace(Tick, 0.5, 0.01);
            }

            return (pairs.Sum(pair => pair.Sent), pairs.Sum(pair => pair.Received));
        }
    }

    /// <summary>
    /// Repeats the step until the time is up and returns what the process used meanwhile. Threads
    /// of the transports are included, so LiteNetLib's own threads don't get their work for free.
    /// </summary>
    static (TimeSpan Processor, long Garbage, TimeSpan Time) Pace(Action step, double seconds, double every)
    {
        // Clears what earlier phases left, so that collecting it doesn't fall into this one.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        var garbage = GC.GetTotalAllocatedBytes(true);
        var processor = Environment.CpuUsage.TotalTime;
        var start = Stopwatch.GetTimestamp();
        // Due times are reckoned from the start and not from the last step, so delays don't add
        // up. At 30 a second, a first step of 40 ms is followed at once by the second, and the
        // sleep after that one ends at 67 ms.
        for (var next = every; Stopwatch.GetElapsedTime(start).TotalSeconds < seconds; next += every)
        {
            step();
            var left = next - Stopwatch.GetElapsedTime(start).TotalSeconds;
            if (left > 0)
                Thread.Sleep(TimeSpan.FromSeconds(left));
        }

        return (Environment.CpuUsage.TotalTime - processor, GC.GetTotalAllocatedBytes(true) - garbage, Stopwatch.GetElapsedTime(start));
    }

    /// <summary>A server and its clients.</summary>
    abstract class Transports(int clients) : IDisposable
    {
        /// <summary>
        /// The first byte marks a message as one of ours to Receive. Messages are cut from the
        /// front of this array, so a length must lie between 1 and 20,001.
        /// </summary>
        protected static readonly byte[] Content = [7, .. new byte[20_000]];
        long _step;
        long _received;

        public abstract bool IsConnected { get; }
        public long Sent { get; private set; }
        /// <summary>
        /// Read and raised atomically, so the count holds whichever thread a handler runs on.
        /// </summary>
        public long Received => Interlocked.Read(ref _received);

        /// <summary>
        /// Sends what is due in this step. The step count goes on through warm-up, timing and
        /// flood, and starts at 1, so a message with EverySteps 10 first goes out in the tenth
        /// call.
        /// </summary>
        public void Send(Message[] messages)
        {
            _step++;
            foreach (var message in messages)
            {
                if (_step % message.EverySteps != 0)
                    continue;
                if (message.IsFromServer)
                    SendToClients(message.Length, message.IsReliable);
                else
                    SendToServer(message.Length, message.IsReliable);
                // A message from the server goes to each client, and one to the server comes from
                // each client, so both count once for each client.
                Sent += clients;
            }
        }

        public abstract void Tick();
        public abstract void Dispose();
        protected abstract void SendToClients(int length, bool isReliable);
        protected abstract void SendToServer(int length, bool isReliable);

        protected void Receive(byte first)
        {
            if (first == Content[0])
                Interlocked.Increment(ref _received);
        }
    }

    /// <summary>
    /// The battle's transport: one server and its clients share a configuration, a logger and a
    /// clock, and report errors to this object.
    /// </summary>
    sealed class Ours : Transports, IErrorHandler
    {
        const byte ID = 20;
        readonly UDPNetworkServer _server;
        readonly UDPNetworkClient[] _clients;
        readonly Payload _payload = new();

        public Ours(int clients, int port)
            : base(clients)
        {
            var config = new UDPNetworkConnectionConfig();
            var clock = new MachineClock();
            var logger = new NetworkLogger();
            _server = new UDPNetworkServer(config, this, logger, clock);
            _server.StartServer(port);
            // Only the first byte is read, so unpacking the rest doesn't count for either
            // transport.
            _server.RegisterNetworkHandler(ID, message => Receive(message.Reader.ReadByte()));
            _clients = [.. Enumerable.Range(0, clients).Select(_ => new UDPNetworkClient(config, this, logger, clock))];
            foreach (var client in _clients)
            {
                client.RegisterNetworkHandler(ID, message => Receive(message.Reader.ReadByte()));
                client.CreateClient("127.0.0.1", port);
                client.Connect();
            }
        }

        public override bool IsConnected => _clients.All(client => client.Connected.Value);

        /// <summary>
        /// The server goes first, so what it sends in its tick may reach the clients within the
        /// same step.
        /// </summary>
        public override void Tick()
        {
            _server.Tick();
            foreach (var client in _clients)
                client.Tick();
        }

        public override void Dispose()
        {
            foreach (var client in _clients)
                client.StopClient();
            _server.StopServer();
        }

        /// <summary>
        /// Prints the error and lets the measurement go on.
        /// </summary>
        public void Process(Exception exception) => Console.WriteLine(exception);

        public override string ToString() => "ours";

        protected override void SendToClients(int length, bool isReliable)
        {
            // The one payload is reused for all receivers, so its length must be set before
            // sending.
            _payload.Length = length;
            foreach (var id in _server.Connections)
                _server.SendMessageToClientByChannel(ID, id, isReliable ? Channels.Reliable : Channels.Unreliable, _payload);
        }

        protected override void SendToServer(int length, bool isReliable)
        {
            _payload.Length = length;
            foreach (var client in _clients)
                client.SendMessageToServerByChannel(ID, _payload, isReliable ? Channels.Reliable : Channels.Unreliable);
        }

        sealed class Payload : SMessageBase
        {
            public int Length;

            /// <summary>
            /// Writes the first Length bytes of the shared content, marker included.
            /// </summary>
            public override void Serialize(SNetworkWriter writer) => writer.Write(Content, Length);
        }
    }

    /// <summary>With threads of its own as its readme starts it, or stepped like ours.</summary>
    sealed class Lite : Transports, INetEventListener
    {
        readonly bool _hasThreads;
        readonly NetManager _server;
        readonly NetManager[] _clients;
        /// <summary>
        /// Holds the server's ends of the connections only; SendToClients goes through them.
        /// </summary>
        readonly List<NetPeer> _peers = [];
        readonly NetDataWriter _writer = new();
        /// <summary>
        /// ManualUpdate needs the time since the last tick, as LiteNetLib has no thread here to
        /// keep it when stepped.
        /// </summary>
        long _lastTick = Stopwatch.GetTimestamp();

        public Lite(int clients, int port, bool hasThreads)
            : base(clients)
        {
            _hasThreads = hasThreads;
            _server = Create(port);
            // Port 0 lets the operating system choose a free one for each client.
            _clients = [.. Enumerable.Range(0, clients).Select(_ => Create(0))];
            foreach (var client in _clients)
                client.Connect("127.0.0.1", port, "");
        }

        public override bool IsConnected => _clients.All(client => client.FirstPeer?.ConnectionState == ConnectionState.Connected);

        /// <summary>
        /// Measures the elapsed time once and gives the same value to the server and the clients.
        /// </summary>
        public override void Tick()
        {
            var elapsed = (float)Stopwatch.GetElapsedTime(_lastTick).TotalMilliseconds;
            _lastTick = Stopwatch.GetTimestamp();
            Tick(_server, elapsed);
            foreach (var client in _clients)
                Tick(client, elapsed);
        }

        public override void Dispose()
        {
            foreach (var client in _clients)
                client.Stop();
            _server.Stop();
        }

        public override string ToString() => _hasThreads ? "LiteNetLib, threads" : "LiteNetLib, stepped";

        public void OnConnectionRequest(ConnectionRequest request) => request.Accept();

        public void OnPeerConnected(NetPeer peer)
        {
            // This object listens for the server and the clients alike, so the event comes for
            // both ends. Keeping a client's end would make SendToClients send to the server as
            // well.
            if (peer.NetManager == _server)
                _peers.Add(peer);
        }

        public void OnPeerDisconnected(NetPeer peer, DisconnectInfo disconnectInfo) => _peers.Remove(peer);

        public void OnNetworkReceive(NetPeer peer, NetPacketReader reader, byte channelNumber, DeliveryMethod deliveryMethod)
        {
            Receive(reader.GetByte());
            // Gives the reader back to LiteNetLib's pool, so it must not be used after this.
            // Without it, new readers would add to the garbage measured.
            reader.Recycle();
        }

        public void OnNetworkReceiveUnconnected(IPEndPoint remoteEndPoint, NetPacketReader reader, UnconnectedMessageType messageType) =>
            reader.Recycle();

        public void OnNetworkError(IPEndPoint endPoint, System.Net.Sockets.SocketError socketError) => Console.WriteLine(socketError);

        public void OnNetworkLatencyUpdate(NetPeer peer, int latency) { }

        protected override void SendToClients(int length, bool isReliable)
        {
            // Written once and sent to all peers, so the cost of filling the buffer is not
            // multiplied by the clients.
            Write(length);
            foreach (var peer in _peers)
                peer.Send(_writer, isReliable ? DeliveryMethod.ReliableUnordered : DeliveryMethod.Unreliable);
        }

        protected override void SendToServer(int length, bool isReliable)
        {
            Write(length);
            // A client connects once, so its first peer is the server. There is none before
            // connecting, which is why Measure waits for IsConnected.
            foreach (var client in _clients)
                client.FirstPeer.Send(_writer, isReliable ? DeliveryMethod.ReliableUnordered : DeliveryMethod.Unreliable);
        }

        void Write(int length)
        {
            // Without the reset, the content would be appended to that of the previous message.
            _writer.Reset();
            _writer.Put(Content, 0, length);
        }

        /// <summary>
        /// Delivers the waiting events on the calling thread in both modes. Only the stepped mode
        /// also has to drive LiteNetLib's timers and sending, which its own thread does otherwise.
        /// </summary>
        void Tick(NetManager manager, float elapsed)
        {
            manager.PollEvents();
            if (!_hasThreads)
                manager.ManualUpdate(elapsed);
        }

        NetManager Create(int port)
        {
            // The clients connect to an IPv4 address, so a second socket for IPv6 would only add
            // cost.
            var manager = new NetManager(this) { IPv6Enabled = false };
            // The way of starting must match Tick: ManualUpdate belongs to a manager started in
            // manual mode.
            if (_hasThreads)
                manager.Start(port);
            else
                manager.StartInManualMode(port);
            return manager;
        }
    }
}
