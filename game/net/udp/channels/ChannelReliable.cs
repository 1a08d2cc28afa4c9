/*
 * Makes messages arrive over datagrams that may be lost, repeated or reordered. Send numbers a
 * message, cuts it into fragments and keeps it until the peer has acknowledged them all; Tick
 * resends what is missing and repeats acknowledgements. Receive sorts datagrams into
 * acknowledgements, notes that a message is already known, and fragments, which are gathered until
 * HandOver dispatches the whole. Memory held on a peer's behalf is charged to its connection
 * through the environment. Any send or dispatch may end the connection and recycle its messages,
 * so the order of steps around them matters.
 */
using System.Buffers.Binary;
using App.Network;
using static NotEngineApplication.Network.NetworkMessageTypes;

namespace NotEngineApplication.Network.UDP;

/// <summary>
/// Spans in the unit of the timer's TickCount: the longest a message may stay unacknowledged, and
/// the pauses before fragments and acknowledgements are repeated.
/// </summary>
public readonly record struct ReliableChannelSettings(int DeliveryTimeout, int ResendTimeout, int AckResendTimeout);

/// <summary>
/// Delivers every message once and whole: cuts it into datagrams, repeats those that are not acknowledged, and gives up the
/// connection when that takes too long.
/// </summary>
public class ChannelReliable(byte channelID, ChannelEnvironment environment, ReliableChannelSettings settings)
    : NetworkChannel(channelID, environment)
{
    /// <summary>
    /// A fragment carries, after the channel id, the message number (4 bytes), its index (2) and
    /// the fragment count (2), so the body starts 9 bytes after ChannelIDOffset. Both ends must
    /// agree on this.
    /// </summary>
    const int NumberOffset = ChannelIDOffset + 1;
    const int FragmentOffset = NumberOffset + sizeof(uint);
    const int CountOffset = FragmentOffset + sizeof(ushort);
    const int BodyOffset = CountOffset + sizeof(ushort);

    /// <summary>
    /// An acknowledgement carries the length of a bit map after the number, then the map itself,
    /// one bit for each fragment.
    /// </summary>
    const int ArrivedLengthOffset = NumberOffset + sizeof(uint);
    const int ArrivedOffset = ArrivedLengthOffset + sizeof(ushort);

    // What a peer makes this side remember, besides the bytes of its messages.
    const int CostOfMessage = 256;
    /// <summary>
    /// Charged for an id that arrives out of turn, until the gap before it closes; see TryRecord.
    /// </summary>
    const int CostOfID = 16;

    readonly int _fragmentSize = environment.Config.FragmentSize;
    /// <summary>
    /// The body bytes a full fragment holds, while _fragmentSize counts its headers too. Outgoing
    /// buffers step by the size, incoming ones by the length.
    /// </summary>
    readonly int _fragmentLength = environment.Config.FragmentSize - BodyOffset;
    /// <summary>
    /// ClientConnected has to come before Send or Receive for an id: their lookups throw for an
    /// unknown one.
    /// </summary>
    readonly Dictionary<ushort, ReliableChannelingConnection> _connections = [];

    // Those with unfinished messages; in most ticks that is nobody.
    readonly List<ReliableChannelingConnection> _busyConnections = [];
    /// <summary>
    /// Finished message objects of all connections, kept for reuse by CreateMessage.
    /// </summary>
    readonly Stack<FragmentedMessage> _unusedMessages = [];

    public override void Send(byte messageID, ushort connectionID, SMessageBase message)
    {
        if (!Environment.TryEncode(messageID, message, BodyOffset, out var datagram, ChannelEnvironment.MaxHeldBytes - CostOfMessage))
            return;

        var connection = _connections[connectionID];
        // The counter is raised first, so the first message has number 1.
        var outgoing = CreateFragments(messageID, ++connection.OutgoingMessagesUniqueIDCounter, datagram[BodyOffset..]);
        // Kept before sending: if a send ends the connection, ClientDisconnected finds the message
        // in the list and frees it.
        Keep(connection, connection.OutgoingMessages, outgoing);
        SendFragments(connection, outgoing, outgoing.TimeCreated);
    }

    public override void Receive(in HighReceivedPacket packet)
    {
        if (packet.End < NumberOffset + sizeof(uint))
            return;

        var connection = _connections[packet.ConnectionID];
        var number = BinaryPrimitives.ReadUInt32LittleEndian(packet.Buffer.AsSpan(NumberOffset));
        // The two kinds of reply are shorter than a fragment header, so only fragments are
        // measured against BodyOffset.
        if (packet.MessageID == AckReliable)
            ReceiveAck(connection, number, packet);
        else if (packet.MessageID == MessageAlreadyReceived)
            ReceiveAlreadyReceived(connection, number);
        else if (packet.End >= BodyOffset)
            ReceiveFragment(connection, number, packet);
    }

    public override void ClientConnected(ushort connectionID) => _connections.Add(connectionID, new ReliableChannelingConnection(connectionID));

    /// <summary>
    /// Returns the buffers to the pool. The connection may remain in _busyConnections, but with
    /// empty lists, so the next Tick drops it.
    /// </summary>
    public override void ClientDisconnected(ushort connectionID)
    {
        if (!_connections.Remove(connectionID, out var connection))
            return;
        foreach (var messages in (ReadOnlySpan<FragmentedMessages>)[connection.OutgoingMessages, connection.IncomingMessages])
        {
            for (var i = 0; i < messages.Count; i++)
                Free(messages[i]);
            messages.Clear();
        }
    }

    public override void Tick()
    {
        var now = Environment.Timer.TickCount;
        for (var i = 0; i < _busyConnections.Count; i++)
        {
            var connection = _busyConnections[i];
            Tick(connection, now);
            if (connection.OutgoingMessages.Count > 0 || connection.IncomingMessages.Count > 0)
                continue;
            connection.IsBusy = false;
            // The step back makes the loop visit the connection that moved into the freed place.
            _busyConnections.RemoveAt(i--);
        }
    }

    /// <summary>Whether a message that came in one piece needs no place among the unfinished ones.</summary>
    private protected virtual bool IsNext(ReliableChannelingConnection connection) => true;

    /// <summary>A message has all its fragments.</summary>
    private protected virtual void Complete(ReliableChannelingConnection connection, FragmentedMessage message) => HandOver(connection, message);

    /// <summary>
    /// Takes the message out of the list before dispatching, because a handler may disconnect and
    /// ClientDisconnected would then free it a second time. The buffer goes back only afterwards,
    /// since the handler reads from it.
    /// </summary>
    private protected void HandOver(ReliableChannelingConnection connection, FragmentedMessage message)
    {
        connection.IncomingMessages.Remove(message);
        Environment.Release(connection.ConnectionID, Cost(message.FragmentsCount));
        Environment.Dispatch(message.MessageID, connection.ConnectionID, message.Buffer, 0, message.Length);
        Free(message);
    }

    FragmentedMessage CreateFragments(byte messageID, uint number, ReadOnlySpan<byte> body)
    {
        // Rounds up: with 1000 body bytes to a fragment, 2500 bytes give (2500 + 999) / 1000 = 3.
        // An empty body gives 0, raised to 1 so that there is something to send and acknowledge.
        var count = Math.Max(1, (body.Length + _fragmentLength - 1) / _fragmentLength);
        var message = CreateMessage(messageID, number, count);
        message.Length = body.Length + count * BodyOffset;
        message.Buffer = Environment.BufferPool.Get(message.Length);
        for (var i = 0; i < count; i++)
        {
            // Fragments lie back to back as ready datagrams, so resending takes only a slice. Just
            // the last may be shorter.
            var datagram = message.Buffer.AsSpan(i * _fragmentSize);
            datagram[ChannelIDOffset] = ChannelID;
            BinaryPrimitives.WriteUInt32LittleEndian(datagram[NumberOffset..], number);
            BinaryPrimitives.WriteUInt16LittleEndian(datagram[FragmentOffset..], (ushort)i);
            BinaryPrimitives.WriteUInt16LittleEndian(datagram[CountOffset..], (ushort)count);

            var payload = body[..Math.Min(body.Length, _fragmentLength)];
            payload.CopyTo(datagram[BodyOffset..]);
            body = body[payload.Length..];
        }

        return message;
    }

    /// <summary>False when the connection took no more; it may have ended, and the message with it.</summary>
    bool SendFragments(ReliableChannelingConnection connection, FragmentedMessage message, long now)
    {
        var (count, length) = (message.FragmentsCount, message.Length);
        for (var i = 0; i < count; i++)
        {
            // Acknowledged fragments are not repeated.
            if (message.HasArrived(i))
                continue;
            var start = i * _fragmentSize;
            if (!Environment.Send(message.MessageID, connection.ConnectionID, message.Buffer.AsSpan(start, Math.Min(_fragmentSize, length - start))))
                return false;
        }

        // Only set when everything went out. After a failed send the message may already be
        // recycled and must not be touched.
        message.ResendTime = now;
        return true;
    }

    void ReceiveAck(ReliableChannelingConnection connection, uint number, in HighReceivedPacket packet)
    {
        // An unknown number is normal: the message was finished by an earlier acknowledgement.
        if (packet.End < ArrivedOffset || connection.OutgoingMessages.Find(number) is not { } message)
            return;

        var length = BinaryPrimitives.ReadUInt16LittleEndian(packet.Buffer.AsSpan(ArrivedLengthOffset));
        // The map must be as long as this message's own, and lie wholly within the datagram,
        // before its bits are read.
        if (length != message.Arrived.Length || packet.End - ArrivedOffset < length)
        {
            Refuse(connection, $"Acknowledgement of {length} bytes for a message of {message.FragmentsCount} fragments");
            return;
        }

        var arrived = packet.Buffer.AsSpan(ArrivedOffset, length);
        // Fragment i is bit i % 8 of byte i / 8: fragment 10 is byte 1, mask 4.
        for (var i = 0; i < message.FragmentsCount; i++)
            if ((arrived[i / 8] & (1 << (i % 8))) != 0)
                message.Arrive(i);
        if (message.FragmentsLeft == 0)
            ForgetOutgoing(connection, message);
    }

    void ReceiveAlreadyReceived(ReliableChannelingConnection connection, uint number)
    {
        // A number above the counter was never given out. A lower one without a message is a late
        // repeat and is ignored.
        if (number > connection.OutgoingMessagesUniqueIDCounter)
            Refuse(connection, $"MessageAlreadyReceived, uniqMessageID: {number}. connection.OutgoingMessagesUniqueIDCounter: {connection.OutgoingMessagesUniqueIDCounter}");
        else if (connection.OutgoingMessages.Find(number) is { } message)
            ForgetOutgoing(connection, message);
    }

    void ReceiveFragment(ReliableChannelingConnection connection, uint number, in HighReceivedPacket packet)
    {
        var message = connection.IncomingMessages.Find(number);
        // Recorded but no longer unfinished means it was already handed over. The peer is still
        // sending because it missed the acknowledgement, so it is told to stop.
        if (message == null && connection.IncomingMessagesUniqueIDChecker.ExistID(number))
        {
            SendMessageAlreadyReceived(connection, number);
            return;
        }

        var index = BinaryPrimitives.ReadUInt16LittleEndian(packet.Buffer.AsSpan(FragmentOffset));
        // The first fragment to arrive fixes the count; what later ones claim is not read.
        var count = message?.FragmentsCount ?? BinaryPrimitives.ReadUInt16LittleEndian(packet.Buffer.AsSpan(CountOffset));
        var payload = packet.Buffer.AsSpan(BodyOffset, packet.End - BodyOffset);
        var isLast = index == count - 1;
        // Every fragment but the last must be full, because its place is computed from its index
        // alone; both ends therefore need the same FragmentSize. A count of 0 is refused here too,
        // as no index is below it.
        if (index >= count || payload.Length > _fragmentLength || !isLast && payload.Length != _fragmentLength)
        {
            Refuse(connection, $"Can't create fragment id: {index}. FragmentsCount: {count}");
            return;
        }

        if (message == null)
        {
            // A one-piece message whose turn it is goes straight from the receive buffer to the
            // handlers, without a copy or an entry in the list.
            var needsPlace = count > 1 || !IsNext(connection);
            // The id is recorded first, then the memory is reserved. If either exceeds the limit,
            // the connection ends.
            if (!TryRecord(connection, number) || needsPlace && !TryCreateIncoming(connection, packet.MessageID, number, count, out message))
            {
                Environment.Logger.Error($"{GetType().Name}. Connection {connection.ConnectionID} has more than {ChannelEnvironment.MaxHeldBytes} bytes of unfinished messages");
                DispatchDisconnect(connection.ConnectionID, DisconnectReason.ChannelOverflow);
                return;
            }

            if (message == null)
            {
                // The map [1] says that fragment 0, the only one, has arrived. It goes out before
                // the dispatch, and if it fails nothing is dispatched, as the connection may be
                // gone.
                if (SendAck(connection, number, [1]))
                    Environment.Dispatch(packet.MessageID, connection.ConnectionID, packet.Buffer, BodyOffset, packet.End);
                return;
            }
        }

        // The tick's acknowledgement covers it.
        if (message.HasArrived(index))
            return;

        // Headers are left out, so the bodies join into one continuous message.
        payload.CopyTo(message.Buffer.AsSpan(index * _fragmentLength));
        message.Arrive(index);
        // Only the last fragment tells the full length: index 2 with 500 bytes, at 1000 to a
        // fragment, gives 2500.
        if (isLast)
            message.Length = index * _fragmentLength + payload.Length;

        // Fragments come in bursts: one acknowledgement when the burst is read, in this same tick, serves for all of them.
        message.AckSendTime = 0;
        // A whole message is acknowledged at once rather than in the next tick. It is completed
        // only if that worked, because a failed send may have freed it.
        if (message.FragmentsLeft == 0 && SendAck(connection, message))
            Complete(connection, message);
    }

    /// <summary>
    /// Notes the number as seen and keeps the charge for ids in step. The number right after
    /// MinIDReceived costs nothing; any other holds CostOfID. When adding closes a gap, the ids no
    /// longer stored are released: ItemsCount falling from 2 to 0 gives back 32.
    /// </summary>
    bool TryRecord(ReliableChannelingConnection connection, uint number)
    {
        var seen = connection.IncomingMessagesUniqueIDChecker;
        var ahead = seen.ItemsCount;
        if (number != seen.MinIDReceived + 1 && !Environment.TryHold(connection.ConnectionID, CostOfID))
            return false;

        seen.Add(number);
        if (seen.ItemsCount < ahead)
            Environment.Release(connection.ConnectionID, (ahead - seen.ItemsCount) * CostOfID);
        return true;
    }

    /// <summary>
    /// Charges the whole announced size before taking a buffer, so a large count meets the limit
    /// before it costs memory. HandOver releases the same sum.
    /// </summary>
    bool TryCreateIncoming(ReliableChannelingConnection connection, byte messageID, uint number, int count, out FragmentedMessage? message)
    {
        message = null;
        if (!Environment.TryHold(connection.ConnectionID, Cost(count)))
            return false;

        message = CreateMessage(messageID, number, count);
        message.Buffer = Environment.BufferPool.Get(count * _fragmentLength);
        Keep(connection, connection.IncomingMessages, message);
        return true;
    }

    void Tick(ReliableChannelingConnection connection, long now)
    {
        var outgoing = connection.OutgoingMessages;
        for (var i = 0; i < outgoing.Count; i++)
        {
            var message = outgoing[i];
            // Counted from the creation of the message, so resending does not extend it.
            if (now - message.TimeCreated > settings.DeliveryTimeout)
            {
                DispatchDisconnect(connection.ConnectionID, DisconnectReason.ChannelTimeout);
                return;
            }

            // A failed send may have ended the connection and cleared these lists, so the walk
            // stops.
            if (now - message.ResendTime > settings.ResendTimeout && !SendFragments(connection, message, now))
                return;
        }

        var incoming = connection.IncomingMessages;
        // Repeats the map for messages still in the list, which tells the peer what is missing
        // even if earlier acknowledgements were lost. A new fragment sets AckSendTime to 0 and so
        // makes its message due.
        for (var i = 0; i < incoming.Count; i++)
            if (now - incoming[i].AckSendTime > settings.AckResendTimeout && !SendAck(connection, incoming[i]))
                return;
    }

    /// <summary>
    /// Counts full fragments, as the buffer does: 3 fragments of 1000 cost 3256. Holding and
    /// releasing both use this, so the sums match.
    /// </summary>
    int Cost(int fragmentsCount) => fragmentsCount * _fragmentLength + CostOfMessage;

    bool SendAck(ReliableChannelingConnection connection, FragmentedMessage message)
    {
        // Set before sending, since the message may be recycled if the send fails.
        message.AckSendTime = Environment.Timer.TickCount;
        return SendAck(connection, message.UniqueMessageID, message.Arrived);
    }

    bool SendAck(ReliableChannelingConnection connection, uint number, ReadOnlySpan<byte> arrived)
    {
        Span<byte> datagram = stackalloc byte[ArrivedOffset + arrived.Length];
        datagram[ChannelIDOffset] = ChannelID;
        BinaryPrimitives.WriteUInt32LittleEndian(datagram[NumberOffset..], number);
        BinaryPrimitives.WriteUInt16LittleEndian(datagram[ArrivedLengthOffset..], (ushort)arrived.Length);
        arrived.CopyTo(datagram[ArrivedOffset..]);
        return Environment.Send(AckReliable, connection.ConnectionID, datagram);
    }

    /// <summary>
    /// The number is enough: it stands for the entire message, so no map follows.
    /// </summary>
    void SendMessageAlreadyReceived(ReliableChannelingConnection connection, uint number)
    {
        Span<byte> datagram = stackalloc byte[NumberOffset + sizeof(uint)];
        datagram[ChannelIDOffset] = ChannelID;
        BinaryPrimitives.WriteUInt32LittleEndian(datagram[NumberOffset..], number);
        Environment.Send(MessageAlreadyReceived, connection.ConnectionID, datagram);
    }

    /// <summary>What no honest peer sends is dropped. Said once: a log line for each would be a weapon.</summary>
    void Refuse(ReliableChannelingConnection connection, string message)
    {
        if (connection.HasComplained)
            return;
        connection.HasComplained = true;
        Environment.Logger.Error($"{GetType().Name}. Connection {connection.ConnectionID}: {message}");
    }

    /// <summary>
    /// Releases nothing from the connection's allowance, because outgoing messages are not charged
    /// to it.
    /// </summary>
    void ForgetOutgoing(ReliableChannelingConnection connection, FragmentedMessage message)
    {
        connection.OutgoingMessages.Remove(message);
        Free(message);
    }

    FragmentedMessage CreateMessage(byte messageID, uint number, int count)
    {
        if (!_unusedMessages.TryPop(out var message))
            message = new FragmentedMessage();
        // The object may have served another message, so Setup has to come before any other use.
        message.Setup(messageID, number, count, Environment.Timer.TickCount);
        return message;
    }

    void Free(FragmentedMessage message)
    {
        Environment.BufferPool.Put(message.Buffer);
        // Cuts the tie to an array that the pool may now lend to someone else.
        message.Buffer = [];
        _unusedMessages.Push(message);
    }

    /// <summary>
    /// Enters the connection into the busy list once, however many messages it has; Tick relies on
    /// that list to find work.
    /// </summary>
    void Keep(ReliableChannelingConnection connection, FragmentedMessages messages, FragmentedMessage message)
    {
        messages.Add(message);
        if (connection.IsBusy)
            return;
        connection.IsBusy = true;
        _busyConnections.Add(connection);
    }

    private protected sealed class ReliableChannelingConnection(ushort connectionID)
    {
        public readonly ushort ConnectionID = connectionID;
        public readonly FragmentedMessages OutgoingMessages = new();
        public readonly FragmentedMessages IncomingMessages = new();
        /// <summary>
        /// Remembers numbers after their messages are gone, so that a late repeat is not delivered
        /// twice.
        /// </summary>
        public readonly UniqueIDChecker IncomingMessagesUniqueIDChecker = new();
        public uint OutgoingMessagesUniqueIDCounter;
        /// <summary>
        /// True while the connection is in _busyConnections; Keep and Tick change both together.
        /// </summary>
        public bool IsBusy;
        public bool HasComplained;
    }
}
