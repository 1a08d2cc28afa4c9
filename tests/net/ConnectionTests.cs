/*
 * Drives the UDP client and server through connecting, timing out, ending and restarting, mostly
 * on the simulated network and clock of NetworkRig. Where a test needs exact datagrams, a RawPeer
 * plays one side and Exchange sends its hex text, advances the rig one step and returns the
 * answers. The handshake runs 01 (request), 02 (offered id), 03 (id confirmed), 04 (connection
 * declared), and 06 ends a connection. Ids are two bytes, low byte first, so 0100 is id 1. Message
 * 20 appears as 14, followed by an id and a channel byte. Two tests use real sockets and real time
 * instead.
 */
using System.Net;
using System.Net.Sockets;
using App.Network;
using NotEngineApplication.Network.UDP;

namespace Tests.Net;

public class ConnectionTests
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no connections, errors or
    /// clock time carry over between them.
    /// </summary>
    readonly NetworkRig _rig = new();

    [Fact]
    public void TheServerOffersAnIdAndDeclaresTheConnectionWhenItIsConfirmed()
    {
        var first = RawPeer.Client(_rig.Network, NetworkRig.Port);
        var second = RawPeer.Client(_rig.Network, NetworkRig.Port);
        Assert.Equal(["020100", "020100"], Exchange(first, "01", "01"));
        Assert.Equal(["020200"], Exchange(second, "01"));
        // The first peer confirms the id offered to the second, which must connect neither.
        // Assert.All accepts an empty array, so repeats of the peer's own offer may arrive but
        // don't have to.
        Assert.All(Exchange(first, "030200"), answer => Assert.Equal("020100", answer));
        Assert.Empty(_rig.Server.Connections);

        Assert.Equal(["040100", "040100"], Exchange(first, "030100"));
        Assert.Equal([1], _rig.Server.Connections);
        _rig.Run(0.5);
        // The server confirms the connection once and repeats that four times, in case of loss.
        Assert.Equal(["040100", "040100", "040100"], first.Receive());
    }

    [Fact]
    public void TheClientTakesTheFirstIdItIsOfferedAndNoOther()
    {
        var server = RawPeer.Server(_rig.Network, 9000);
        var client = _rig.AddClient();
        client.CreateClient("127.0.0.1", 9000);
        var heard = 0;
        client.RegisterNetworkHandler(20, _ => heard++);
        var process = client.Connect();

        Assert.Equal(["01"], Exchange(server));
        // Both offers arrive in the same step, yet only id 7 is confirmed. The later offer of 9
        // must not replace it.
        Assert.Equal(["030700"], Exchange(server, "020700", "020900"));
        Exchange(server, "040800");
        Assert.False(client.Connected.Value);
        Exchange(server, "040700");
        Assert.True(client.Connected.Value);
        Assert.Equal(ConnectionProcessState.Completed, process.State);

        // Only the datagram carrying the client's own id 7 reaches the handler; the one for 9 is
        // dropped.
        Exchange(server, "14090005", "14070005");
        Assert.Equal(1, heard);
        Exchange(server, "06");
        Assert.False(client.Connected.Value);

        // A restarted server assigns the same ids again.
        client.Connect();
        // Takes the new request off the queue, so that the next exchange starts from a client
        // waiting for an offer.
        Exchange(server);
        Exchange(server, "020700", "040700");
        Assert.True(client.Connected.Value);
    }

    [Fact]
    public void NobodySpeaksForAnotherPlayer()
    {
        _rig.Connect(2);
        var speakers = new List<ushort>();
        _rig.Server.RegisterNetworkHandler(20, message => speakers.Add(message.ConnectionID));
        var player = RawPeer.Client(_rig.Network, NetworkRig.Port);
        Exchange(player, "01", "030300");

        // The peer owns id 3 and also claims 1 and 2. The server must match the id against the
        // sender's address, or one player could act for another.
        Exchange(player, "14010005", "14030005", "14020005");
        Assert.Equal([3], speakers);
        // The datagram names id 1, but the connection that ends is the sender's own, id 3.
        Exchange(player, "060100");
        Assert.Equal([1, 2], _rig.Server.Connections);
    }

    [Theory]
    [InlineData("140100", "UDPNetworkServer. Message without channelID. Msg: 20, Connection: 1")]
    [InlineData("1401000A", "CRC Missmatch. ConnectionID: 1, ChannelID: 10")]
    public void WhoSpeaksOnNoChannelIsThrownOut(string datagram, string error)
    {
        var peer = RawPeer.Client(_rig.Network, NetworkRig.Port);
        Exchange(peer, "01", "030100");
        Exchange(peer, "05010063");
        Assert.Single(_rig.Server.Connections);

        Exchange(peer, datagram);
        Assert.Equal(error, Assert.Single(_rig.Errors).Message);
        Assert.Empty(_rig.Server.Connections);
        // The peer is a stranger again after being thrown out, so it is told 06 and not treated as
        // connected.
        Assert.Equal(["06"], Exchange(peer, "050100"));
    }

    [Fact]
    public void AnIdInUseIsGivenToNobodyElse()
    {
        _rig.Connect(1);
        var others = Enumerable.Range(0, 100).Select(_ => RawPeer.Client(_rig.Network, NetworkRig.Port)).ToArray();
        var ids = new List<string>();
        // Each round adds 100 ids, so the loop ends at 65,600, just more than the 65,534 that can
        // be given out while id 1 is taken. The numbering therefore has to wrap around and pass
        // over the id in use.
        while (ids.Count <= ushort.MaxValue)
        {
            foreach (var other in others)
                other.Send("01");
            _rig.Step();
            foreach (var other in others)
            {
                ids.Add(other.Receive()[0][2..]);
                other.Send("03" + ids[^1]);
                other.Send("06");
            }

            _rig.Step();
            // Empties the queues, because the next round reads the first datagram of each peer as
            // its offer.
            foreach (var other in others)
                other.Receive();
        }

        // All 65,535 nonzero ids except the one in use must appear. With only 66 offers to spare,
        // this holds only if a freed id is not handed out again while others are still waiting for
        // their turn.
        Assert.Equal(ushort.MaxValue - 1, ids.Distinct().Count());
        Assert.DoesNotContain("0100", ids);
        Assert.DoesNotContain("0000", ids);
    }

    /// <summary>
    /// Only a datagram long enough to carry an id gets an answer. A 06 gets none, since two sides
    /// that answered it with another 06 could go on forever.
    /// </summary>
    [Theory]
    [InlineData("050100", "06")]
    [InlineData("14010003", "06")]
    [InlineData("060100", null)]
    [InlineData("06", null)]
    [InlineData("0501", null)]
    [InlineData("14", null)]
    [InlineData("", null)]
    public void AStrangerIsToldThatItIsOne(string datagram, string? answer)
    {
        var stranger = RawPeer.Client(_rig.Network, NetworkRig.Port);
        Assert.Equal(answer == null ? [] : [answer], Exchange(stranger, datagram));
        Assert.Empty(_rig.Server.Connections);
    }

    [Fact]
    public void WhoNeverConfirmsAnIdIsOfferedItForEightSeconds()
    {
        var mute = RawPeer.Client(_rig.Network, NetworkRig.Port);
        Exchange(mute, "01");
        _rig.Run(7.9);
        Assert.All(mute.Receive(), offer => Assert.Equal("020100", offer));
        // The queue was emptied at 7.9 seconds, so whatever arrives now was sent close to the
        // eight-second limit.
        _rig.Run(0.2);
        Assert.NotEmpty(mute.Receive());
        _rig.Run(1);
        Assert.Empty(mute.Receive());
    }

    [Fact]
    public void AQuietConnectionLivesAndASilentOneEndsOnBothSides()
    {
        var client = _rig.Connect(1)[0];
        var gone = new List<(ushort, DisconnectReason?)>();
        // The reason is read inside the handler, so the server must still know it while the event
        // is being raised.
        _rig.Server.OnClientDisconnected += id => gone.Add((id, _rig.Server.GetDisconnectReason(id)));
        _rig.Run(60);
        Assert.True(client.Connected.Value);

        _rig.Network.Loss = 1;
        // From here every datagram is lost. The server gives up between 4.5 and 6 seconds later,
        // the client only between 6 and 9.
        _rig.Run(4.5);
        Assert.Empty(gone);
        _rig.Run(1.5);
        Assert.Equal([(1, DisconnectReason.Timeout)], gone);
        Assert.True(client.Connected.Value);
        _rig.Run(3);
        Assert.False(client.Connected.Value);
    }

    [Fact]
    public void AnAttemptWithoutAnAnswerFailsAndTheNextOneSucceeds()
    {
        var client = _rig.AddClient();
        _rig.Network.Loss = 1;
        var process = client.Connect();
        ConnectionProcessState? heard = null;
        // A listener may start the next attempt at once.
        process.OnCompleted += state =>
        {
            // Connect refuses while an attempt is running, so the failed attempt must be cleared
            // before its listeners are called. Otherwise this call would return a failed process.
            heard = client.Connect().State;
            _rig.Network.Loss = 0;
        };
        _rig.Run(7.9);
        Assert.Equal(ConnectionProcessState.ConnectedProcess, process.State);
        _rig.Run(0.2);
        Assert.Equal(ConnectionProcessState.Failed, process.State);
        Assert.Equal(ConnectionProcessState.ConnectedProcess, heard);
        _rig.RunUntil(() => client.Connected.Value);
    }

    [Fact]
    public void OnlyOneAttemptRunsAtATimeAndItCanBeCancelled()
    {
        var client = _rig.AddClient();
        var process = client.Connect();
        // The second call returns a process that has already failed and leaves the running attempt
        // untouched.
        Assert.Equal(ConnectionProcessState.Failed, client.Connect().State);
        Assert.Equal(ConnectionProcessState.ConnectedProcess, process.State);

        process.Cancel();
        Assert.Equal(ConnectionProcessState.Failed, process.State);
        client.Connect();
        _rig.RunUntil(() => client.Connected.Value);
    }

    [Fact]
    public void WhoeverWaitsForTheConnectionMayEndItAtOnce()
    {
        var client = _rig.AddClient();
        // The listener is added after Connect returns, so an attempt must not complete inside that
        // call. Once the listener has disconnected, the client must not go on to mark itself
        // connected.
        client.Connect().OnCompleted += _ => client.Disconnect();
        _rig.Run(0.5);
        Assert.False(client.Connected.Value);

        client.Connect();
        _rig.RunUntil(() => client.Connected.Value);
        Assert.Empty(_rig.Errors);
    }

    [Fact]
    public void EitherSideCanEndAConnectionAndBeginAnother()
    {
        var client = _rig.Connect(1)[0];
        client.Disconnect();
        Assert.False(client.Connected.Value);
        // The limit of 1 is shorter than the silence either side tolerates, so the end has to
        // arrive as a datagram and not through a timeout.
        _rig.RunUntil(() => _rig.Server.Connections.Count == 0, 1);

        client.Connect();
        _rig.RunUntil(() => client.Connected.Value);
        _rig.Server.DisconnectAll();
        Assert.Empty(_rig.Server.Connections);
        _rig.RunUntil(() => !client.Connected.Value, 1);

        _rig.Server.StopServer();
        _rig.Server.StartServer(NetworkRig.Port);
        client.StopClient();
        client.CreateClient("127.0.0.1", NetworkRig.Port);
        client.Connect();
        _rig.RunUntil(() => client.Connected.Value);
        Assert.Empty(_rig.Errors);
    }

    [Fact]
    public void TheNextBattleOfAServerKnowsNothingOfTheLast()
    {
        _rig.Connect(1);
        // No step follows before the server stops, so the reliable message is still
        // unacknowledged. The restarted server must not try to resend it, nor accept the old
        // client, which was never told to stop.
        _rig.Server.SendMessageToClientByChannel(20, 1, Channels.Reliable, new EmptyMessage());
        _rig.Server.StopServer();
        _rig.Server.StartServer(NetworkRig.Port);
        _rig.Run(0.5);
        Assert.Empty(_rig.Server.Connections);
        Assert.Empty(_rig.Warnings);
    }

    [Fact]
    public void RequestsFromForgedAddressesKeepNoPlayerOut()
    {
        void Forge(int count)
        {
            for (var i = 0; i < count; i++)
            {
                var forged = RawPeer.Client(_rig.Network, NetworkRig.Port);
                forged.Send("01");
                forged.Close();
            }
        }

        // Makes 15,000 requests from peers that close at once. The bound further down allows an
        // average of 200 datagrams a step, or four for each request.
        for (var i = 0; i < 300; i++)
        {
            Forge(50);
            _rig.Step();
        }

        // A reserved connection must last until a real client's answer can arrive.
        _rig.Network.Delay = 0.05;

        // The senders of these requests don't listen, so the server must limit its answers.
        Assert.InRange(_rig.Network.FromServers.Datagrams, 1, 300 * 200);

        for (var i = 0; i < 3; i++)
        {
            var client = _rig.AddClient();
            client.Connect();
            _rig.RunUntil(
                () =>
                {
                    Forge(50);
                    return client.Connected.Value;
                },
                8
            );
        }

        Assert.Equal(3, _rig.Server.Connections.Count);
    }

    [Fact]
    public void OneMachineTakesOnlySoManyPlaces()
    {
        _rig.Config.SocketConfig.MaxConnectionsPerAddress = 4;
        var crowd = Enumerable.Range(0, 50).Select(_ => RawPeer.Client(_rig.Network, NetworkRig.Port, "127.0.0.2")).ToArray();
        Assert.Equal(4, CountOffers());
        Exchange(crowd[0], "030100");
        // The confirmed peer gets no more offers but still holds one of the four places, which
        // leaves three.
        Assert.Equal(3, CountOffers());
        // The crowd has used up its address's four places, yet these clients still connect,
        // because the limit counts each address separately.
        _rig.Connect(4);

        // A place is free again when its connection ends, whether that was ever confirmed or not.
        Exchange(crowd[0], "06");
        Assert.Equal(4, CountOffers());
        // Outlasts the eight seconds an unconfirmed offer is kept, so the abandoned places can be
        // given out again.
        _rig.Run(8.1);
        Assert.Equal(4, CountOffers());

        // Counts the peers that hold an offer. Old datagrams are discarded first, so an offer from
        // an earlier round isn't counted again.
        int CountOffers()
        {
            foreach (var one in crowd)
            {
                one.Receive();
                one.Send("01");
            }
            _rig.Step();
            return crowd.Count(one => one.Receive().Any(answer => answer.StartsWith("02")));
        }
    }

    [Fact]
    public void HandlersMayStopTheTransportThatCallsThem()
    {
        var clients = _rig.Connect(3);
        // The server is stopped from inside its own processing of the disconnect, so it must cope
        // with its connections and socket going away before that work returns.
        _rig.Server.OnClientDisconnected += _ => _rig.Server.StopServer();
        clients[1].Disconnect();
        _rig.Run(0.1);
        Assert.Empty(_rig.Server.Connections);

        clients[0].RegisterNetworkHandler(20, _ => clients[0].StopClient());
        _rig.Server.StartServer(NetworkRig.Port);
        _rig.Server.OnClientConnected += _ => _rig.Server.StopServer();
        clients[1].Connect();
        _rig.Run(1);
        Assert.Empty(_rig.Errors);
    }

    [Fact]
    public void ARealSocketOutlivesWhatTheNetworkDoesToIt()
    {
        var clock = new MachineClock();
        var server = new UDPNetworkServer(_rig.Config, _rig, _rig, clock);
        var client = new UDPNetworkClient(_rig.Config, _rig, _rig, clock);
        using var blocker = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        blocker.Bind(new IPEndPoint(IPAddress.Any, 0));
        using var stranger = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        var port = FreePort();

        // After an invalid address or a port that is in use, the transport must still work.
        client.CreateClient("nowhere", port);
        // CreateClient accepts the bad address; the error only comes when Connect parses it.
        Assert.Throws<FormatException>(() => client.Connect());
        Assert.Throws<SocketException>(() => server.StartServer(((IPEndPoint)blocker.LocalEndPoint!).Port));

        // The game server is still starting: its port refuses.
        client.CreateClient("127.0.0.1", port);
        var process = client.Connect();
        // On loopback a refused port can surface as a socket error on a later call. The attempt
        // must survive that and keep asking.
        for (var i = 0; i < 5; i++, Thread.Sleep(25))
            client.Tick();
        Assert.Equal(ConnectionProcessState.ConnectedProcess, process.State);

        // An empty datagram at the head must not hide what waits behind it.
        server.StartServer(port);
        stranger.SendTo([], new IPEndPoint(IPAddress.Loopback, port));
        for (var i = 0; i < 200 && !client.Connected.Value; i++, Thread.Sleep(5))
        {
            client.Tick();
            server.Tick();
        }

        Assert.True(client.Connected.Value);
        client.StopClient();
        server.StopServer();
    }

    [Fact]
    public void NothingOfAnEarlierConnectionIsHeardInTheNext()
    {
        var server = new LightSocketLowLevel();
        var client = new LightSocketLowLevel();
        server.Listen(0);
        var target = new IPEndPoint(IPAddress.Loopback, ((IPEndPoint)server.LocalEndPoint!).Port);
        client.Connect(target);
        client.Send([1]);
        LowReceivedPacket request;
        while (!server.Receive(out request))
            Thread.Sleep(1);
        // The answer goes to the address of the client's first connection and may already be
        // queued there when Connect is called again. Merely changing the target would let it
        // through.
        server.SendTo(request.Sender!, [2]);

        client.Connect(target);
        // Gives the late answer time to arrive; without the pause, an empty result would prove
        // little.
        Thread.Sleep(10);
        Assert.False(client.Receive(out _));
        client.Close();
        server.Close();
    }

    [Fact]
    public void TheClientIsPolledByItsWorldWhateverSceneIsLoaded()
    {
        using var world = new World(new Host { Clock = _rig.Clock });
        var manager = world.Create("Network").Add<UDPInstanceNetworkManagerClient>();
        manager.CreateSocket = _rig.Network.CreateSocket;
        var client = manager.CreateNetwork(_rig);
        Assert.Throws<InvalidOperationException>(() => manager.CreateNetwork(_rig));
        // Destroying the manager's object must not stop the polling, which belongs to the world.
        manager.Object.Destroy();

        client.CreateClient("127.0.0.1", NetworkRig.Port);
        client.Connect();
        // The rig didn't create this client, so the condition steps the world itself to have it
        // polled.
        _rig.RunUntil(
            () =>
            {
                world.Step(World.FixedStep);
                return client.Connected.Value;
            },
            1
        );
    }

    /// <summary>
    /// Binding to port 0 lets the system choose. The probe is closed on return, which frees the
    /// port for the caller to bind.
    /// </summary>
    static int FreePort()
    {
        using var probe = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        probe.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)probe.LocalEndPoint!).Port;
    }

    /// <summary>
    /// All datagrams are sent before the single step, so the other side meets them together and in
    /// order. The result also holds anything left unread from earlier; with no datagrams the call
    /// just steps and empties the queue.
    /// </summary>
    string[] Exchange(RawPeer peer, params string[] datagrams)
    {
        foreach (var datagram in datagrams)
            peer.Send(datagram);
        _rig.Step();
        return peer.Receive();
    }
}
