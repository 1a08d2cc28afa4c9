/*
 * Checks how sessions open, close and move between connections in `ManagerMasterSessions`. The
 * constructor subscribes to the open and close events before any session exists, so `_events`
 * holds them in the order in which they happen. `Open` makes a session over an in-memory link, and
 * `Pass` advances the world's time, which is what lets sessions without a connection expire.
 */
namespace Tests.Meta;

public sealed class MasterSessionsTests : IDisposable
{
    readonly MetaRig _rig = new();
    readonly List<string> _events = [];

    public MasterSessionsTests()
    {
        Sessions.OnOpenSession.AddSubscription((_, session) => _events.Add($"open {session.SessionKey}"));
        Sessions.OnCloseSession.AddSubscription((_, session) => _events.Add($"close {session.SessionKey}"));
    }

    ManagerMasterSessions Sessions => _rig.Sessions;

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void ASessionWithoutConnectionLivesThirtySecondsUnlessItIsRestored()
    {
        Open(1, "lost").Disconnect("");
        var restored = Open(2, "restored");
        restored.Disconnect("");

        // Both sessions are still alive after 29 s. Three more seconds pass the limit of 30 s, but
        // by then one of them has a new connection.
        Pass(29);
        Sessions.RestoreSession(restored, _rig.Network.Connect());
        Assert.True(Sessions.TryGetSession("lost", out _));
        Pass(3);

        Assert.Equal(["open lost", "open restored", "close lost"], _events);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(2, true)]
    public void ANewLoginClosesTheOldSessionAndTellsOnlyAnotherConnection(int account, bool isSameConnection)
    {
        var old = _rig.Network.Connect();
        Open(1, "old", old);

        // The old session closes if either the account or the connection is the same. The case
        // with account 2 shows that one connection carries only one session.
        var current = Open(account, "new", isSameConnection ? old : null);

        Assert.Equal(["open old", "close old", "open new"], _events);
        Assert.Equal(isSameConnection, old.IsConnected);
        // Another connection is told to restart and is then cut. The same connection gets no
        // message, as it has to go on serving the new session.
        Assert.Equal(
            isSameConnection ? [] : [NetMasterNetworkMessageTypes.MasterToClientRestartInitiate],
            old.ToClient.Select(frame => frame.Code)
        );
        Assert.True(Sessions.TryGetSession("new", current.Peer!, out _));
    }

    [Fact]
    public void APlayerAndAGameServerMayHaveTheSameNumber()
    {
        var server = Open(1, "server", type: TypeSession.Peer);
        Open(1, "player");
        // Both sessions have the number 1, but this call closes only the player's.
        Sessions.ForceCloseSession(1);

        Assert.Equal(["open server", "open player", "close player"], _events);
        Assert.True(server.Peer!.IsConnected);
    }

    [Fact]
    public void TheLossOfAConnectionThatASessionHasLeftChangesNothing()
    {
        var old = _rig.Network.Connect();
        var session = Open(1, "moved", old);
        Sessions.RestoreSession(session, _rig.Network.Connect());
        Assert.True(old.IsConnected);
        // The old link is still open, but the key no longer opens the session through it.
        Assert.False(Sessions.TryGetSession("moved", old, out _));

        old.Disconnect("");

        Assert.True(session.IsConnected());
    }

    [Fact]
    public void AFailingCloseHandlerIsReportedAndStopsNeitherOtherHandlersNorTheRemoval()
    {
        var stored = 0;
        Sessions.OnCloseSession.AddSubscription((_, _) => throw new InvalidOperationException());
        // Counts the sessions that can still be found while their close handlers run, so that a
        // handler can still look up what it has to store. It also shows that handlers after the
        // failing one are called.
        Sessions.OnCloseSession.AddSubscription((sender, session) => stored += Sessions.TryGetSession(session.SessionKey, out _) ? 1 : 0);
        Open(1, "first").Disconnect("");
        Pass(32);
        // A second round shows that the failure in the first has not stopped later sessions from
        // expiring.
        Open(2, "second").Disconnect("");
        Pass(32);

        Assert.Equal((2, 2, 1), (stored, _rig.Master.Errors.Count, Sessions.GetSessionsCount()));
    }

    SessionClient Open(int id, string key, INetPeer? peer = null, TypeSession type = TypeSession.Player)
    {
        peer ??= _rig.Network.Connect();
        var session = new SessionClient(id, key, peer, type);
        Sessions.CreateSession(key, session, peer);
        return session;
    }

    void Pass(int seconds)
    {
        // Ten steps of 0.1 s make one second.
        for (var step = 0; step < seconds * 10; step++)
            _rig.World.Step(0.1);
    }
}
