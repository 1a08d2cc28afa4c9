/*
 * Plays battles between a server and several HeadlessClients over a simulated network and disturbs
 * line, clock or process to see whether the players recover. Network.Delay slows datagrams, Passes
 * decides which get through, and HangServer, HangPlayers and Sleep stop one side or both. A test
 * lets the battle settle, attaches observers such as PredictionErrors or CountLosses, causes the
 * trouble and allows a fixed time to recover. Recovery mostly means that the client's tick is only
 * a few behind the server's and that new input arrives there. Time is that of the battle's clock,
 * so long outages are simulated.
 */
using System.Net;
using System.Net.Sockets;
using NotEngineApplication.Network.UDP;

namespace Tests.ClientMatch;

public class ConnectionTests
{
    /// <summary>
    /// The connection survives a network outage of two seconds. After one of twenty, the player has to reconnect. The other players notice
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(2, 2)]
    [InlineData(20, 9)]
    public void AfterACutLineThePlayerIsBack(double seconds, double withinSeconds)
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        var other = battle.Join(2, TeamNumber.Second);
        battle.Server.Network.Delay = 0.05;
        battle.Run(3);
        // Attached after 3 s, so that corrections from joining do not count. The second player
        // wanders throughout, because somebody who stands still would hardly reveal a disturbance.
        PredictionErrors others = new(battle, other);
        Wanderer wanderer = new(other);

        // Lose the datagrams of the first connection and those that ask for a new one.
        battle.Server.Network.Passes = datagram => datagram.Length >= 3 && datagram[1] != 1;
        player.Move(Vector2.UnitY);
        wanderer.Wander(battle, seconds);
        battle.Server.Network.Passes = null;
        wanderer.Wander(battle, withinSeconds);

        Assert.True(player.Get<ClientLogicNetwork>().IsConnected);
        // The client's tick may trail by up to 4, as snapshots need time to travel, but it may not
        // be ahead of the server's.
        Assert.InRange(battle.Server.Get<ManagerServerGameTicks>().Tick - player.Get<ClientAggregatorManagersNetworkModels>().Tick, 0, 4);
        // He has walked since the line was cut. Only when he has stopped for half a second do both
        // sides describe the same place.
        player.Move(default);
        battle.Run(0.5);
        Assert.InRange(Vector3.Distance(battle.Find(player).MovableComponent.Position, player.Position), 0, PredictionErrors.Noticeable);
        Assert.Empty(others.Corrections);
    }

    /// <summary>
    /// The server catches up a short stall. After a long one it goes on where it was, so the player has counted too many ticks, and has sent
    /// input for some that are still to come.
    /// </summary>
    /// <param name="asleep">How many seconds everybody stands still.</param>
    /// <param name="longer">How many more the server does.</param>
    [Theory]
    [InlineData(0, 2, false)]
    [InlineData(0, 7, false)]
    [InlineData(0, 9, true)]
    [InlineData(2, 0, false)]
    [InlineData(7, 0, false)]
    [InlineData(600, 0, true)]
    [InlineData(7, 2, true)]
    public void AfterAStallThePlayerIsSoonInControl(double asleep, double longer, bool startsAnew)
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = 0.05;
        player.Move(Vector2.UnitX);
        battle.Run(3);
        var input = player.Input.InputClient;
        // Input is numbered by the tick it is meant for. The number normally grows, so a value
        // below that of the frame before shows that the client has begun to count anew.
        var last = input.ToStateID;
        var hasStartedAnew = false;
        battle.Framed += () =>
        {
            hasStartedAnew |= input.ToStateID < last;
            last = input.ToStateID;
        };
        battle.Sleep(asleep);
        battle.HangServer(longer);
        battle.Run(1);
        // The server still holds the old direction, positive x. Only the opposite one proves that
        // input given after the stall has arrived.
        player.Move(-Vector2.UnitX);
        battle.Run(0.3);
        Assert.Equal(-Vector2.UnitX, battle.Find(player).Model.MoveDirection.Value.Vector);
        Assert.InRange(battle.Server.Get<ManagerServerGameTicks>().Tick - player.Get<ClientAggregatorManagersNetworkModels>().Tick, 0, 4);
        Assert.Equal(startsAnew, hasStartedAnew);
    }

    /// <summary>The server then makes up for all that he has done meanwhile.</summary>
    [Fact]
    public void WhoTurnsWhileTheServerStandsStillIsWhereHeSawHimself()
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = 0.05;
        battle.Run(3);
        PredictionErrors errors = new(battle, player);
        // He changes direction each second, so about seven turns fall into the stall. Dropping or
        // shifting one of them would put him elsewhere on the server and lead to a correction. At
        // 7 s the stall is still short enough to be made up for.
        battle.Framed += () => player.Move(battle.Server.Clock.Now % 2 < 1 ? Vector2.UnitX : -Vector2.UnitX);
        battle.HangServer(7);
        battle.Run(1);
        Assert.Empty(errors.Corrections);
    }

    /// <summary>
    /// His client has asked for the server's tick meanwhile. What it sent later than the given time did not fit into the server's socket.
    /// </summary>
    [Theory]
    [InlineData(0.3, 0.3)]
    [InlineData(1, 1)]
    [InlineData(1, 0.5)]
    public void AMeasurementOfTheClockSurvivesAStall(double seconds, double secondsKept)
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = 0.05;
        // After this time the client measures only every few seconds.
        battle.Run(8);
        // Starts a measurement right before the stall, so the server's answer is late by the
        // length of the stall. If the client took that for the length of the way, its input would
        // be meant for the wrong ticks.
        player.Get<ManagerClientTimeSynchronization>().SynchronizeTime();
        var start = battle.Server.Clock.Now;
        // Drops what falls between the two times. With 1 and 0.5 that is the second half of the
        // stall, and with equal values nothing is lost.
        battle.Server.Network.Passes = _ => battle.Server.Clock.Now < start + secondsKept || battle.Server.Clock.Now >= start + seconds;
        battle.HangServer(seconds);
        battle.Run(0.3);
        player.Move(Vector2.UnitX);
        battle.Run(0.3);
        Assert.Equal(Vector2.UnitX, battle.Find(player).Model.MoveDirection.Value.Vector);
    }

    /// <summary>The battle then takes longer.</summary>
    [Fact]
    public void OnAServerThatIsTooSlowPlayersCanStillJoinAndSteer()
    {
        // Each server step costs 0.04 s of the battle's time. One player wanders for 10 s first,
        // so the second joins a server that has long been overloaded.
        using var battle = new PlayedBattle { ServerStepSeconds = 0.04 };
        new Wanderer(battle.Join(1, TeamNumber.First)).Wander(battle, 10);
        var player = battle.Join(2, TeamNumber.Second);
        player.Move(Vector2.UnitX);
        battle.Run(1.5);
        Assert.Equal(Vector2.UnitX, battle.Find(player).Model.MoveDirection.Value.Vector);
    }

    /// <summary>Players' input would otherwise wait for its ticks until their clocks are measured again.</summary>
    [Fact]
    public void AStallDuringTheCatchUpOfAnotherIsCaughtUpToo()
    {
        using var battle = new PlayedBattle();
        var ticks = battle.Server.Get<ManagerServerGameTicks>();
        // Resets the cost as soon as one tick has run, so a stall set below slows a single tick
        // and not the whole catch-up.
        ticks.OnTick.AddSubscription((_, _) => battle.ServerStepSeconds = 0);
        battle.Run(1);
        var (start, first) = (battle.Server.Clock.Now, ticks.Tick);
        foreach (var stall in (double[])[0.3, 0.5])
        {
            // The second stall comes one step after the first, while the server is still making up
            // for that one.
            battle.ServerStepSeconds = stall;
            battle.Step();
        }
        battle.Run(1);
        // The ticks that have run must match the time that has passed, both stalls included, give
        // or take 1.5 ticks.
        Assert.Equal((battle.Server.Clock.Now - start) / World.FixedStep, ticks.Tick - first, 1.5);
    }

    /// <summary>The server has deleted his baseline meanwhile.</summary>
    [Fact]
    public void WhoseOwnGameHasStoodStillSoonSeesTheBattleAgain()
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = 0.05;
        battle.Run(3);
        // Only the client stands still, while the server plays on for 5 s. Half a second later the
        // client must have caught up, although the snapshots it last knew can no longer serve as a
        // base.
        battle.HangPlayers(5);
        battle.Run(0.5);
        Assert.InRange(battle.Server.Get<ManagerServerGameTicks>().Tick - player.Get<ClientAggregatorManagersNetworkModels>().Tick, 0, 4);
    }

    /// <summary>A laptop that is closed and opened again: the network goes first and comes back last.</summary>
    [Fact]
    public void WhoseMachineHasSleptWaitsForTheNetwork()
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        // The order matters: the network goes before the machine stops and stays away for 4 s
        // after it wakes, so the first attempts to reconnect have to fail. He has 3 s from its
        // return.
        battle.Server.Network.IsGone = true;
        battle.Run(0.3);
        battle.HangPlayers(30);
        battle.Run(4);
        battle.Server.Network.IsGone = false;
        battle.Run(3);
        Assert.True(player.Get<ClientLogicNetwork>().IsConnected);
    }

    /// <summary>A full snapshot makes the client forget its baselines, so on a slow line one must not lead to the next.</summary>
    [Fact]
    public void OnASlowLineThePictureRunsOnEvenlyAfterAStall()
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = 0.7;
        Wanderer wanderer = new(player);
        wanderer.Wander(battle, 5);
        battle.HangServer(0.7);
        wanderer.Wander(battle, 5);
        var models = player.Get<ClientAggregatorManagersNetworkModels>();
        // Measuring begins 5 s after the stall, so the unavoidable gap itself is left out.
        var (tick, time, longestPause) = (models.Tick, battle.Server.Clock.Now, 0.0);
        battle.Framed += () =>
        {
            // A new tick resets the time before the pause is measured, so frames with news count
            // as no pause. The longest stretch without any must stay within 0.3 s, well below the
            // delay of 0.7 s.
            if (models.Tick != tick)
                (tick, time) = (models.Tick, battle.Server.Clock.Now);
            longestPause = Math.Max(longestPause, battle.Server.Clock.Now - time);
        };
        wanderer.Wander(battle, 20);
        Assert.InRange(longestPause, 0, 0.3);
    }

    [Theory]
    [InlineData(0.04)]
    [InlineData(0.08)]
    public void WhoRunsWhileHisAddressChangesRunsOnEvenly(double delay)
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = delay;
        // Puts him where he can run along positive x for the whole measurement.
        battle.Find(player).Move(new(-14, 0, -27));
        battle.Run(1);
        player.Move(Vector2.UnitX);
        battle.Run(0.5);
        var before = player.Position.X;
        List<float> steps = [];
        battle.Framed += () =>
        {
            steps.Add(player.Position.X - before);
            before = player.Position.X;
        };
        battle.Server.Network.ChangeAddressesOfClients();
        battle.Run(2);
        Assert.True(player.Get<ClientLogicNetwork>().IsConnected);
        // The smallest step may not be negative, which would be a jump back. The largest must
        // reach 0.1, so he really runs, and may not exceed 0.3, which would be a leap forward.
        Assert.InRange(steps.Min(), 0, 0.1f);
        Assert.InRange(steps.Max(), 0.1f, 0.3f);
    }

    /// <summary>The second time during the handshake, or while he identifies himself.</summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(0.7)]
    public void WhoseAddressChangesTwiceIsSoonBack(double secondsBetween)
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = 0.08;
        battle.Run(1);
        battle.Server.Network.ChangeAddressesOfClients();
        // The pause decides how far the first reconnection has come when the second change breaks
        // it. Each message needs 0.08 s for one way.
        battle.Run(secondsBetween);
        battle.Server.Network.ChangeAddressesOfClients();
        battle.Run(3);
        Assert.True(player.Get<ClientLogicNetwork>().IsConnected);
        Assert.InRange(battle.Server.Get<ManagerServerGameTicks>().Tick - player.Get<ClientAggregatorManagersNetworkModels>().Tick, 0, 5);
    }

    /// <summary>Behind many a VPN, longer datagrams get lost. So many long names come at once only when a match begins.</summary>
    [Fact]
    public void APlayerHearsEverythingInShortDatagrams()
    {
        using var battle = new PlayedBattle();
        // Longer datagrams vanish without a word, so a sender that does not split its data would
        // never get it across.
        battle.Server.Network.Passes = datagram => datagram.Length <= 1200;
        var player = battle.Join(1, TeamNumber.First);
        battle.Run(0.5);
        var names = battle.Server.Get<ManagerNetworkModelGlobalGameData>().CharacterNicks;
        // These are nine names of 100 letters at two bytes each in UTF-8, so 1800 bytes in all.
        // They do not fit into one datagram of 1200 and have to be spread over several.
        for (ushort id = 1001; id < 1010; id++)
            names[new(id)] = new('Ж', 100);
        battle.Run(0.2);
        Assert.Equal(names, player.Get<ManagerNetworkModelGlobalGameData>().CharacterNicks);
    }

    [Fact]
    public void APlayerSendsAsMuchAtAnyFrameRate()
    {
        using var battle = new PlayedBattle();
        battle.Join(1, TeamNumber.First);
        battle.Server.Network.Delay = 0.2;
        // Clients measure the clock more often during the first seconds, which would make the
        // first count too high.
        battle.Run(10);
        // ToList plays the four rates once, in order. Without it Max and both calls of Min would
        // each play all of them again.
        var sent = new[] { 20.0, 60, 144, 240 }.Select(CountDatagrams).ToList();
        // The busiest rate may send at most a tenth more than the quietest, although 240 frames a
        // second are twelve times as many as 20.
        Assert.InRange(sent.Max(), sent.Min(), 1.1 * sent.Min());

        long CountDatagrams(double framesPerSecond)
        {
            battle.FrameSeconds = 1 / framesPerSecond;
            var before = battle.Server.Network.FromClients.Datagrams;
            battle.Run(20);
            return battle.Server.Network.FromClients.Datagrams - before;
        }
    }

    [Fact]
    public void APlayerIsAwayWhileHisDeviceSleeps()
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        // Pausing has to end the connection on the server within a second, instead of leaving a
        // character there that nobody steers.
        battle.World.Pause(true);
        battle.Run(1);
        Assert.Empty(battle.Server.Get<ManagerPlayersBattle>().ConnectionsIdPlayerMap);
        battle.World.Pause(false);
        battle.Run(3);
        player.Move(Vector2.UnitY);
        battle.Run(1);
        Assert.NotEqual(default, battle.Find(player).Model.MoveDirection.Value);
        // Coming back must leave no trace: his input arrives, no prediction was wrong and his own
        // state, here the name, is there again.
        Assert.Equal(0, player.Get<ManagerPrediction>().OutOfSyncCount);
        Assert.Equal("Player 1", player.Get<ManagerMatchPlayerStateContainer>().PlayerState!.nickName.Value);
    }

    [Fact]
    public void WhoClosesTheGameDisturbsNobodyInTheSameProcess()
    {
        using var battle = new PlayedBattle();
        var one = battle.Join(1, TeamNumber.First);
        var other = battle.Join(2, TeamNumber.Second);
        PredictionErrors errors = new(battle, other);
        // Both clients live in one process, so closing one could break something that they share.
        // The other therefore goes on wandering under observation, and the server keeps just his
        // connection.
        battle.Close(one);
        new Wanderer(other).Wander(battle, 5);
        Assert.Single(battle.Server.Get<ManagerPlayersBattle>().ConnectionsIdPlayerMap);
        Assert.True(other.IsPlaying);
        Assert.Empty(errors.Corrections);
    }

    [Fact]
    public void TwoClientsOfOneAccountTakeTurns()
    {
        using var battle = new PlayedBattle();
        // Both clients use the same account object, so the server can serve only one of them at a
        // time.
        var account = battle.Server.Announce(1, TeamNumber.First);
        var first = battle.Join(account);
        var second = battle.Join(account);
        var lost = CountLosses(first);
        for (var turn = 0; turn < 4; turn++)
        {
            // Looks after 20, 51, 82 and 113 s. The second client joined last and has the account
            // first, and by each later look it has changed hands.
            battle.Run(turn == 0 ? 20 : 31);
            var ticks = new[] { first, second }.Select(client => (int)client.Get<ClientAggregatorManagersNetworkModels>().Tick).ToArray();
            // The client without the account stays at an old tick, so the lower number tells whose
            // turn it is not. The higher one must be close to the server's.
            Assert.Equal(turn % 2 == 0, ticks[0] < ticks[1]);
            Assert.InRange(battle.Server.Get<ManagerServerGameTicks>().Tick - ticks.Max(), 0, 4);
        }
        Assert.Equal(0, lost());
    }

    [Fact]
    public void APlayerWhoCannotComeBackHearsOfItOnce()
    {
        using var battle = new PlayedBattle();
        var player = battle.Join(1, TeamNumber.First);
        var lost = CountLosses(player);
        battle.Server.Network.Passes = _ => false;
        // Nothing gets through any more. After 25 s the client is still trying, and after 50 s it
        // has given up and said so exactly once.
        battle.Run(25);
        Assert.Equal(0, lost());
        battle.Run(25);
        Assert.Equal(1, lost());
    }

    [Fact]
    public void AnEndlessNameKeepsNobodyOut()
    {
        using var battle = new PlayedBattle();
        var player = battle.Server.Announce(1, TeamNumber.First);
        player.nickName.Value = new('x', 40_000);
        var client = battle.Join(player);
        // The server shortens the 40,000 letters to 100 before it hands the name on, so the player
        // can join and sees the short form.
        Assert.Equal(new('x', 100), client.Get<ManagerNetworkModelGlobalGameData>().CharacterNicks[client.Character!.ID]);
    }

    /// <summary>As after the match, or when another client has taken the account, which can happen while this one still connects.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(5)]
    public void WhoHasGivenUpTheConnectionStaysAway(double secondsBefore)
    {
        using var battle = new PlayedBattle();
        battle.Server.Network.Delay = 0.05;
        // Add does not wait for the player to be in the battle as Join does, so after 0.1 s he is
        // still connecting and after 5 s he is connected.
        var player = battle.Add(battle.Server.Announce(1, TeamNumber.First));
        battle.Run(secondsBefore);
        var lost = CountLosses(player);
        // Shutdown tells the game's side that the end is wanted, and only then is the connection
        // cut. Neither a new attempt nor a report of a loss may follow within 10 s.
        player.Get<ClientLogicNetwork>().Shutdown();
        player.Get<IUDPClient>().Disconnect();
        battle.Run(10);
        Assert.False(player.Get<IUDPClient>().Connected.Value);
        Assert.Equal(0, lost());
    }

    [Fact]
    public void WhoTakesNoPartIsRefusedAtOnce()
    {
        using var battle = new PlayedBattle();
        // Player 7 was never announced to the server, unlike those that come through Announce or
        // Join.
        var stranger = battle.Add(new ModelPlayerState { playerId = 7 });
        var lost = CountLosses(stranger);
        // The server waits this long for the master to announce the player.
        battle.Run(8);
        Assert.Equal(1, lost());
        // Another 20 s show that the refusal is final and is not reported a second time.
        battle.Run(20);
        Assert.Equal(1, lost());
        Assert.False(stranger.IsPlaying);
    }

    [Fact]
    public void AttemptsThatFailAtOnceLeaveTheMachineTimeToBreathe()
    {
        using var battle = new PlayedBattle();
        // The same socket is handed out for each attempt, so its counter covers them all.
        DeadSocket socket = new();
        var lost = CountLosses(battle.Add(new ModelPlayerState { playerId = 1 }, () => socket));
        battle.Run(11.5);
        Assert.Equal(0, lost());
        battle.Run(1.5);
        Assert.Equal(1, lost());
        // Giving up comes between 11.5 and 13 s, and 20 to 26 attempts in that time mean about one
        // each half second. A loop without pauses would make far more.
        Assert.InRange(socket.Attempts, 20, 26);
    }

    /// <summary>
    /// Counts from the moment of the call, so it has to come before the trouble begins. The
    /// returned function reads the shared counter anew each time and can be asked repeatedly.
    /// </summary>
    static Func<int> CountLosses(HeadlessClient player)
    {
        var losses = 0;
        player.Get<ClientLogicNetwork>().OnCrashNetwork.AddSubscription((_, _) => losses++);
        return () => losses;
    }

    /// <summary>There is no network.</summary>
    sealed class DeadSocket : ILightSocket
    {
        public int Attempts { get; private set; }

        /// <summary>
        /// Counts before it throws, so failed attempts are included. As no connection comes about,
        /// sending and receiving are not expected and throw, while Close does nothing, so that
        /// cleaning up after a failure works.
        /// </summary>
        public void Connect(IPEndPoint remote)
        {
            Attempts++;
            throw new SocketException((int)SocketError.NetworkUnreachable);
        }

        public void Listen(int port) => throw new NotSupportedException();

        public void Send(ReadOnlySpan<byte> datagram) => throw new NotSupportedException();

        public void SendTo(SocketAddress peer, ReadOnlySpan<byte> datagram) => throw new NotSupportedException();

        public bool Receive(out LowReceivedPacket packet) => throw new NotSupportedException();

        public void Close() { }
    }
}
