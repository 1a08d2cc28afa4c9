/*
 * Checks how the server calls the handlers of a message, and what it keeps and logs afterwards.
 * The constructor connects one client to the rig; Send lets it send an empty message and runs the
 * rig until the handlers have been called, which leave their traces in _calls. An exception in a
 * handler goes to the errors of the rig and the next handler still runs, but reading past the end
 * of a message also ends the sender's connection. The last tests watch the log, the garbage
 * collector and the bytes allocated.
 */
using App.Network;
using Core.ErrorHandling;
using Core.Logging;
using Game.Battle.Net;
using NotEngineApplication.Network.UDP;

namespace Tests.Net;

public class MessageHandlerTests
{
    const byte Message = 20;

    readonly NetworkRig _rig = new();
    readonly List<string> _calls = [];

    public MessageHandlerTests() => _rig.Connect(1);

    [Fact]
    public void HandlersAreCalledInOrderAndMayComeAndGoDuringACall()
    {
        // Changes the handlers while they are being called. Last, removed before its turn, is not
        // called any more, and Late, added now, waits for the next message. The exception at the
        // end does not cost Second its turn.
        void Leave(NetMessage message)
        {
            _calls.Add("leave");
            _rig.Server.UnregisterNetworkHandler(Message, Leave);
            _rig.Server.UnregisterNetworkHandler(Message, Last);
            _rig.Server.RegisterNetworkHandler(Message, Late);
            throw new InvalidOperationException("broken");
        }

        void Second(NetMessage message) => _calls.Add("second");
        void Last(NetMessage message) => _calls.Add("last");
        void Late(NetMessage message) => _calls.Add("late");

        _rig.Server.RegisterNetworkHandler(Message, Leave);
        _rig.Server.RegisterNetworkHandler(Message, Second);
        _rig.Server.RegisterNetworkHandler(Message, Last);
        // Delegates are equal when target and method are the same, so converting the same function
        // again makes a duplicate. The refusal leaves one entry, as Second appears once in _calls.
        Assert.Throws<InvalidOperationException>(() => _rig.Server.RegisterNetworkHandler(Message, Second));

        Send(Message);
        Assert.Equal(["leave", "second"], _calls);
        Assert.Equal("broken", Assert.Single(_rig.Errors).Message);

        _calls.Clear();
        Send(Message);
        Assert.Equal(["second", "late"], _calls);
    }

    [Fact]
    public void EachHandlerReadsFromTheFirstByte()
    {
        _rig.Server.RegisterNetworkHandler(Message, message => _calls.Add($"first {message.Reader.ReadInt32()}"));
        _rig.Server.RegisterNetworkHandler(Message, message => _calls.Add($"second {message.Reader.ReadInt32()}"));
        _rig.Clients[0].SendMessageToServerByChannel(Message, new Load(7, 0), Channels.Unreliable);
        _rig.Run(0.1);
        Assert.Equal(["first 7", "second 7"], _calls);
    }

    [Fact]
    public void AClientWhoseMessageIsTooShortIsThrownOut()
    {
        _rig.Server.RegisterNetworkHandler(Message, message => message.Reader.ReadInt32());
        _rig.Server.RegisterNetworkHandler(Message, _ => _calls.Add("second"));

        // Two messages, but one error and one "second": the other handler still gets the first
        // message, then the connection is gone and the second message reaches no handler.
        foreach (var channel in new[] { Channels.Unreliable, Channels.Reliable })
            _rig.Clients[0].SendMessageToServerByChannel(Message, new EmptyMessage(), channel);
        _rig.Run(0.1);

        Assert.Single(_rig.Errors);
        Assert.Equal(["second"], _calls);
        Assert.Empty(_rig.Server.Connections);
    }

    [Fact]
    public void UnreadableMessagesOverOneConnectionAfterAnotherDoNotFloodTheLog()
    {
        var errorHandler = new ErrorHandler();
        errorHandler.RegisterProcessor(new LogExceptionProcessor(new(TextWriter.Null, TextWriter.Null)));
        // This server stands outside the rig, with a real error handler and its own port, so the
        // loop below has to move the clock and tick it by hand.
        var server = new UDPNetworkServer(new(), errorHandler, new NetworkLogger(), _rig.Clock, _rig.Network.CreateSocket);
        server.StartServer(NetworkRig.Port + 1);
        server.RegisterNetworkHandler(Message, message => throw new InvalidOperationException($"failed at {message.Reader.ReadInt32()}"));
        server.OnClientDisconnected += id => LogManager.Log("Test", (int)LogLevel.Warning, $"gone {id}");
        using var log = new OwnLog((_, level) => level >= LogLevel.Warning);
        var stranger = RawPeer.Client(_rig.Network, NetworkRig.Port + 1);
        for (var step = 0; step < 270; step++)
        {
            stranger.Send("01");
            foreach (var answer in stranger.Receive().Where(answer => answer.StartsWith("02")))
            {
                var id = answer[2..6];
                stranger.Send($"03 {id}");
                // One that is read, a wrong piece of one, and one that is too short, which ends the connection.
                stranger.Send($"14 {id} 05 07000000");
                stranger.Send($"14 {id} 03 01000000 0500 0100");
                stranger.Send($"14 {id} 05");
            }
            _rig.Clock.Advance(World.FixedStep);
            server.Tick();
        }
        // The failures of the server itself are all written, and so is who has gone.
        var failures = log.Messages.Count(message => message.StartsWith("failed at 7"));
        Assert.InRange(failures, 100, 200);
        Assert.Equal(failures, log.Messages.Count(message => message.StartsWith("gone")));
        // One failure and one end for each connection, plus just two further entries, although the
        // wrong piece and the short message come again with each connection.
        Assert.Equal(2 + 2 * failures, log.Messages.Count);
    }

    [Fact]
    public void ABattleThatHasLeftIsNotKeptInMemory()
    {
        // The closure of the handler holds the model, so a server that kept the delegate would
        // keep the model alive. Play is a function of its own so that no local of the test refers
        // to the model when memory is collected.
        var battle = Play();
        Send(Message);
        GC.Collect();
        Assert.False(battle.IsAlive);

        WeakReference Play()
        {
            var model = new List<int>();
            void Handle(NetMessage message) => model.Add(1);
            _rig.Server.RegisterNetworkHandler(Message, Handle);
            Send(Message);
            Assert.Single(model);
            _rig.Server.UnregisterNetworkHandler(Message, Handle);
            return new WeakReference(model);
        }
    }

    [Fact]
    public void ARunningBattleLeavesNothingToCollect()
    {
        var random = new Random(1);
        _rig.Network.Loss = 0.05;
        _rig.Network.Jitter = 0.05;
        var clients = _rig.Connect(5);
        // Both messages are made once and sent again and again, and the handlers read a bare int,
        // because new objects made here would be counted too.
        var state = new Load(1, 300);
        var shot = new Load(2, 20);
        _rig.Server.RegisterNetworkHandler(Message, message => message.Reader.ReadInt32());
        foreach (var client in clients)
            client.RegisterNetworkHandler(Message, message => message.Reader.ReadInt32());

        // Lets queues and buffers grow to their working size before the counting starts.
        for (var i = 0; i < 3000; i++)
            Play();
        // Counts this thread alone, so the rig must do its work on it. Five clients send 5,000
        // messages in 1,000 rounds; at 24 bytes, the smallest object of a 64-bit runtime, one
        // object each would make 120,000 bytes.
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
            Play();
        // A queue may have to grow once more. One new object for each message would allocate more than this.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - allocated, 0, 10_000);

        void Play()
        {
            foreach (var id in _rig.Server.Connections)
            {
                _rig.Server.SendMessageToClientByChannel(Message, id, Channels.UnreliableSequenced, state);
                if (random.Next(5) == 0)
                    _rig.Server.SendMessageToClientByChannel(Message, id, Channels.FastReliable, shot);
                if (random.Next(100) == 0)
                    _rig.Server.SendMessageToClientByChannel(Message, id, Channels.GameFullState, state);
            }

            foreach (var client in clients)
                client.SendMessageToServerByChannel(Message, shot, Channels.PlayerInput);
            _rig.Step();
        }
    }

    void Send(byte messageID)
    {
        _rig.Clients[0].SendMessageToServerByChannel(messageID, new EmptyMessage(), Channels.Reliable);
        _rig.Run(0.1);
    }
}
