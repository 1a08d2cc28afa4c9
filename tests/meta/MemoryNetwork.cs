/*
 * Carries messages between a client and the master through queues in memory. `Client.Send` puts an
 * encoded frame into its link's `ToMaster`, and `DeliverToMaster` decodes it and calls the handler
 * registered for its code. Answers go through `Link.Send` into `ToClient`, from where
 * `DeliverToClient` or `Read` takes them. Each delivery moves one frame, so a test decides the
 * order and can cut the link in between.
 */
using System.Collections;
using System.Net;
using App.Network;
using Core.EventSystem;

namespace Tests.Meta;

/// <summary>The master's server without sockets. Messages are really encoded, and arrive only when a test delivers them.</summary>
sealed class MemoryNetwork : INetServer
{
    readonly Dictionary<short, Action<INetPeer, SNetworkReader>> _handlers = [];

    public IGameEvent<INetPeer> OnPeerConnected { get; } = new GameEvent<INetPeer>();
    public IGameEvent<INetPeer> OnPeerDisconnected { get; } = new GameEvent<INetPeer>();
    public int ConnectedCount => throw new NotSupportedException();
    public bool IsCongested => false;

    /// <summary>
    /// A message that can't be written fails the test here, where it is sent, and not later when
    /// somebody reads it.
    /// </summary>
    public static byte[] Encode(SMessageBase message)
    {
        var writer = new SNetworkWriter();
        writer.Write(message);
        Assert.False(writer.IsBroken, writer.BrokenReason);
        return writer.ToArray();
    }

    /// <summary>
    /// The link is connected from the start, and `OnPeerConnected` is not dispatched for it.
    /// </summary>
    public Link Connect() => new(this);

    /// <summary>
    /// The typed handler is wrapped in one that first reads the body as `T`, so that handlers of
    /// all message types fit in one dictionary. Registering a code again replaces its handler.
    /// </summary>
    public void RegisterHandler<T>(short code, NetMessageHandler<T> handler)
        where T : SMessageBase, new() => _handlers[code] = (peer, reader) => handler(peer, reader.ReadMessage<T>());

    public void UnregisterHandler(short code) => _handlers.Remove(code);

    /// <summary>
    /// Code that comes to rely on this or another member that throws fails at once instead of going
    /// on with a made-up result.
    /// </summary>
    public void SetConfig(NetConfig config) => throw new NotSupportedException();

    public void StartServer() => throw new NotSupportedException();

    public IAsyncProcess StopServer() => throw new NotSupportedException();

    public void SendToAll(short code, SMessageBase message) => throw new NotSupportedException();

    public void SendToPeer(int peerId, short code, SMessageBase message) => throw new NotSupportedException();

    /// <summary>One connection, as the master sees it.</summary>
    public sealed class Link(MemoryNetwork network) : INetPeer
    {
        public Queue<(short Code, byte[] Body)> ToMaster { get; } = new();
        public Queue<(short Code, byte[] Body)> ToClient { get; } = new();
        /// <summary>
        /// The number is the same for all links, so they can be told apart only by reference.
        /// </summary>
        public int Id => 0;
        public IPAddress Address => IPAddress.Loopback;
        public int UnsentBytes => 0;
        public bool IsAdmitted { get; set; }
        public bool IsConnected { get; private set; } = true;

        public void Send(short opCode, SMessageBase message)
        {
            if (IsConnected)
                ToClient.Enqueue((opCode, Encode(message)));
        }

        public void KeepPlace() { }

        /// <summary>
        /// The link is marked as closed and its queue emptied before the event, so a handler
        /// already sees it closed and nothing sent earlier can still arrive. `ToClient` is kept, so
        /// a test can read what was sent before the end. A second call dispatches the event again.
        /// </summary>
        public void Disconnect(string reason)
        {
            IsConnected = false;
            ToMaster.Clear();
            network.OnPeerDisconnected.Dispatch(network, this);
        }

        public void DeliverToMaster()
        {
            // The frame leaves the queue before its handler runs, so it isn't delivered again if
            // the handler throws. A code without a handler throws too.
            if (IsConnected && ToMaster.TryDequeue(out var frame))
                network._handlers[frame.Code](this, new(frame.Body));
        }

        /// <summary>Sends a message of the test's own making, at once.</summary>
        public void Forge(short code, SMessageBase message) => network._handlers[code](this, new(Encode(message)));

        /// <summary>
        /// Takes the oldest frame without looking at its code, so the caller has to know which
        /// message comes next. An empty queue throws.
        /// </summary>
        public T Read<T>()
            where T : SMessageBase, new() => new SNetworkReader(ToClient.Dequeue().Body).ReadMessage<T>();
    }

    public sealed class Client(MemoryNetwork network) : INetClient
    {
        /// <summary>
        /// Belongs to the client and not to the link, so the handlers outlive a reconnection.
        /// </summary>
        readonly Dictionary<short, Action<SNetworkReader>> _handlers = [];

        public Link Link { get; private set; } = network.Connect();
        public IGameEvent<GameEventArgs> OnDisconnect { get; } = new GameEvent<GameEventArgs>();
        public bool IsConnected => Link.IsConnected;

        /// <summary>Whatever was on its way over the old link is lost.</summary>
        public void Reconnect()
        {
            Disconnect();
            Link = network.Connect();
        }

        public void DeliverToClient()
        {
            if (IsConnected && Link.ToClient.TryDequeue(out var frame))
                _handlers[frame.Code](new(frame.Body));
        }

        public IEnumerator StartConnection(string serverIp, int serverPort) => throw new NotSupportedException();

        /// <summary>
        /// Raises the server's `OnPeerDisconnected`, but not this client's `OnDisconnect`.
        /// </summary>
        public void Disconnect() => Link.Disconnect("");

        public void RegisterHandler<T>(short code, Action<T> callback)
            where T : SMessageBase, new() => _handlers[code] = reader => callback(reader.ReadMessage<T>());

        public void UnregisterHandler(short code) => _handlers.Remove(code);

        /// <summary>
        /// Also accepts messages after the link has closed, but those are never delivered, since a
        /// closed link stays closed.
        /// </summary>
        public void Send(short code, SMessageBase message) => Link.ToMaster.Enqueue((code, Encode(message)));
    }
}
