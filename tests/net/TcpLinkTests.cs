/*
 * Plays the client's side of the protocol by hand, byte for byte, to check framing, time-outs and
 * the closing of a link. A frame is a two-byte body length, a two-byte code, both little-endian,
 * and the body. The constructor starts a server whose handler for Code collects the bodies in
 * _received, and some tests replace that handler with their own. Connect and ConnectPeer open a
 * raw link, Frame builds what it sends, and Receive reads the answer without the pings.
 */
using System.Buffers.Binary;
using System.Net.Sockets;
using App.Network;
using App.Network.TCP;

namespace Tests.Net;

/// <summary>What travels over one TCP link, and when the link ends.</summary>
public sealed class TcpLinkTests : IDisposable
{
    const short Code = 7;
    static readonly byte[] _ping = Frame(0);

    readonly TcpRig _rig = new();
    readonly TCPNetworkServer _server;
    readonly List<byte[]> _received = [];

    public TcpLinkTests()
    {
        _server = _rig.Server();
        _server.RegisterHandler<Bytes>(Code, (_, message) => _received.Add(message.Value));
    }

    public void Dispose() => _rig.Dispose();

    [Theory]
    [InlineData(501, "", "0000F501")]
    [InlineData(528, "0A0B0C", "030010020A0B0C")]
    [InlineData(-1, "", "0000FFFF")]
    public void AFrameIsLengthCodeAndBody(short code, string body, string frame)
    {
        var raw = Connect();

        _server.SendToAll(code, new Bytes { Value = Convert.FromHexString(body) });

        Assert.Equal(frame, Convert.ToHexString(Receive(raw, frame.Length / 2)));
    }

    [Fact]
    public void FramesArriveWholeAndInOrderHoweverTheyAreCut()
    {
        var raw = Connect();
        byte[] stream = [.. Frame(Code, 1, 2, 3), .. _ping, .. Frame(Code, 4), .. Frame(Code), .. Frame(Code, new byte[65531])];

        // The first 20 bytes are four whole frames of 7, 4, 5 and 4 bytes, cut into single bytes
        // with a tick after each. The ping among them must not reach the handler, so four bodies
        // are expected from five frames.
        foreach (var one in stream.AsSpan(0, 20))
        {
            raw.Send([one]);
            _rig.Tick();
        }
        raw.Send(stream.AsSpan(20));
        _rig.Until(() => _received.Count == 4);

        Assert.Equal(
            [
                [1, 2, 3],
                [4],
                [],
                new byte[65531],
            ],
            _received
        );
    }

    [Fact]
    public void AFrameLongerThanTheLimitEndsTheLink()
    {
        // FC FF is the length 65532, one more than the longest body that passes. Only the header
        // is sent: the length alone ends the link, without waiting for the body.
        Connect().Send([0xFC, 0xFF, 7, 0]);

        _rig.Until(() => _server.ConnectedCount == 0);

        _rig.TakeError<InvalidDataException>();
    }

    [Fact]
    public void AMessageThatNobodyCanReadEndsTheLink()
    {
        // The body is too short to be read as this message, so the handler must not run. Unlike an
        // exception from a handler, this ends the link.
        _server.RegisterHandler<MessageSessionString>(Code, (_, _) => Assert.Fail("There is nothing to read."));

        Connect().Send([.. Frame(Code, 9, 0, 1), .. Frame(Code, 9, 0, 1)]);

        _rig.Until(() => _server.ConnectedCount == 0);
        Assert.IsType<IndexOutOfRangeException>(_rig.TakeError<HandleException>().InnerException);
    }

    [Fact]
    public void ASilentPeerIsGivenUpAndASlowOneIsNot()
    {
        Connect();
        var slow = Connect();

        // Seven bytes, one every 2 seconds, take 14 seconds for a single message. Each byte counts
        // as a sign of life, while the other peer sends nothing and is gone by the end.
        foreach (var one in Frame(Code, 1, 2, 3))
        {
            slow.Send([one]);
            _rig.Run(2);
        }

        Assert.Equal(1, _server.ConnectedCount);
        Assert.Equal(
            [
                [1, 2, 3],
            ],
            _received
        );
        _rig.Run(3.1);
        Assert.Equal(0, _server.ConnectedCount);
    }

    [Fact]
    public void AMessageTooLongIsReportedAndTheLinkStays()
    {
        var raw = Connect();

        _server.SendToAll(Code, new Bytes { Value = new byte[65532] });
        _rig.TakeError<InvalidDataException>();
        _server.SendToAll(Code, new MessageSessionString(new string('x', 32768)));
        _rig.TakeError<InvalidDataException>();
        _server.SendToAll(Code, new Bytes { Value = [1] });

        // The first bytes on the wire belong to the third message, so nothing of the two refused
        // ones was sent, not even a header.
        Assert.Equal(Frame(Code, 1), Receive(raw, 5));
    }

    [Fact]
    public void APeerThatReadsNothingHoldsNobodyUpAndIsGivenUp()
    {
        var (deaf, peer) = ConnectPeer();
        var honest = _rig.Client(_server);
        var heard = 0;
        honest.RegisterHandler<Bytes>(Code, _ => heard++);

        for (var sent = 1; peer.UnsentBytes < 300_000; sent++)
        {
            // The other client must get each message before the next is sent, although the queue
            // of the deaf one keeps growing.
            _server.SendToAll(Code, new Bytes { Value = new byte[60_000] });
            _rig.Until(() => heard == sent);
        }
        Assert.Equal(2, _server.ConnectedCount);
        // The system's buffers can still take some bytes in the first seconds, and the time-out begins anew with each of them.
        for (var second = 0; second < 15 && _server.ConnectedCount == 2; second++)
        {
            // The pings rule out silence as the reason: the link ends because its peer takes no
            // bytes.
            deaf.Send(_ping);
            _rig.Run(1);
        }

        Assert.Equal(1, _server.ConnectedCount);
        Assert.True(honest.IsConnected);
    }

    [Fact]
    public void APeerThatReadsSlowlyGetsEverything()
    {
        var (slow, peer) = ConnectPeer();
        // At most 960,004 bytes wait, which stays below the 1 MiB at which a queue ends its link.
        var sent = 60_004 * Fill(peer, 900_000);

        var buffer = new byte[100_000];
        var read = 0;
        for (var second = 1; second <= 10; second++)
        {
            // One tenth is read each second, so emptying the queue takes far longer than the
            // time-out, which progress must therefore renew. The division may leave up to nine
            // bytes unread, so the test checks the server's queue instead of the count.
            while (read < sent / 10 * second)
            {
                _rig.Until(() => slow.Available > 0);
                read += slow.Receive(buffer);
            }
            slow.Send(_ping);
            _rig.Run(1);
        }

        Assert.Equal((1, 0), (_server.ConnectedCount, peer.UnsentBytes));
    }

    [Fact]
    public void AClosedLinkWaitsOnlySoLongForItsPeer()
    {
        var (raw, peer) = ConnectPeer();

        peer.Disconnect("");
        _rig.Run(2.9);
        // The raw end has not closed, so after 2.9 seconds this send must still succeed.
        raw.Send(_ping);
        _rig.Run(0.2);

        // The first send after the server has given up may still succeed and only provoke the
        // reset, so it is repeated until one fails.
        _rig.Until(() => Record.Exception(() => raw.Send(_ping)) is SocketException);
    }

    [Theory]
    // A single frame fits into the system's buffer, so it counts as sent although the peer has not received it.
    [InlineData(0)]
    [InlineData(900_000)]
    public async Task AClosedLinkStillDeliversWhatWasSentBefore(int queued)
    {
        var (raw, peer) = ConnectPeer();

        var frames = Fill(peer, queued);
        peer.Disconnect("");
        _rig.Tick();
        // The peer no longer counts as connected although its frames may still be on their way.
        Assert.Equal(0, _server.ConnectedCount);

        raw.Send(_ping);
        // Receive blocks, so the reading runs on another thread while this one keeps the rig
        // going.
        var reading = Task.Run(() =>
        {
            for (var i = 0; i < frames; i++)
            {
                Assert.Equal(Frame(Code, [.. Enumerable.Repeat((byte)i, 60_000)]), Receive(raw, 60_004));
                // Data from the peer must not reset a link that is closing.
                raw.Send(_ping);
            }
            // Reads to the orderly end. A reset would throw here, and the await below passes that
            // on to the test.
            while (raw.Receive(new byte[4]) > 0)
                ;
        });
        _rig.Until(() => reading.IsCompleted);
        await reading;
    }

    [Fact]
    public void NothingMoreIsHeardOfAPeerThatAHandlerSendsAway()
    {
        var gone = 0;
        _server.OnPeerDisconnected.AddSubscription((_, _) => gone++);
        _server.RegisterHandler<Bytes>(
            Code,
            (peer, message) =>
            {
                _received.Add(message.Value);
                peer.Disconnect("");
                peer.Disconnect("");
            }
        );

        // Both frames travel in one send, so the second may already be there when the handler
        // closes the link. It must not be handed over, and closing twice must raise the event
        // once.
        Connect().Send([.. Frame(Code, 1), .. Frame(Code, 2)]);
        _rig.Until(() => gone > 0);
        _rig.Tick();

        Assert.Equal(
            [
                [1],
            ],
            _received
        );
        Assert.Equal(1, gone);
    }

    Socket Connect()
    {
        var before = _server.ConnectedCount;
        var raw = _rig.RawClient();
        _rig.Until(() => _server.ConnectedCount > before);
        return raw;
    }

    (Socket, INetPeer) ConnectPeer()
    {
        INetPeer? peer = null;
        // Subscribed before connecting, and only the first peer is kept, so later links do not
        // replace it. The tuple is evaluated from left to right, so peer is set by the time it is
        // read.
        _server.OnPeerConnected.AddSubscription((_, connected) => peer ??= connected);
        return (Connect(), peer!);
    }

    /// <summary>Sends numbered frames of 60,004 bytes until this many bytes wait for the peer, and returns the number of frames.</summary>
    static int Fill(INetPeer peer, int queued)
    {
        var frames = 0;
        // Sends at least one frame, even for 0. Each frame is filled with its number, which lets
        // the reader check the order.
        do peer.Send(Code, new Bytes { Value = [.. Enumerable.Repeat((byte)frames++, 60_000)] });
        while (peer.UnsentBytes < queued);
        return frames;
    }

    static byte[] Frame(short code, params byte[] body)
    {
        var frame = new byte[4 + body.Length];
        BinaryPrimitives.WriteUInt16LittleEndian(frame, (ushort)body.Length);
        BinaryPrimitives.WriteInt16LittleEndian(frame.AsSpan(2), code);
        body.CopyTo(frame, 4);
        return frame;
    }

    /// <summary>The next bytes, pings left out.</summary>
    static byte[] Receive(Socket socket, int count)
    {
        var bytes = new byte[count];
        for (var got = 0; got < count; )
        {
            var read = socket.Receive(bytes.AsSpan(got));
            // A link that ends too early fails here instead of looping for ever.
            Assert.NotEqual(0, read);
            got += read;
            // A ping is recognized only at the front, where one between two frames lands when each
            // call reads one frame. What follows it moves up: with a count of 5, a ping and one
            // byte leave got at 1. The expected bytes must not begin with four zeros themselves.
            if (got >= 4 && bytes.AsSpan(0, 4).SequenceEqual(_ping))
            {
                bytes.AsSpan(4).CopyTo(bytes);
                got -= 4;
            }
        }
        return bytes;
    }
}
