/*
 * Plays the other end of a connection by hand: _peer exchanges raw datagrams, mostly written as
 * hex, with the server of the rig. The constructor makes connection 1 and a handler that stores
 * the first byte of each delivered message in _received. Fragment builds a piece of a message and
 * Acknowledge reports which pieces of a sent one arrived; the rig must be stepped before the
 * server reads them. Messages start with 14, acknowledgements with 07, and 08 tells the sender
 * that its message is already complete.
 */
using System.Buffers.Binary;
using App.Network;
using NotEngineApplication.Network.UDP;

namespace Tests.Net;

/// <summary>
/// Checks the datagrams of the reliable channels byte by byte. Channel 3 is reliable; channel 9 also keeps the messages in order.
/// </summary>
public class ReliableChannelTests
{
    const byte Message = 20;
    /// <summary>
    /// The 1400 bytes of FragmentSize less 12 of header: type (1), connection (2), channel (1),
    /// message number (4), fragment index (2) and count (2).
    /// </summary>
    const int FragmentLength = 1388;

    readonly NetworkRig _rig = new(config: new() { FragmentSize = 1400 });
    readonly RawPeer _peer;
    readonly List<int> _received = [];

    public ReliableChannelTests()
    {
        _peer = Connect(1);
        _rig.Server.RegisterNetworkHandler(Message, message => _received.Add(message.Reader.ReadByte()));
    }

    [Fact]
    public void AMessageIsRepeatedUntilEveryFragmentIsAcknowledged()
    {
        _rig.Server.SendMessageToClientByChannel(Message, 1, Channels.Reliable, new Load(1, 2 * FragmentLength));
        var fragments = _peer.Receive();
        Assert.Equal(
            [
                "140100" + "03" + "01000000" + "0000" + "0300",
                "140100" + "03" + "01000000" + "0100" + "0300",
                "140100" + "03" + "01000000" + "0200" + "0300",
            ],
            fragments.Select(fragment => fragment[..24])
        );
        // Load writes 8 bytes before its content: 8 + 2 × 1388 = 2784 bytes make two full
        // fragments and a rest of 8.
        Assert.Equal([1400, 1400, 12 + 8], fragments.Select(fragment => fragment.Length / 2));

        // A length of 0 means that no bits follow, so this acknowledges nothing. In 05, bits 0 and
        // 2 are set, so fragment 1 alone is repeated; 02 then adds bit 1 to what is known already
        // and ends the repeats.
        _peer.Send("070100" + "03" + "01000000" + "0000");
        Acknowledge("05");
        Assert.Empty(_rig.Errors);
        _rig.Run(0.3);
        Assert.Equal([fragments[1]], Messages());

        Acknowledge("02");
        _rig.Run(1);
        Assert.Empty(Messages());
    }

    [Fact]
    public void AnEmptyMessageIsOneDatagramOfHeaders()
    {
        _rig.Server.SendMessageToClientByChannel(Message, 1, Channels.Reliable, new EmptyMessage());
        Assert.Equal(["140100" + "03" + "01000000" + "0000" + "0100"], _peer.Receive());
    }

    [Fact]
    public void FragmentsAreAcknowledgedInTheTickThatReadsThemAndLateRepeatsAreToldSo()
    {
        Fragment(1, 0, 10);
        Fragment(1, 2, 10);
        Fragment(1, 9, 10);
        _rig.Step();
        // Two bytes of bits follow, lowest bit first: 05 stands for fragments 0 and 2, and 02 in
        // the second byte for fragment 8 + 1 = 9.
        Assert.Equal(["070100" + "03" + "01000000" + "0200" + "0502"], _peer.Receive());

        for (ushort i = 0; i < 9; i++)
            Fragment(1, i, 10);
        _rig.Step();
        Assert.Equal(["070100" + "03" + "01000000" + "0200" + "FF03"], _peer.Receive());

        Fragment(1, 3, 10);
        _rig.Step();
        Assert.Equal(["080100" + "03" + "01000000"], _peer.Receive());
        Assert.Equal([1], _received);
    }

    [Fact]
    public void WhoRepeatsNoFragmentIsSoonToldNoMoreWhatArrived()
    {
        for (var round = 0; round < 2; round++)
        {
            Fragment(1, 0, 2);
            _rig.Run(0.7);
            Assert.Equal(Enumerable.Repeat("070100" + "03" + "01000000" + "0100" + "01", 3), _peer.Receive());
        }
    }

    /// <summary>
    /// Broken are an index behind the count, a count of 0, a fragment before the last with 20 bytes
    /// instead of 1388, a header without its count, and an acknowledgement that announces 65535
    /// bytes and brings one. They get no answer, and the good fragments of message 1 still complete
    /// it.
    /// </summary>
    [Fact]
    public void ABrokenFragmentDoesNotSpoilItsMessage()
    {
        // However many broken fragments arrive, each direction logs only one warning.
        Fragment(1, 7, 2);
        Fragment(1, 0, 0);
        Fragment(1, 0, 2, length: 20);
        _peer.Send("140100" + "03" + "01000000" + "0000");
        _peer.Send("070100" + "03" + "01000000" + "FFFF" + "01");
        _peer.Send("080100" + "03" + "01000000");
        _rig.Step();
        Assert.Empty(_peer.Receive());

        Fragment(1, 0, 2);
        Fragment(1, 1, 2);
        _rig.Step();
        Assert.Equal([1], _received);
        Assert.Single(_rig.Server.Connections);
        Assert.Equal(2, _rig.Warnings.Count);
    }

    [Theory]
    [InlineData(3, "2 5 3 1 4")]
    // No part of message 1 has arrived when 2 comes, so 2 is delivered at once. 3 waits for 1, which has begun by then, and 5 waits for 4.
    [InlineData(9, "2 1 3 4 5")]
    public void OnlyTheSequencedChannelHoldsMessagesBack(byte channel, string order)
    {
        Fragment(2, 0, 1, channel);
        Fragment(1, 0, 2, channel);
        Fragment(5, 0, 1, channel);
        Fragment(3, 0, 1, channel);
        Fragment(1, 1, 2, channel);
        _rig.Step();
        Fragment(4, 0, 1, channel);
        _rig.Step();
        Assert.Equal(order, string.Join(" ", _received));
    }

    [Fact]
    public void ADatagramCutShortIsNotReadOnIntoAnEarlierOne()
    {
        _peer.Send("140100" + "02" + "01000000" + "05");
        _rig.Step();
        // The number is cut after one byte. Read on into the earlier datagram, 02 would be
        // followed by 000000 and 05 and make a message 2, so _received would hold a second 5.
        _peer.Send("140100" + "02" + "02");
        _rig.Step();
        Assert.Equal([5], _received);
        Assert.Empty(_rig.Errors);
    }

    [Fact]
    public void AConnectionThatTakesTooLongOrTooMuchEnds()
    {
        _rig.Server.SendMessageToClientByChannel(Message, 1, Channels.Reliable, new EmptyMessage());
        // The peer leaves the message unacknowledged but shows signs of life, so it is the wait of
        // about seven seconds that ends the connection, not silence.
        KeepAlive(6.9);
        Assert.Single(_rig.Server.Connections);
        KeepAlive(0.2);
        Assert.Empty(_rig.Server.Connections);
    }

    [Fact]
    public void UnfinishedMessagesMayNotFillTheMemory()
    {
        for (uint number = 1; number < 1000; number++)
            Fragment(number, 0, 2);
        _rig.Step();
        Assert.Single(_rig.Server.Connections);

        for (uint number = 1000; number < 4000; number++)
            Fragment(number, 0, 2);
        _rig.Step();
        Assert.Empty(_rig.Server.Connections);
        Assert.Single(_rig.Warnings, warning => warning.Contains("unfinished"));
    }

    [Fact]
    public void WhoExceedsTheMemoryForAllLosesHisOwnConnection()
    {
        _rig.Config.MaxHeldBytesOfAll = 10_000;
        var holding = Connect(2);
        var exceeding = Connect(3);
        // Each message announces five fragments, up to 6,940 bytes: one fits into 10,000, two do
        // not, and the connection that brings the second is ended.
        Fragment(1, 0, 5, peer: holding, connection: 2);
        Fragment(1, 0, 5, peer: exceeding, connection: 3);
        _rig.Step();
        Assert.True(_rig.Server.Connections.SetEquals([1, 2]));

        // Messages that arrive behind a gap don't count towards the limit of all connections together.
        for (uint number = 2; number < 900; number++)
            Fragment(number, 0, 1);
        _rig.Step();
        Assert.Equal((898, 2), (_received.Count, _rig.Server.Connections.Count));

        // A connection that ends frees its memory, whether its messages were finished or not.
        holding.Send("060200");
        _rig.Step();
        var next = Connect(4);
        // Three such messages in a row fit only if the memory of connection 2 and of each finished
        // message is given back.
        for (uint number = 1; number < 4; number++)
        for (ushort index = 0; index < 5; index++)
            Fragment(number, index, 5, peer: next, connection: 4);
        _rig.Step();
        Assert.Equal((901, 2), (_received.Count, _rig.Server.Connections.Count));
    }

    [Fact]
    public void WhatHasArrivedMakesRoomForMore()
    {
        // This message never completes, and leaves room for only one other message.
        Fragment(1, 0, 3018);
        // One fragment came, but the room is taken by the announced 3018 × 1388 = 4,188,984 bytes.
        // A two-fragment message must therefore give its memory back before the next one; 399
        // rounds of two messages make 798.
        for (uint number = 2; number < 800; number += 2)
        {
            Fragment(number + 1, 0, 2);
            Fragment(number + 1, 1, 2);
            Fragment(number, 0, 1);
            _rig.Step();
        }

        Assert.Equal(798, _received.Count);
        Assert.Single(_rig.Server.Connections);
    }

    [Fact]
    public void WhatCanNotBeSentWholeIsReportedAndHoldsUpNothing()
    {
        _rig.Server.SendMessageToClientByChannel(Message, 1, Channels.Reliable, new LongText(40_000));
        _rig.Server.SendMessageToClientByChannel(Message, 1, Channels.Reliable, new Load(1, 5_000_000));
        _rig.Server.SendMessageToClientByChannel(Message, 1, Channels.Unreliable, new Load(1, 5_000_000));
        Assert.Equal(3, _rig.Errors.Count);
        Assert.Empty(_peer.Receive());

        // This message gets number 1: the failed ones used up no number, so the receiver sees no
        // gap.
        _rig.Server.SendMessageToClientByChannel(Message, 1, Channels.Reliable, new LongText(3));
        Assert.Equal(["140100" + "03" + "01000000" + "0000" + "0100" + "0300616161"], _peer.Receive());
    }

    RawPeer Connect(byte connection)
    {
        // The handshake is finished without reading the server's reply, so the caller must pass
        // the id that the server will give; here they count up from 1. The last Receive empties
        // the inbox for the test.
        var peer = RawPeer.Client(_rig.Network, NetworkRig.Port);
        peer.Send("01");
        peer.Send($"03{connection:X2}00");
        _rig.Run(0.3);
        peer.Receive();
        return peer;
    }

    void Fragment(uint number, ushort index, ushort count, byte channel = 3, int? length = null, RawPeer? peer = null, byte connection = 1)
    {
        // By default the last fragment gets 5 bytes and the others the full length. The content is
        // the low byte of the number, so tests with numbers above 255 count deliveries instead of
        // comparing values.
        var datagram = new byte[12 + (length ?? (index == count - 1 ? 5 : FragmentLength))];
        datagram.AsSpan(12).Fill((byte)number);
        datagram[0] = Message;
        datagram[1] = connection;
        datagram[3] = channel;
        BinaryPrimitives.WriteUInt32LittleEndian(datagram.AsSpan(4), number);
        BinaryPrimitives.WriteUInt16LittleEndian(datagram.AsSpan(8), index);
        BinaryPrimitives.WriteUInt16LittleEndian(datagram.AsSpan(10), count);
        (peer ?? _peer).Send(datagram);
    }

    void Acknowledge(string arrived)
    {
        _peer.Send("070100" + "03" + "01000000" + "0100" + arrived);
        _rig.Step();
    }

    string[] Messages() => [.. _peer.Receive().Where(datagram => datagram.StartsWith("14"))];

    void KeepAlive(double seconds)
    {
        for (var end = _rig.Clock.Now + seconds; _rig.Clock.Now < end; )
        {
            _peer.Send("050100");
            _rig.Step();
        }
    }

    class LongText(int length) : SMessageBase
    {
        public override void Serialize(SNetworkWriter writer) => writer.Write(new string('a', length));
    }
}
