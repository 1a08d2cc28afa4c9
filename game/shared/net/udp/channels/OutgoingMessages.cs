/*
 * Numbers the messages of one connection, cuts them into datagrams and keeps them until the peer
 * has everything. Send builds all datagrams in one buffer and transmits them at once; ReceiveAck
 * marks the fragments that arrived, and Tick sends the unmarked ones again. A message leaves when
 * all fragments are marked or the peer reports it as already received. One that outlives the
 * delivery timeout leads to a disconnect request.
 */
using static NotEngineApplication.Network.UDP.ReliableDatagram;

namespace NotEngineApplication.Network.UDP;

/// <summary>Cuts messages into datagrams and repeats those that are not acknowledged.</summary>
sealed class OutgoingMessages(ChannelReliable channel, ushort connectionID) : FragmentedMessages(channel, connectionID)
{
    readonly int _fragmentSize = channel.Environment.Config.FragmentSize;
    uint _lastNumber;

    public void Send(byte messageID, ReadOnlySpan<byte> body)
    {
        var message = CreateFragments(messageID, body);
        Add(message);
        // The result is not needed, but the message must not be touched afterwards: on failure it
        // is gone.
        Send(message, message.TimeCreated);
    }

    public void ReceiveAck(in HighReceivedPacket packet)
    {
        // A late acknowledgement for a message already forgotten finds nothing and is ignored.
        if (packet.End < ArrivedOffset || Find(ReadNumber(packet)) is not { } message)
            return;

        var length = ReadUInt16(packet, ArrivedLengthOffset);
        // The bits must match the fragment count: 9 fragments need exactly 2 bytes.
        if (length != message.Arrived.Length || length > packet.End - ArrivedOffset)
        {
            Refuse($"Acknowledgement of {length} bytes for {message.FragmentsCount} fragments");
            return;
        }

        var arrived = packet.Buffer.AsSpan(ArrivedOffset, length);
        // Marks are only ever added, so an older acknowledgement that arrives late takes nothing
        // back.
        for (var i = 0; i < message.FragmentsCount; i++)
            if (FragmentedMessage.HasArrived(arrived, i))
                message.Arrive(i);
        if (message.FragmentsLeft == 0)
            Forget(message);
    }

    public void ReceiveAlreadyReceived(in HighReceivedPacket packet)
    {
        var number = ReadNumber(packet);
        if (number > _lastNumber)
            Refuse($"MessageAlreadyReceived, uniqMessageID: {number}. Last sent: {_lastNumber}");
        else if (Find(number) is { } message)
            Forget(message);
    }

    public void Tick(long now)
    {
        for (var i = 0; i < Count; i++)
        {
            // Counted from creation, so resending does not extend the deadline.
            if (now - this[i].TimeCreated > Channel.Settings.DeliveryTimeout)
            {
                Channel.DispatchDisconnect(ConnectionID, DisconnectReason.ChannelTimeout);
                // The request may have cleared the list, so the loop can't go on.
                return;
            }

            if (now - this[i].ResendTime > Channel.Settings.ResendTimeout && !Send(this[i], now))
                return;
        }
    }

    FragmentedMessage CreateFragments(byte messageID, ReadOnlySpan<byte> body)
    {
        var payloadLength = _fragmentSize - BodyOffset;
        // Rounds up: with a payload of 1000, a body of 2500 gives 3 fragments. An empty body still
        // gives 1, so that there is something to send and acknowledge.
        var count = Math.Max(1, (body.Length + payloadLength - 1) / payloadLength);
        var message = Environment.CreateMessage(messageID, ++_lastNumber, count, body.Length + count * BodyOffset);
        for (var i = 0; i < count; i++)
        {
            var datagram = message.Buffer.AsSpan(i * _fragmentSize);
            Write(datagram, Channel.ChannelID, message.UniqueMessageID);
            WriteUInt16(datagram, IndexOffset, i);
            WriteUInt16(datagram, CountOffset, count);

            var payload = body[..Math.Min(body.Length, payloadLength)];
            payload.CopyTo(datagram[BodyOffset..]);
            body = body[payload.Length..];
        }

        return message;
    }

    /// <summary>False when the connection has ended, and with it the message.</summary>
    bool Send(FragmentedMessage message, long now)
    {
        for (var i = 0; i < message.FragmentsCount; i++)
        {
            // Datagrams lie a full fragment size apart; only the last may be shorter, hence the
            // minimum below.
            var start = i * _fragmentSize;
            if (
                !message.HasArrived(i)
                && !Environment.Send(
                    message.MessageID,
                    ConnectionID,
                    message.Buffer.AsSpan(start, Math.Min(_fragmentSize, message.Length - start))
                )
            )
                return false;
        }

        // Set only after a complete pass, when the message surely still exists.
        message.ResendTime = now;
        return true;
    }

    void Forget(FragmentedMessage message)
    {
        // Must come before Free, since the lookup uses the message's number and a freed object may
        // be reused.
        Remove(message);
        Environment.Free(message);
    }
}
