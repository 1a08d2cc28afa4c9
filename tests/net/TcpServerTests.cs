/*
 * Checks the life of a server: starting, stopping and starting again, peers that come, go or die,
 * and what happens when all places are taken. The rig supplies the port, the clients and the
 * clock, and a stop takes effect only with its next tick, so tests tick before they use the port
 * again. The order of events is checked through lists that the handlers and subscriptions fill.
 */
using App.Network.TCP;
using Core.ErrorHandling;

namespace Tests.Net;

public sealed class TcpServerTests : IDisposable
{
    const short Code = 7;

    readonly TcpRig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void ATakenPortIsReportedAndTheStartCanBeRepeated()
    {
        var first = _rig.Server();
        var second = new TCPNetworkServer(_rig.Environment);
        second.SetConfig(new NetConfig { port = _rig.Port });

        // The start does not throw. The failure reaches the rig as an error that names the port,
        // and the same object can start once the port is free.
        second.StartServer();
        Assert.Contains(_rig.Port.ToString(), _rig.TakeError<SetupException>().Message);

        first.StopServer();
        _rig.Tick();
        second.StartServer();
        _rig.Client(second);
        second.Dispose();
    }

    [Fact]
    public void WhatTheFactoriesMakeFindsEachOther()
    {
        // The rig's own server has to be gone, tick included, before the factory's server can take
        // the same port.
        _rig.Server().StopServer();
        _rig.Tick();
        var server = new INetServerFactory(_rig.Scheduler, _rig, _rig.World, maxLinksPerAddress: 1).GetServer();
        var client = new INetClientFactory(_rig.Scheduler, _rig, _rig.World).GetClient();

        server.SetConfig(new NetConfig { port = _rig.Port });
        server.StartServer();
        _rig.Scheduler.StartCoroutine(client.StartConnection("127.0.0.1", _rig.Port));
        _rig.Until(() => client.IsConnected && server.ConnectedCount == 1);

        client.Disconnect();
        server.StopServer();
        _rig.Tick();
    }

    [Fact]
    public void AStopIsOverInTheNextUpdateAndTheServerStartsAnew()
    {
        var server = _rig.Server();
        _rig.Client(server);

        var stop = server.StopServer();
        // A second call while the stop is pending returns the same task. Once the server has
        // stopped, a further call is complete at once.
        Assert.Same(stop, server.StopServer());
        Assert.False(stop.IsCompleted);
        _rig.Tick();
        Assert.True(stop.IsCompleted);
        Assert.Equal(0, server.ConnectedCount);
        Assert.True(server.StopServer().IsCompleted);

        server.StartServer();
        _rig.Client(server);
    }

    [Fact]
    public void PeersComeAnswerAndGo()
    {
        var server = _rig.Server();
        var events = new List<string>();
        server.OnPeerConnected.AddSubscription((_, peer) => events.Add($"{peer.Id} came"));
        server.OnPeerDisconnected.AddSubscription((_, peer) => events.Add($"{peer.Id} went"));
        server.RegisterHandler<Bytes>(
            Code,
            (peer, message) =>
            {
                // The answer goes out before the exception, so client 2 hears it as the others do
                // and its link is not cut short.
                peer.Send(Code, message);
                if (message.Value is [2])
                    throw new NotSupportedException();
            }
        );
        for (byte i = 1; i <= 3; i++)
        {
            var id = i;
            var client = _rig.Client(server);
            client.RegisterHandler<Bytes>(
                Code,
                message =>
                {
                    events.Add($"{message.Value[0]} heard");
                    client.Disconnect();
                }
            );
            client.Send(Code, new Bytes { Value = [id] });
            _rig.Until(() => !client.IsConnected);
        }
        _rig.TakeError<App.Network.HandleException>();
        // The server notices that a client has left only after a while, so all three departures
        // follow the last answer, in the order of arrival.
        _rig.Run(3.3);

        Assert.Equal(["1 came", "1 heard", "2 came", "2 heard", "3 came", "3 heard", "1 went", "2 went", "3 went"], events);
    }

    [Fact]
    public void ALinkThatDiedKeepsNoOtherFromAMessageToAll()
    {
        var server = _rig.Server();
        var reset = _rig.RawClient();
        _rig.Until(() => server.ConnectedCount == 1);
        var client = _rig.Client(server);
        var heard = 0;
        client.RegisterHandler<Bytes>(Code, _ => heard++);

        // Lingering for zero seconds makes Close send a reset instead of an orderly end. The dead
        // link comes first in line, and the other client must still get all ten messages.
        reset.LingerState = new(true, 0);
        reset.Close();
        for (var i = 0; i < 10; i++)
            server.SendToAll(Code, new Bytes());
        _rig.Until(() => heard == 10);

        _rig.Until(() => server.ConnectedCount == 1);
    }

    [Fact]
    public void WhoFindsTheServerFullIsServedWhenSomebodyLeaves()
    {
        var server = _rig.Server();
        for (var i = 0; i < TcpRig.MaxConnections + 5; i++)
            _rig.RawClient();
        // Five clients find no place and wait. None of the raw clients says anything, so those
        // inside are given up about 3 seconds after they came.
        _rig.Until(() => server.ConnectedCount == TcpRig.MaxConnections);

        _rig.Run(2);
        var late = _rig.IdleClient();
        _rig.Connect(late);
        // The client counts as connected although the server does not serve it yet, and its
        // message waits with it.
        _rig.Until(() => late.IsConnected);
        var heard = false;
        late.RegisterHandler<Bytes>(Code, _ => heard = true);
        server.RegisterHandler<Bytes>(Code, (peer, message) => peer.Send(Code, message));
        late.Send(Code, new Bytes());
        // By now 2.9 seconds have passed and the places are still taken. At 3.2 seconds the silent
        // clients are over their limit, which makes room for those who wait.
        _rig.Run(0.9);
        Assert.False(heard);
        _rig.Run(0.3);

        _rig.Until(() => heard);
    }
}
