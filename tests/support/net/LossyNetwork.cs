using System.Net;
using System.Net.Sockets;
using NotEngineApplication.Network.UDP;

namespace Tests.Net;

/// <summary>
/// A network in memory that loses, repeats, delays and overtakes datagrams. It depends only on the clock and the seed, so a failure can be
/// repeated.
/// </summary>
public sealed class LossyNetwork(Clock clock, int seed = 1)
{
    const int FirstFreePort = 49152;

    readonly Clock _clock = clock;
    readonly Random _random = new(seed);
    readonly Dictionary<SocketAddress, LossySocket> _sockets = [];
    readonly Stack<Datagram> _unused = [];
    int _lastPort = FirstFreePort;
    long _sent;

    /// <summary>The share of datagrams that never arrive.</summary>
    public double Loss { get; set; }

    /// <summary>The share of datagrams that arrive twice.</summary>
    public double Duplicates { get; set; }

    /// <summary>Seconds that every datagram takes.</summary>
    public double Delay { get; set; }

    /// <summary>
    /// The largest random delay in seconds that is added to each datagram. It lets later datagrams overtake earlier ones.
    /// </summary>
    public double Jitter { get; set; }

    /// <summary>The clients' machines have no network at all, so that even sending fails.</summary>
    public bool IsGone { get; set; }

    /// <summary>A filter that each datagram must pass before the random losses. Returning false drops it.</summary>
    public Func<ReadOnlySpan<byte>, bool>? Passes { get; set; }

    /// <summary>All that was sent by sockets that listen, which are the servers', lost or not.</summary>
    public Traffic FromServers { get; } = new();

    /// <summary>All that was sent by sockets that connect, which are the clients', lost or not.</summary>
    public Traffic FromClients { get; } = new();

    /// <summary>A socket of this network, for a transport or for a test that speaks for itself.</summary>
    public ILightSocket CreateSocket() => CreateSocket(IPAddress.Loopback);

    /// <summary>A socket of another machine.</summary>
    public ILightSocket CreateSocket(IPAddress machine) => new LossySocket(this, machine);

    /// <summary>All clients get new addresses, as when a VPN is turned on. What is still on its way to the old ones is lost.</summary>
    public void ChangeAddressesOfClients()
    {
        foreach (var socket in _sockets.Values.ToList())
            socket.ChangeAddressOfClient();
    }

    SocketAddress Bind(LossySocket socket, int port)
    {
        var address = new IPEndPoint(socket.Machine, port).Serialize();
        if (!_sockets.TryAdd(address, socket))
            throw new SocketException((int)SocketError.AddressAlreadyInUse);
        return address;
    }

    SocketAddress BindAnywhere(LossySocket socket)
    {
        _lastPort = _lastPort == IPEndPoint.MaxPort ? FirstFreePort : _lastPort + 1;
        return Bind(socket, _lastPort);
    }

    void Carry(SocketAddress from, SocketAddress to, ReadOnlySpan<byte> bytes)
    {
        var isLost = Passes?.Invoke(bytes) == false | _random.NextDouble() < Loss;
        var copies =
            isLost ? 0
            : _random.NextDouble() < Duplicates ? 2
            : 1;
        if (_sockets.TryGetValue(to, out var target))
            for (; copies > 0; copies--)
                target.Inbox.Enqueue(Fill(from, bytes), (_clock.Now + Delay + _random.NextDouble() * Jitter, _sent++));
    }

    Datagram Fill(SocketAddress from, ReadOnlySpan<byte> bytes)
    {
        if (!_unused.TryPop(out var datagram))
            datagram = new Datagram();
        if (datagram.Buffer.Length < bytes.Length)
            datagram.Buffer = new byte[Math.Max(2048, bytes.Length)];
        bytes.CopyTo(datagram.Buffer);
        datagram.Length = bytes.Length;
        datagram.Sender = from;
        return datagram;
    }

    public sealed class Traffic
    {
        public long Datagrams { get; private set; }
        public long Bytes { get; private set; }

        internal void Count(int length)
        {
            Datagrams++;
            Bytes += length;
        }
    }

    sealed class Datagram
    {
        public byte[] Buffer = [];
        public int Length;
        public SocketAddress? Sender;
    }

    sealed class LossySocket(LossyNetwork network, IPAddress machine) : ILightSocket
    {
        public readonly IPAddress Machine = machine;
        public readonly PriorityQueue<Datagram, (double Arrival, long Order)> Inbox = new();
        SocketAddress? _address;
        SocketAddress? _peer;
        Datagram? _read;

        SocketAddress Address => _address ?? throw new ObjectDisposedException(nameof(LossySocket));

        public void Connect(IPEndPoint remote)
        {
            Close();
            RequireNetwork();
            _address = network.BindAnywhere(this);
            _peer = remote.Serialize();
        }

        public void ChangeAddressOfClient()
        {
            if (_peer == null)
                return;
            Close();
            _address = network.BindAnywhere(this);
        }

        public void Listen(int port) => _address = network.Bind(this, port);

        public void Send(ReadOnlySpan<byte> datagram)
        {
            RequireNetwork();
            network.FromClients.Count(datagram.Length);
            network.Carry(Address, _peer!, datagram);
        }

        public void SendTo(SocketAddress peer, ReadOnlySpan<byte> datagram)
        {
            network.FromServers.Count(datagram.Length);
            network.Carry(Address, peer, datagram);
        }

        public bool Receive(out LowReceivedPacket packet)
        {
            if (_read != null)
                network._unused.Push(_read);
            _read = null;
            while (Inbox.TryPeek(out var next, out var when) && when.Arrival <= network._clock.Now)
            {
                Inbox.Dequeue();
                if (_peer == null || _peer.Equals(next.Sender))
                {
                    _read = next;
                    packet = new LowReceivedPacket(next.Sender, next.Buffer, next.Length);
                    return true;
                }

                network._unused.Push(next);
            }

            packet = default;
            return false;
        }

        void RequireNetwork()
        {
            if (network.IsGone)
                throw new SocketException((int)SocketError.NetworkUnreachable);
        }

        public void Close()
        {
            if (_address != null)
                network._sockets.Remove(_address);
            _address = null;
            Inbox.Clear();
        }
    }
}
