/*
 * Keeps for each connection an outgoing and an incoming store of unfinished messages and routes
 * calls to them. Send encodes a message and gives its body to the outgoing store; Receive passes
 * acknowledgements to that store and everything else, as fragments, to the incoming one. A
 * connection with unfinished messages also stands in a busy list, which Tick walks to repeat data
 * and acknowledgements. ClientConnected must run before Send or Receive, whose lookups throw for
 * an unknown connection.
 */
using static NotEngineApplication.Network.NetworkMessageTypes;

namespace NotEngineApplication.Network.UDP;

readonly record struct ReliableChannelSettings(int DeliveryTimeout, int ResendTimeout, int AckResendTimeout);

/// <summary>Delivers every message once and whole, and gives up the connection when that takes too long.</summary>
sealed class ChannelReliable(byte channelID, ChannelEnvironment environment, ReliableChannelSettings settings, bool isSequenced = false)
    : NetworkChannel(channelID, environment)
{
    readonly Dictionary<ushort, ReliableChannelingConnection> _connections = [];

    // The connections with unfinished messages; usually none.
    readonly List<ReliableChannelingConnection> _busyConnections = [];

    public ReliableChannelSettings Settings { get; } = settings;

    public override void Send(byte messageID, ushort connectionID, SMessageBase message)
    {
        if (!Environment.TryEncode(messageID, message, ReliableDatagram.BodyOffset, out var datagram))
            return;

        var connection = _connections[connectionID];
        connection.Outgoing.Send(messageID, datagram[ReliableDatagram.BodyOffset..]);
        Watch(connection);
    }

    public override void Receive(in HighReceivedPacket packet)
    {
        // Acknowledgements and fragments alike begin with the message number, and
        // ReceiveAlreadyReceived reads it without a length check of its own.
        if (packet.End < ReliableDatagram.NumberEnd)
            return;

        var connection = _connections[packet.ConnectionID];
        switch (packet.MessageID)
        {
            case AckReliable:
                connection.Outgoing.ReceiveAck(packet);
                break;
            case MessageAlreadyReceived:
                connection.Outgoing.ReceiveAlreadyReceived(packet);
                break;
            default:
                connection.Incoming.ReceiveFragment(packet);
                // Only fragments can add an incoming message; the two acknowledgement cases only
                // remove outgoing ones, so they need no Watch.
                Watch(connection);
                break;
        }
    }

    public override void ClientConnected(ushort connectionID) =>
        _connections.Add(
            connectionID,
            new ReliableChannelingConnection(
                new OutgoingMessages(this, connectionID),
                isSequenced ? new IncomingSequencedMessages(this, connectionID) : new IncomingMessages(this, connectionID)
            )
        );

    public override void ClientDisconnected(ushort connectionID)
    {
        if (!_connections.Remove(connectionID, out var connection))
            return;
        // The busy list is left alone, since this can run inside the loop of Tick. Both counts are
        // zero afterwards, so Tick drops the entry itself.
        connection.Outgoing.Clear();
        connection.Incoming.Clear();
    }

    public override void Tick()
    {
        if (_busyConnections.Count == 0)
            return;

        var now = Environment.Timer.TickCount;
        for (var i = 0; i < _busyConnections.Count; i++)
        {
            var connection = _busyConnections[i];
            connection.Outgoing.Tick(now);
            connection.Incoming.Tick(now);
            if (connection.HasUnfinished)
                continue;
            connection.IsBusy = false;
            // The next entry moves into this place, so the index steps back to avoid skipping it.
            _busyConnections.RemoveAt(i--);
        }
    }

    void Watch(ReliableChannelingConnection connection)
    {
        // IsBusy mirrors membership in the list, so a connection stands there once at most and is
        // not ticked twice.
        if (connection.IsBusy || !connection.HasUnfinished)
            return;
        connection.IsBusy = true;
        _busyConnections.Add(connection);
    }

    sealed class ReliableChannelingConnection(OutgoingMessages outgoing, IncomingMessages incoming)
    {
        public readonly OutgoingMessages Outgoing = outgoing;
        public readonly IncomingMessages Incoming = incoming;
        public bool IsBusy;

        public bool HasUnfinished => Outgoing.Count > 0 || Incoming.Count > 0;
    }
}
