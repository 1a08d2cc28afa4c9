/*
 * Checks how a TCP client connects, fails, is canceled, paused and cut off, and how it hands
 * messages to its handlers. xUnit builds the class anew for each test, so no server, client or
 * error is carried over in _rig. A test acts, lets the rig tick, run for some seconds or go on
 * until a condition holds, and then compares the client's state with the errors the rig has
 * collected.
 */
using System.Net;
using System.Net.Sockets;
using App.Network.TCP;
using MasterServer;

namespace Tests.Net;

public sealed class TcpClientTests : IDisposable
{
    const short Code = 7;

    readonly TcpRig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void AnAttemptFailsWhereNobodyListensAndTheNextOneMaySucceed()
    {
        var client = _rig.IdleClient();
        var losses = 0;
        client.OnDisconnect.AddSubscription((_, _) => losses++);
        _rig.Connect(client, port: 1);
        _rig.Until(() => _rig.Errors.Count > 0);
        Assert.Equal("Connecting to 127.0.0.1:1 failed!", _rig.TakeError<NetworkException>().Message);

        // The same client object tries again, now with a server to find. The failed attempt must
        // not have counted as a lost link, so losses stays 0.
        _rig.Server();
        _rig.Connect(client);
        _rig.Until(() => client.IsConnected);
        Assert.Equal(0, losses);
    }

    [Fact]
    public void OnlyTheExactTypeOfTheInnermostExceptionCounts()
    {
        var innermost = new TimeoutException();
        var failure = new AggregateException(new InvalidOperationException("", new IOException("", innermost)));

        Assert.True(failure.CheckFinalException<TimeoutException>(out var found));
        Assert.Same(innermost, found);
        // TimeoutException derives from SystemException, and the IOException stands one level
        // above the innermost, yet neither matches. On a mismatch the out value is null.
        Assert.False(failure.CheckFinalException<SystemException>());
        Assert.False(failure.CheckFinalException<IOException>(out var other));
        Assert.Null(other);
    }

    [Theory]
    [InlineData("an attempt without an answer")]
    [InlineData("a canceled attempt")]
    public void NothingIsLeftOf(string attempt)
    {
        // A listener that accepts nobody and whose queue is full keeps other connection attempts waiting for ever.
        using var full = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        full.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        full.Listen(0);
        var port = ((IPEndPoint)full.LocalEndPoint!).Port;
        using var first = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        // This link takes the only place in the queue, so the client's attempt below gets neither
        // an answer nor a refusal.
        first.Connect(full.LocalEndPoint);
        var client = _rig.IdleClient();
        _rig.Connect(client, port);
        // After 2.9 seconds the attempt is still open. The other 0.2 seconds bring it past its
        // limit of about 3, while the canceled case ends it by hand before that.
        _rig.Run(2.9);
        Assert.Empty(_rig.Errors);

        if (attempt == "a canceled attempt")
            client.Disconnect();
        else
            _rig.Run(0.2);
        _rig.Server();
        _rig.Connect(client);
        _rig.Until(() => client.IsConnected);

        _rig.TakeError<NetworkException>();
    }

    [Fact]
    public void ABadAddressIsReported()
    {
        var client = _rig.IdleClient();

        // The host has to be a numeric address. A name fails in parsing first and then as a
        // connection attempt, hence two errors in this order.
        _rig.Scheduler.StartCoroutine(client.StartConnection("master.example", 7779));
        _rig.Tick();

        Assert.Collection(_rig.Errors, error => Assert.IsType<FormatException>(error), error => Assert.IsType<NetworkException>(error));
        _rig.Errors.Clear();
    }

    [Fact]
    public void APauseClosesTheLinkAndRefusesNewOnes()
    {
        var server = _rig.Server();
        var client = _rig.Client(server);
        var losses = 0;
        client.OnDisconnect.AddSubscription((_, _) => losses++);

        _rig.World.Pause(true);
        // No tick lies between the pause and this check: the link is closed and the loss raised
        // within the call.
        Assert.False(client.IsConnected);
        Assert.Equal(1, losses);
        _rig.Connect(client);
        _rig.Tick();
        _rig.TakeError<NetworkException>();

        _rig.World.Pause(false);
        _rig.Connect(client);
        _rig.Until(() => client.IsConnected && server.ConnectedCount > 0);
    }

    [Fact]
    public void AServerThatFallsSilentIsNoticed()
    {
        var server = _rig.Server();
        var client = _rig.Client(server);
        var losses = 0;
        client.OnDisconnect.AddSubscription((_, _) => losses++);
        // Ten seconds without a message from the test are harmless while both ends run. Once the
        // server has stopped, 3.3 seconds are enough to lose the link.
        _rig.Run(10);
        Assert.True(client.IsConnected);

        server.StopServer();
        _rig.Run(3.3);

        Assert.False(client.IsConnected);
        Assert.Equal(1, losses);
    }

    [Fact]
    public void AChangedHandlerHoldsFromTheNextMessageOn()
    {
        var server = _rig.Server();
        var client = _rig.Client(server);
        var heard = new List<string>();
        client.RegisterHandler<Bytes>(Code, _ => heard.Add("replaced"));
        client.RegisterHandler<Bytes>(
            Code,
            _ =>
            {
                heard.Add("once");
                client.UnregisterHandler(Code);
                client.RegisterHandler<Bytes>(Code, _ => throw new NotSupportedException());
            }
        );
        client.RegisterHandler<Bytes>(Code + 1, _ => heard.Add("end"));

        // The first message finds the handler that replaces itself, the second finds the new one,
        // which throws. The third has another code and still arrives, so a throwing handler does
        // not end the link.
        server.SendToAll(Code, new Bytes());
        server.SendToAll(Code, new Bytes());
        server.SendToAll(Code + 1, new Bytes());
        _rig.Until(() => heard.Contains("end"));

        Assert.Equal(["once", "end"], heard);
        Assert.IsType<NotSupportedException>(_rig.TakeError<App.Network.HandleException>().InnerException);
    }
}
