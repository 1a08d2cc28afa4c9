/*
 * Takes in the fragments of one connection, acknowledges them and dispatches each whole message
 * once. ReceiveFragment checks a fragment, then either stores it in a message under way or
 * registers a new number in Seen and reserves memory for it. A one-piece message can skip storage;
 * others pass through Store to Complete, which a subclass may use to delay Deliver. Memory held
 * for a message is released in Deliver or Clear, and failure to get it ends in a disconnect
 * request.
 */
using static NotEngineApplication.Network.NetworkMessageTypes;
using static NotEngineApplication.Network.UDP.ReliableDatagram;

namespace NotEngineApplication.Network.UDP;

/// <summary>Acknowledges fragments, puts messages together and hands them over once.</summary>
class IncomingMessages(ChannelReliable channel, ushort connectionID) : FragmentedMessages(channel, connectionID)
{
    // The memory accounted per message in addition to its bytes.
    const int CostOfMessage = 256;
    /// <summary>
    /// Charged for a number that is remembered ahead of a gap.
    /// </summary>
    const int CostOfNumber = 16;

    // Enough acknowledgements until the peer resends. Without a limit, unfinished messages could be used for amplification.
    const int AcksForFragment = 3;

    /// <summary>
    /// Fragments are placed by this length, so both ends need the same FragmentSize.
    /// </summary>
    readonly int _payloadLength = channel.Environment.Config.FragmentSize - BodyOffset;

    protected UniqueIDChecker Seen { get; } = new();

    /// <summary>Whether a message that came in one piece can be handed over as it is.</summary>
    protected virtual bool CanDeliverAtOnce => true;

    public void ReceiveFragment(in HighReceivedPacket packet)
    {
        if (packet.End < BodyOffset)
            return;

        var number = ReadNumber(packet);
        var message = Find(number);
        // Numbers of unfinished messages are in Seen too, so only one without a stored message is
        // finished. Number 0 also ends here, as Seen starts at 0.
        if (message == null && Seen.ExistID(number))
        {
            SendAlreadyReceived(number);
            return;
        }

        var index = ReadUInt16(packet, IndexOffset);
        // The first fragment fixes the count; what later ones claim is ignored, because buffer and
        // bits are sized for it.
        var count = message?.FragmentsCount ?? ReadUInt16(packet, CountOffset);
        var payload = packet.Buffer.AsSpan(BodyOffset, packet.End - BodyOffset);
        // All but the last fragment must be full, or there would be holes in the body. A count of
        // 0 fails as well, since no index is below it.
        if (index >= count || payload.Length > _payloadLength || index < count - 1 && payload.Length < _payloadLength)
        {
            Refuse($"Can't create fragment id: {index}. FragmentsCount: {count}");
            return;
        }

        if (message != null)
        {
            Store(message, index, payload);
        }
        else if (!TryRemember(number))
        {
            Overflow();
        }
        else if (count == 1 && CanDeliverAtOnce)
        {
            // The single set bit acknowledges the only fragment. When sending fails, the
            // connection has ended and nothing is dispatched.
            if (SendAck(number, [1]))
                Environment.Dispatch(packet.MessageID, ConnectionID, packet.Buffer, BodyOffset, packet.End);
        }
        else if (Environment.TryHoldMessage(ConnectionID, Cost(count)))
        {
            message = Environment.CreateMessage(packet.MessageID, number, count, count * _payloadLength);
            Add(message);
            Store(message, index, payload);
        }
        else
        {
            Overflow();
        }
    }

    public void Tick(long now)
    {
        for (var i = 0; i < Count; i++)
            if (this[i].AcksOwed > 0 && now - this[i].AckSendTime > Channel.Settings.AckResendTimeout && !SendAck(this[i]))
                return;
    }

    public override void Clear()
    {
        // Runs before the base method, which empties the list the costs are computed from.
        for (var i = 0; i < Count; i++)
            Environment.ReleaseMessage(ConnectionID, Cost(this[i].FragmentsCount));
        base.Clear();
    }

    /// <summary>Called when all fragments of the message have arrived.</summary>
    protected virtual void Complete(FragmentedMessage message) => Deliver(message);

    protected void Deliver(FragmentedMessage message)
    {
        // Removed and released before dispatching, so a handler that ends the connection can't
        // make Clear free this message a second time.
        Remove(message);
        Environment.ReleaseMessage(ConnectionID, Cost(message.FragmentsCount));
        Environment.Dispatch(message.MessageID, ConnectionID, message.Buffer, 0, message.Length);
        Environment.Free(message);
    }

    void Store(FragmentedMessage message, int index, ReadOnlySpan<byte> payload)
    {
        // A duplicate renews the allowance too: the peer is still resending, so it may have missed
        // the acknowledgement.
        message.AcksOwed = AcksForFragment;
        if (message.HasArrived(index))
            return;

        payload.CopyTo(message.Buffer.AsSpan(index * _payloadLength));
        message.Arrive(index);
        if (index == message.FragmentsCount - 1)
            message.Length = index * _payloadLength + payload.Length;

        // Fragments come in bursts: one acknowledgement when the burst is read, in this same tick, serves for all of them.
        message.AckSendTime = 0;
        if (message.FragmentsLeft == 0 && SendAck(message))
            Complete(message);
    }

    bool TryRemember(uint number)
    {
        // The next number in line leaves no entry in Seen and costs nothing. With 4 as the minimum
        // and 6 and 7 remembered, 5 empties the set and 2 * 16 = 32 is released below.
        if (number != Seen.MinIDReceived + 1 && !Environment.TryHold(ConnectionID, CostOfNumber))
            return false;

        var ahead = Seen.ItemsCount;
        Seen.Add(number);
        if (Seen.ItemsCount < ahead)
            Environment.Release(ConnectionID, (ahead - Seen.ItemsCount) * CostOfNumber);
        return true;
    }

    int Cost(int fragmentsCount) => fragmentsCount * _payloadLength + CostOfMessage;

    void Overflow()
    {
        Environment.ReportOverflow(ConnectionID);
        Channel.DispatchDisconnect(ConnectionID, DisconnectReason.ChannelOverflow);
    }

    bool SendAck(FragmentedMessage message)
    {
        message.AckSendTime = Environment.Timer.TickCount;
        message.AcksOwed--;
        return SendAck(message.UniqueMessageID, message.Arrived);
    }

    bool SendAck(uint number, ReadOnlySpan<byte> arrived)
    {
        Span<byte> datagram = stackalloc byte[ArrivedOffset + arrived.Length];
        Write(datagram, Channel.ChannelID, number);
        WriteUInt16(datagram, ArrivedLengthOffset, arrived.Length);
        arrived.CopyTo(datagram[ArrivedOffset..]);
        return Environment.Send(AckReliable, ConnectionID, datagram);
    }

    void SendAlreadyReceived(uint number)
    {
        Span<byte> datagram = stackalloc byte[NumberEnd];
        Write(datagram, Channel.ChannelID, number);
        Environment.Send(MessageAlreadyReceived, ConnectionID, datagram);
    }
}
