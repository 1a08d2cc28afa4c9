/*
 * Checks that a TCP server keeps serving well-behaved clients while eight raw sockets misbehave
 * beside them. On each tick three honest clients send a random message, each raw socket gets a
 * turn in Misbehave, and then the rig runs for a moment. The honest clients compare every echo
 * with what they sent. At the end the test checks their counts, the number of connections and the
 * growth of the memory.
 */
using System.Buffers.Binary;
using System.Net.Sockets;
using App.Network;
using App.Network.TCP;

namespace Tests.Net;

/// <summary>Runs alone, because it measures the memory of the process.</summary>
[CollectionDefinition(nameof(TcpWorldTests), DisableParallelization = true)]
[Collection(nameof(TcpWorldTests))]
public sealed class TcpWorldTests : IDisposable
{
    const int SimulatedSeconds = 60;
    const short Echo = 600;

    readonly TcpRig _rig = new();
    /// <summary>
    /// The fixed seed makes the random choices come from the same sequence in each run.
    /// </summary>
    readonly Random _random = new(4);
    readonly TCPNetworkServer _server;

    public TcpWorldTests()
    {
        _server = _rig.Server();
        // The reply carries the same code as the request, because Honest listens for its echoes
        // under Echo.
        _server.RegisterHandler<Bytes>(Echo, (peer, message) => peer.Send(Echo, message));
        // Together these messages have every type of field, so broken data reaches all of their readers.
        _server.RegisterHandler<MessageAuthentication>(NetMasterNetworkMessageTypes.AuthLoginMsg, (peer, message) => peer.Send(1, message));
        _server.RegisterHandler<MessageLadder>(NetMasterNetworkMessageTypes.LadderJoinRequest, (peer, message) => peer.Send(1, message));
        _server.RegisterHandler<MessageBytes>(
            NetMasterNetworkMessageTypes.ExecuteCommand,
            (peer, message) => peer.Send(1, MessageSharedCommand.GetCommand(message))
        );
        // A request without a body costs the server a reply of 60,000 bytes, so a client that asks
        // without reading makes replies pile up.
        _server.RegisterHandler<EmptyMessage>(
            NetMasterNetworkMessageTypes.BundleRequest,
            (peer, _) => peer.Send(1, new Bytes { Value = new byte[60_000] })
        );
    }

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void HonestClientsNoticeNothingOfTheOthers()
    {
        // ToArray is needed, as a lazy query would connect three new clients each time it is
        // enumerated.
        var honest = Enumerable.Range(0, 3).Select(_ => new Honest(_rig.Client(_server))).ToArray();
        // The slots start as null, which makes Misbehave connect them on the first tick. The index
        // is also the kind of misbehaviour; 6 and 7 both send broken messages.
        var others = new Socket?[8];
        // These seconds come before the first measurement, so memory that is taken once and then
        // kept does not count as growth.
        Live(10);
        var before = GC.GetTotalMemory(forceFullCollection: true);
        Live(SimulatedSeconds);
        for (var i = 0; i < others.Length; i++)
            _rig.Drop(ref others[i]);
        // Nobody sends any more, so the last echoes can arrive and the server can notice the
        // dropped sockets before the counts are compared.
        Run(4);
        var after = GC.GetTotalMemory(forceFullCollection: true);

        Assert.Equal(3, _server.ConnectedCount);
        Assert.All(honest, client => Assert.Equal(client.Sent, client.Heard));
        // The memory may shrink by any amount but grow by no more than 1 MiB.
        Assert.InRange(after - before, long.MinValue, 1 << 20);

        void Live(int seconds)
        {
            // Twelve ticks of 0.08 seconds make 0.96 seconds, so 60 "seconds" are 720 ticks or
            // 57.6 seconds of the rig.
            for (var tick = 0; tick < seconds * 12; tick++)
            {
                foreach (var client in honest)
                    client.Say(_random);
                for (var i = 0; i < others.Length; i++)
                    Misbehave(ref others[i], i);
                Run(0.08);
            }
        }
    }

    void Run(double seconds)
    {
        _rig.Run(seconds);

        // Broken data may cause errors in a handler or while frames are read, but not in the update itself.
        Assert.All(_rig.Errors, error => Assert.True(error is HandleException or InvalidDataException, error.ToString()));
        // Each call judges only the errors of its own run.
        _rig.Errors.Clear();
    }

    /// <summary>
    /// The slot is passed by reference because a call may fill it with a new socket or drop the one
    /// it holds.
    /// </summary>
    void Misbehave(ref Socket? peer, int kind)
    {
        try
        {
            if (peer is null)
            {
                peer = _rig.RawClient();
                // With a full send buffer, a blocking Send would halt the loop that also runs the
                // rig. This way it throws WouldBlock, which is ignored below.
                peer.Blocking = false;
            }
            switch (kind)
            {
                case 0: // mute
                    break;
                case 1: // asks for much and reads nothing
                    peer.Send(Frame(NetMasterNetworkMessageTypes.BundleRequest, []));
                    break;
                case 2: // noise
                    peer.Send(Noise(_random.Next(2000)));
                    break;
                case 3: // a long frame that never ends
                    // Read as a little-endian length this is 0xFFFB, or 65,531 bytes. Each tick
                    // adds two bytes, so the 840 ticks of the test bring only 1,680 and the frame
                    // stays incomplete.
                    peer.Send([0xFB, 0xFF]);
                    break;
                case 4: // thousands of empty frames at once
                    // Four zero bytes are a header with length 0 and code 0, so this makes 2,500
                    // frames.
                    peer.Send(new byte[10_000]);
                    break;
                case 5: // in and out
                    // Lingering for zero seconds closes the connection with a reset, and without
                    // lingering it closes in the normal way. Each happens about half of the time.
                    peer.LingerState = new(_random.Next(2) == 0, 0);
                    _rig.Drop(ref peer);
                    break;
                default: // broken messages
                    peer.Send(BrokenMessage());
                    break;
            }
        }
        catch (SocketException error) when (error.SocketErrorCode == SocketError.WouldBlock) { }
        catch (SocketException)
        {
            // The server has disconnected this client, which then connects again.
            _rig.Drop(ref peer);
        }
    }

    /// <summary>
    /// Damages the content but not the framing: the header gives the true length of the cut body,
    /// so the damage gets as far as the readers of the messages. The code is drawn apart from the
    /// message, so two times out of three the body goes to the reader of another type.
    /// </summary>
    byte[] BrokenMessage()
    {
        var writer = new SNetworkWriter();
        SMessageBase message = _random.Next(3) switch
        {
            0 => new MessageAuthentication { login = "player", md5Pwd = "secret" },
            1 => new MessageLadder { settings = "settings", PreferredRegions = { Regions.Asia } },
            _ => MessageSharedCommand.GetMessage("CmdTest", new MessageSessionString("value")),
        };
        writer.Write(message);
        var body = writer.ToArray();
        // Overwrites none to three bytes; a byte may be hit twice or get its old value again.
        for (var flips = _random.Next(4); flips > 0; flips--)
            body[_random.Next(body.Length)] = (byte)_random.Next(256);
        short[] codes =
        [
            NetMasterNetworkMessageTypes.AuthLoginMsg,
            NetMasterNetworkMessageTypes.LadderJoinRequest,
            NetMasterNetworkMessageTypes.ExecuteCommand,
        ];
        // The upper bound of Next is exclusive, so the body may be cut to nothing or stay whole.
        return Frame(codes[_random.Next(3)], body.AsSpan(0, _random.Next(body.Length + 1)));
    }

    byte[] Noise(int length)
    {
        var noise = new byte[length];
        _random.NextBytes(noise);
        return noise;
    }

    /// <summary>
    /// Builds a header of two little-endian numbers, the length of the body without the header and
    /// then the code, followed by the body. Code 600 with three bytes begins with 03 00 58 02. The
    /// body must not exceed 65,535 bytes, or the cast cuts its length.
    /// </summary>
    static byte[] Frame(short code, ReadOnlySpan<byte> body)
    {
        var frame = new byte[4 + body.Length];
        BinaryPrimitives.WriteUInt16LittleEndian(frame, (ushort)body.Length);
        BinaryPrimitives.WriteInt16LittleEndian(frame.AsSpan(2), code);
        body.CopyTo(frame.AsSpan(4));
        return frame;
    }

    /// <summary>Sends numbered messages of all sizes and wants each back whole and in order.</summary>
    sealed class Honest
    {
        readonly TCPNetworkClient _client;
        /// <summary>
        /// Holds what was sent and not yet echoed, oldest first, so an echo out of order fails the
        /// comparison.
        /// </summary>
        readonly Queue<byte[]> _underway = new();

        public Honest(TCPNetworkClient client)
        {
            _client = client;
            client.RegisterHandler<Bytes>(
                Echo,
                message =>
                {
                    // Heard rises only after the comparison has passed. A wrong echo therefore
                    // leaves it behind Sent, even if the exception itself does not end the test.
                    Assert.Equal(_underway.Dequeue(), message.Value);
                    Heard++;
                }
            );
        }

        public int Sent { get; private set; }
        public int Heard { get; private set; }

        public void Say(Random random)
        {
            // About one message in ten may have up to 64,999 bytes, the others have at most 99,
            // and empty ones occur too.
            var value = new byte[random.Next(10) == 0 ? random.Next(65_000) : random.Next(100)];
            random.NextBytes(value);
            // The value is queued before it is sent, so it is there whenever the echo is handled.
            _underway.Enqueue(value);
            _client.Send(Echo, new Bytes { Value = value });
            Sent++;
        }
    }
}
