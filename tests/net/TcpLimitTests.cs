/*
 * Drives one server with raw sockets and checks whom it serves, closes, refuses or keeps waiting
 * when time, places, memory or log space run short. Each test calls Start first, because it
 * creates the rig and the server with the limits under test. Connect then adds links one by one,
 * and _peers keeps them in that order even after they close, so index 0 is the peer with Id 1. The
 * handler from Start notes the Id in _served and moves the rig's clock on, which makes serving a
 * message cost time without real waiting.
 */
using System.Net.Sockets;
using App.Network;
using App.Network.TCP;
using Core.Logging;

namespace Tests.Net;

/// <summary>The limits that keep one client of a server from harming the others.</summary>
public sealed class TcpLimitTests : IDisposable
{
    const short Code = 7;

    class LoggerOfThisTest : Logger<LoggerOfThisTest>;

    /// <summary>The code and one byte of body.</summary>
    static readonly byte[] _message = [1, 0, 7, 0, 0];
    /// <summary>
    /// Length 0 and code 0. It shows that a client is alive without reaching the handler for Code.
    /// </summary>
    static readonly byte[] _ping = [0, 0, 0, 0];

    readonly List<INetPeer> _peers = [];
    readonly List<int> _served = [];
    /// <summary>
    /// Set by Start. A test that does not call it would fail in Dispose.
    /// </summary>
    TcpRig _rig = null!;
    TCPNetworkServer _server = null!;

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void ClientsTakeTurnsAndTheNextUpdateGoesOnWhereTheTimeRanOut()
    {
        Start(new(), serviceSeconds: 0.015);
        SendFromEach(clients: 5, messages: 3);

        // Three services of 0.015 seconds use up one update. The updates serve 1 2 3, then 4 5 1,
        // 2 3 4, 5 1 2 and 3 4 5, so nobody gets a second turn before the others had one.
        for (var update = 1; update <= 5; update++)
        {
            _rig.Tick();
            Assert.Equal(3 * update, _served.Count);
        }

        Assert.Equal([1, 2, 3, 4, 5, 1, 2, 3, 4, 5, 1, 2, 3, 4, 5], _served);
    }

    [Fact]
    public void WhoWaitsToBeReadIsNotSilent()
    {
        // With four clients and 2 seconds for each message, the fourth waits 6 seconds for its
        // first turn, twice the time-out. Its bytes have long arrived, so it must not count as
        // silent.
        Start(new() { DisconnectTimeoutMS = 3000 }, serviceSeconds: 2);
        SendFromEach(clients: 4, messages: 2);

        for (var update = 0; update < 8; update++)
            _rig.Tick();

        Assert.Equal([1, 2, 3, 4, 1, 2, 3, 4], _served);
    }

    [Fact]
    public void WhoAlwaysHasMoreToReadIsClosedAfterHalfAMinute()
    {
        Start(new(), serviceSeconds: 0.05);
        // 1000 messages of 0.05 seconds are 50 seconds of work, so there is still something to
        // read when the half minute is over.
        SendFromEach(clients: 1, messages: 1000);

        _rig.Run(29);
        Assert.Equal(1, _server.ConnectedCount);
        _rig.Run(2);

        Assert.Equal(0, _server.ConnectedCount);
    }

    [Fact]
    public void OneMessageAtEachTurnIsNoFloodHoweverBusyTheServerIs()
    {
        Start(new(), serviceSeconds: 0.05);
        var client = Connect();

        // The loop lasts 35 seconds by the rig's clock, longer than the half minute that ends a
        // flood. Only one message is sent before each tick, so no backlog builds up.
        for (var end = _rig.World.Clock.Now + 35; _rig.World.Clock.Now < end; )
        {
            client.Send(_message);
            _rig.Tick();
        }

        AssertConnected(true);
    }

    [Fact]
    public void WhoIsNotAdmittedInTimeIsClosedAndWaitingForTheServerDoesNotCount()
    {
        Start(new() { ServerAdmissionTimeoutMS = 60_000 });
        Socket[] clients = [Connect(), Connect(), Connect()];
        _peers[0].IsAdmitted = true;

        // The time without admission adds up and does not start anew. Peer 2 is never admitted and
        // goes between 59 and 61 seconds. Peer 1 spends 10 seconds waiting, 49 admitted, then 49
        // waiting again, which makes 59, and the last 2 seconds bring it to 61, over the limit of
        // 60.
        Live(10);
        _peers[1].IsAdmitted = true;
        Live(49);
        _peers[1].IsAdmitted = false;
        AssertConnected(true, true, true);
        Live(2);
        AssertConnected(true, true, false);
        Live(47);
        AssertConnected(true, true, false);
        Live(2);
        AssertConnected(true, false, false);

        void Live(int seconds)
        {
            for (; seconds > 0; seconds--)
            {
                // The pings keep the time-out for silent peers out of the test. Peers already
                // closed are skipped, as sending to them could throw.
                for (var i = 0; i < clients.Length; i++)
                    if (_peers[i].IsConnected)
                        clients[i].Send(_ping);
                _rig.Run(1);
            }
        }
    }

    [Fact]
    public void AnAddressWithTooManyLinksGetsNoFurtherOneUntilOneEnds()
    {
        Start(new() { ServerMaxConnectionsPerAddress = 2 });
        var first = Connect();
        Connect();

        Assert.True(IsClosed(_rig.RawClient()));
        Connect("127.0.0.2");
        // Both ends close, because a link the server has closed still waits a while for its peer.
        // After the tick the address has one place free again, and the next Connect takes it.
        first.Dispose();
        _peers[0].Disconnect("");
        _rig.Tick();

        Connect();
        Assert.True(IsClosed(_rig.RawClient()));
        Assert.Equal(3, _server.ConnectedCount);
    }

    [Fact]
    public void WhileTheServerIsFullTheLargestCrowdMakesRoomForWhoHasFewLinks()
    {
        Start(
            new()
            {
                ServerMaxConnectionsCount = 125,
                ServerMaxConnectionsPerAddress = 1000,
                DisconnectTimeoutMS = 100_000,
            }
        );
        const int Crowd = 104;
        for (var link = 0; link < 125; link++)
            Connect(link < Crowd ? "127.0.0.2" : "127.0.0.3");
        // The newest link of the crowd keeps its place, so the one before it, index 102, is the
        // first to go.
        _peers[Crowd - 1].KeepPlace();

        Connect("127.0.0.4");
        Assert.Equal([Crowd - 2], FindClosed());
        // This address already has 21 links, so nobody makes room for it and the server closes the
        // new one.
        var refused = _rig.RawClient("127.0.0.3");
        _rig.Until(() => refused.Poll(0, SelectMode.SelectRead));
        Assert.True(IsClosed(refused));
        Connect("127.0.0.4");
        Connect("127.0.0.5");
        Assert.Equal([Crowd - 4, Crowd - 3, Crowd - 2], FindClosed());

        // A hundred links are safe, so the next one has to wait.
        _rig.RawClient("127.0.0.6");
        _rig.Run(1);
        Assert.Equal(3, FindClosed().Count());
        _peers[0].Disconnect("");
        _rig.Until(() => _peers.Count == 129);

        IEnumerable<int> FindClosed() => _peers.Index().Where(peer => !peer.Item.IsConnected).Select(peer => peer.Index);
    }

    [Fact]
    public void WithoutALimitForAddressesNobodyMakesRoom()
    {
        // No limit per address is set here. One address fills all 101 places, and still none of
        // its links is closed for the newcomer from another address.
        Start(new() { ServerMaxConnectionsCount = 101 });
        for (var link = 0; link < 101; link++)
            Connect();
        _rig.RawClient("127.0.0.2");

        _rig.Run(1);

        Assert.All(_peers, peer => Assert.True(peer.IsConnected));
    }

    [Fact]
    public void TheRequestsOfASlowReaderRestUntilItHasReadAndItsQueueIsLimited()
    {
        Start(new());
        _server.RegisterHandler<Bytes>(
            Code,
            (peer, _) =>
            {
                _served.Add(peer.Id);
                peer.Send(Code, new Bytes { Value = new byte[60_000] });
            }
        );
        var slow = Connect();
        for (var i = 0; i < 1000; i++)
            slow.Send(_message);
        _rig.Tick();
        _rig.Tick();
        // Requests are served until 512 KiB wait for the client, and then rest. The queue may pass
        // that mark by one reply at most, a frame of 60,004 bytes. The second tick must add
        // nothing.
        Assert.InRange(_peers[0].UnsentBytes, 512 << 10, (512 << 10) + 60_004);

        var served = _served.Count;
        var buffer = new byte[100_000];
        _rig.Until(() =>
        {
            while (slow.Available > 0)
                slow.Receive(buffer);
            return _served.Count > served;
        });

        // The client may have read everything.
        Fill(_peers[0], 1);
        // Sending directly goes around the rest that requests are given, so the queue can grow to
        // 1 MiB, where the link ends. The loop also stops at 0, in case the queue has been
        // dropped.
        while (_peers[0].UnsentBytes is > 0 and < 1 << 20)
            _peers[0].Send(Code, new Bytes { Value = new byte[60_000] });
        _rig.Tick();
        Assert.Equal(0, _server.ConnectedCount);
    }

    [Fact]
    public void WhenTooMuchWaitsForAllTheLongestQueueGoes()
    {
        Start(new() { ServerMaxBacklog = 1_000_000 });
        Connect();
        Connect();
        Connect();

        // The queues together reach 200,000, 700,000 and then 1,000,000 bytes. The server calls
        // itself congested at the second step already, but only the third reaches the limit and
        // costs peer 1, the longest queue, its link.
        Fill(_peers[0], 200_000);
        Assert.False(_server.IsCongested);
        Fill(_peers[1], 500_000);
        Assert.True(_server.IsCongested);
        Fill(_peers[2], 300_000);
        Assert.True(_server.IsCongested);
        _rig.Tick();

        AssertConnected(true, false, true);
    }

    [Fact]
    public void TheLogTakesOnlySoMuchFromOneAddressInAMinute()
    {
        Start(new() { ServerMaxConnectionsPerAddress = 10, DisconnectTimeoutMS = 100_000 });
        var text = new string('x', 200);
        _server.RegisterHandler<Bytes>(Code, (peer, _) => LoggerOfThisTest.LogDebug($"{peer.Id} {text}"));
        var flood = Connect();
        var other = Connect("127.0.0.2");
        using var log = new OwnLog((tag, _) => tag is nameof(LoggerOfThisTest) or nameof(LoggerNetworkWeb));

        flood.Send([.. Enumerable.Repeat(_message, 100).SelectMany(message => message)]);
        other.Send(_message);
        _rig.Run(61);
        // The handler reads this variable at each call, so records of the next minute carry y and
        // can be told from the earlier ones.
        text = new string('y', 200);
        flood.Send(_message);
        _rig.Run(1);

        var records = log.Messages.CountBy(message => message).ToDictionary();
        Assert.Equal((1, 1), (records[$"2 {new string('x', 200)}"], records[$"1 {text}"]));
        // Of the 100 records 10 to 20 are written, and one line gives the number of those left
        // out. The other address loses none, and the flooding one may write again after a minute.
        var written = records[$"1 {new string('x', 200)}"];
        Assert.InRange(written, 10, 20);
        Assert.Contains(log.Messages, message => message.StartsWith($"{100 - written} records that clients from 127.0.0.1 caused"));
    }

    void Start(NetworkTransportConfig config, double serviceSeconds = 0)
    {
        _rig = new(config);
        _server = _rig.Server();
        // Subscribed before anybody connects, so that _peers misses no link.
        _server.OnPeerConnected.AddSubscription((_, peer) => _peers.Add(peer));
        _server.RegisterHandler<Bytes>(
            Code,
            (peer, _) =>
            {
                _served.Add(peer.Id);
                _rig.Advance(serviceSeconds);
            }
        );
    }

    Socket Connect(string address = "127.0.0.1")
    {
        // Waiting for the server's event keeps _peers in the order of the calls. A client that is
        // to be refused must use RawClient directly, since its event would never come.
        var before = _peers.Count;
        var client = _rig.RawClient(address);
        _rig.Until(() => _peers.Count > before);
        return client;
    }

    void SendFromEach(int clients, int messages)
    {
        // ToList connects all clients before the first one sends, so no message is served while
        // others are still joining.
        var sockets = Enumerable.Range(0, clients).Select(_ => Connect()).ToList();
        sockets.ForEach(socket => socket.Send([.. Enumerable.Repeat(_message, messages).SelectMany(message => message)]));
    }

    void AssertConnected(params bool[] expected) => Assert.Equal(expected, _peers.Select(peer => peer.IsConnected));

    static void Fill(INetPeer peer, int bytes)
    {
        // Goes at most one frame of 10,004 bytes beyond the number asked for.
        while (peer.UnsentBytes < bytes)
            peer.Send(Code, new Bytes { Value = new byte[10_000] });
    }

    /// <summary>Whether the server ends the link before it has said anything.</summary>
    static bool IsClosed(Socket client)
    {
        // A read of 0 bytes is an orderly end, and a reset counts as well. If nothing happens for
        // 20 seconds, the time-out is another SocketException, which is not caught and fails the
        // test.
        client.ReceiveTimeout = 20_000;
        try
        {
            return client.Receive(new byte[1]) == 0;
        }
        catch (SocketException error) when (error.SocketErrorCode == SocketError.ConnectionReset)
        {
            return true;
        }
    }
}
