/*
 * Follows one client address through the states CONNECTION, CONNECTED and CLOSE. The server passes
 * it the datagrams from that address and ticks it, and the current state decides what they mean:
 * the first offers an id until it is echoed, the second keeps the link alive and passes messages
 * on to the server's listeners. A closed connection does nothing more, but stays in the server's
 * tables until RemoveClosed takes it out at the end of a tick.
 */
using System.Net;
using System.Net.Sockets;
using static NotEngineApplication.Network.NetworkMessageTypes;

namespace NotEngineApplication.Network.UDP;

/// <summary>What the server knows of one client, from its first request on.</summary>
public sealed class ServerConnection
{
    internal const string CONNECTION = "connection";
    internal const string CONNECTED = "connected";
    internal const string CLOSE = "close";

    readonly NetworkFsm _fsm = new();

    internal ServerConnection(LightSocketServerHighLevel server, ILightSocket socket, SocketAddress client, ushort connectionID)
    {
        Server = server;
        Socket = socket;
        Client = client;
        ConnectionID = connectionID;
        // Never renewed, so repeated requests do not extend the time to confirm the id. The server
        // also reads it to decide whether the oldest pending connection may be replaced.
        StartTime = server.Timer.TickCount;

        _fsm.RegisterState(CONNECTION, new ConnectionState(this));
        _fsm.RegisterState(CONNECTED, new ConnectedState(this));
        _fsm.RegisterState(CLOSE, new CloseState(this));
        _fsm.Launch(CONNECTION);
    }

    public ushort ConnectionID { get; }
    public bool IsEstablished => _fsm.CurrentState is ConnectedState;
    public bool Close => _fsm.CurrentState is CloseState;

    /// <summary>Why it was closed.</summary>
    public DisconnectReason DisconnectReason { get; private set; }

    internal long StartTime { get; }
    internal SocketAddress Client { get; }

    LightSocketServerHighLevel Server { get; }
    ILightSocket Socket { get; }
    State Current => (State)_fsm.CurrentState!;

    /// <summary>Disconnects without notice; the client's next datagram is rejected as unknown.</summary>
    public void Disconnect(DisconnectReason reason)
    {
        if (Close)
            return;
        // Stored before the state changes, because OnClientDisconnected listeners may ask for it
        // through GetDisconnectReason. The check above keeps the first reason if several causes
        // meet.
        DisconnectReason = reason;
        Current.Disconnect();
    }

    public bool Send(byte messageID, Span<byte> datagram) => Current.Send(messageID, datagram);

    /// <summary>Drops the connection without any notification, when the server stops.</summary>
    internal void Abandon()
    {
        // Relaunching in CLOSE goes round Current.Disconnect(), which in ConnectedState would
        // raise OnClientDisconnected.
        _fsm.Stop();
        _fsm.Launch(CLOSE);
    }

    internal void ReceivedPacket(in LowReceivedPacket packet) => Current.Receive(packet);

    internal void Tick() => _fsm.Execute();

    /// <summary>
    /// Overwrites the start of the datagram with the header. A socket error closes the connection
    /// before this returns false, so callers must expect the state to have changed.
    /// </summary>
    bool SendDatagram(byte messageID, Span<byte> datagram)
    {
        LowReceivedPacket.WriteHeader(datagram, messageID, ConnectionID);
        try
        {
            Socket.SendTo(Client, datagram);
            return true;
        }
        catch (SocketException)
        {
            Disconnect(DisconnectReason.SocketClose);
            return false;
        }
    }

    abstract class State(ServerConnection connection) : NetworkState
    {
        protected readonly ServerConnection Connection = connection;

        protected long Now => Connection.Server.Timer.TickCount;
        protected LightSocketConfig Config => Connection.Server.Config;

        /// <summary>
        /// The defaults do nothing, so messages cannot be sent before the client has confirmed its
        /// id or after the close.
        /// </summary>
        public virtual void Disconnect() { }

        public virtual void Receive(in LowReceivedPacket packet) { }

        public virtual bool Send(byte messageID, Span<byte> datagram) => false;
    }

    /// <summary>Offers an id until the client confirms it.</summary>
    sealed class ConnectionState(ServerConnection connection) : State(connection)
    {
        long _lastSend;

        public override void Execute()
        {
            if (Now - Connection.StartTime > Config.ConnectionTimeoutMS)
                Connection.Disconnect(DisconnectReason.Timeout);
            else if (Now - _lastSend > Config.ConnectionResendTimeout)
                SendConnectionID();
        }

        public override void Receive(in LowReceivedPacket packet)
        {
            // The client repeats its request when an answer is lost, so each request gets the same
            // id again at once. _lastSend moves along, which puts off the next offer from Execute.
            if (packet.MessageID == ConnectRequest)
                SendConnectionID();
            else if (packet.MessageID == ConnectIDReceived && packet.ConnectionID == Connection.ConnectionID)
                ChangeState(CONNECTED);
        }

        /// <summary>
        /// Listeners are not told, because OnClientConnected was never raised for this client.
        /// </summary>
        public override void Disconnect() => ChangeState(CLOSE);

        void SendConnectionID()
        {
            _lastSend = Now;
            Connection.SendDatagram(ConnectIDCreated, stackalloc byte[LightSocketConfig.MiddleProtocolSize]);
        }
    }

    sealed class ConnectedState(ServerConnection connection) : State(connection)
    {
        long _lastSendTime;
        long _lastSendConnectionSetup;
        long _lastReceivedData;
        /// <summary>
        /// Repeats of ConnectSetup still to come. Enter sends the first one and Execute counts 4,
        /// 3, 2, 1, 0, so up to five go out unasked; a client that missed them all gets another for
        /// each ConnectIDReceived it sends.
        /// </summary>
        int _connectionSetupAttempt = 4;

        public override void Enter()
        {
            _lastReceivedData = Now;
            // Listeners hear of the client before ConnectSetup tells it that it is connected, so
            // what they prepare is ready for its first message.
            Connection.Server.ClientConnected(Connection);
            SendSystem(ConnectSetup);
        }

        public override void Execute()
        {
            var now = Now;
            if (now - _lastSendTime > Config.PingPongTimeoutMS)
                SendSystem(PingPong);

            if (_connectionSetupAttempt > 0 && now - _lastSendConnectionSetup > Config.ConnectionResendTimeout)
            {
                _lastSendConnectionSetup = now;
                _connectionSetupAttempt--;
                SendSystem(ConnectSetup);
            }

            if (now - _lastReceivedData > Config.ConnectionDropTimeoutMS)
                Connection.Disconnect(DisconnectReason.Timeout);
        }

        public override void Receive(in LowReceivedPacket packet)
        {
            // Set before the id is looked at, so any whole datagram from this address puts off the
            // drop timeout. Late requests and pings serve only that purpose and go no further.
            _lastReceivedData = Now;
            if (packet.MessageID == NetworkMessageTypes.Disconnect)
                Connection.Disconnect(DisconnectReason.InitiateFromPeer);
            else if (packet.MessageID is ConnectRequest or PingPong || packet.ConnectionID != Connection.ConnectionID)
                return;
            else if (packet.MessageID == ConnectIDReceived)
                // The client has not heard yet that it is connected.
                SendSystem(ConnectSetup);
            else
                Connection.Server.DispatchReceivedPacket(
                    new HighReceivedPacket(packet.MessageID, packet.ConnectionID, packet.Buffer, packet.Length)
                );
        }

        public override bool Send(byte messageID, Span<byte> datagram)
        {
            // SendSystem calls this on the state object itself, so it can run after the connection
            // has closed. If the ping in Execute fails, for example, the ConnectSetup that follows
            // stops here.
            if (Connection.Close)
                return false;
            _lastSendTime = Now;
            return Connection.SendDatagram(messageID, datagram);
        }

        public override void Disconnect()
        {
            // CLOSE comes first: GetDisconnectReason answers only for a closed connection, and
            // listeners can no longer send to this client.
            ChangeState(CLOSE);
            Connection.Server.ClientDisconnected(Connection);
        }

        void SendSystem(byte messageID) => Send(messageID, stackalloc byte[LightSocketConfig.MiddleProtocolSize]);
    }

    /// <summary>
    /// Inherits the empty defaults, so datagrams that still arrive in the same tick are swallowed.
    /// </summary>
    sealed class CloseState(ServerConnection connection) : State(connection);
}
