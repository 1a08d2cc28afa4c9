/*
 * Drives a master server with scripted players and game servers and checks how its ladders group
 * players, choose a server, fill matches with bots and handle lost links. A usual test registers
 * game servers, sends players through Join, lets time pass with Run or RunUntil, and reads the
 * outcome with AwaitMatch and TakeBots. Between the two, the master sends PeerInitGame to a chosen
 * server, waits for its RunGame report and only then sends the players there. Taking a message
 * removes it from the client, so a later check sees just what has arrived since. The order in
 * which servers register matters, because many tests expect the first one to be used first.
 */
using App.Network;
using Core.Serialization;
using MasterServer;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Tests.Servers;

[Collection(ServerTestCollection.Name)]
public sealed class MatchmakingTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so each case has its own rig,
    /// which the constructor starts and Dispose ends.
    /// </summary>
    readonly ServerRig _rig = new();

    public MatchmakingTests() => _rig.StartMaster();

    /// <summary>
    /// Looked up on each access and not kept in a field, because one test starts the master a
    /// second time with another port range.
    /// </summary>
    ModelMasterServer Model => _rig.Get<ModelMasterServer>();

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// Returns only after the master has confirmed the place in the queue, so a caller may rely on
    /// the player standing there. Without a player it logs in a new one; with one it queues the
    /// same account again, which is how the tests let somebody come back.
    /// </summary>
    ScriptedClient Join(ScriptedClient? player = null, params Regions[] regions)
    {
        player ??= _rig.LogIn();
        player.JoinQueue(regions);
        var answer = _rig.Await<MessageLadder>(player, LadderJoinRequest);
        Assert.Equal((TypeLadderResult.Success, "shooter"), (answer.result, answer.settings));
        return player;
    }

    /// <summary>
    /// The task adds to the stored rating, so the difference from the default is passed and not the
    /// rating itself. It must be finished before the player joins, because the rating is read from
    /// the database at that time.
    /// </summary>
    ScriptedClient PlayerRated(int rating)
    {
        var player = _rig.LogIn();
        _rig.Query(_rig.Get<ManagerAsyncDatabase>().SetRatingTask(player.AccountId, rating - Rating.Default));
        return player;
    }

    /// <summary>
    /// Both messages are taken, so a second call for the same player succeeds only if the master
    /// sends him into a match again. The tests of returning players rest on this.
    /// </summary>
    GameInfo AwaitMatch(ScriptedClient player)
    {
        _rig.RunUntil(() => player.Has(LadderConnectToGameMessage));
        player.Take<EmptyMessage>(LadderFoundGameMessage);
        return _rig.Get<ISerializer>().Deserialize<GameInfo>(player.Take<MessageBytes>(LadderConnectToGameMessage).value)!;
    }

    List<(int Team, DefinitionParamsAi Bot)> TakeBots(ScriptedClient gameServer) =>
        [
            .. gameServer
                .TakeAll<MessageTeamMember>(PeerOnNewBotMatchMember)
                .Select(member => (member.team, _rig.Get<ISerializer>().Deserialize<DefinitionParamsAi>(member.state)!)),
        ];

    /// <summary>
    /// The number of connections is read before the link is cut, since the master notices the loss
    /// only while time runs. On return the count has dropped, and what follows can count on the
    /// master knowing of it.
    /// </summary>
    void Cut(ScriptedClient client)
    {
        var connections = _rig.Get<INetServer>().ConnectedCount;
        client.Link.Disconnect();
        _rig.RunUntil(() => _rig.Get<INetServer>().ConnectedCount < connections, limitSeconds: 5);
    }

    [Fact]
    public void ALonePlayerGetsAMatchAfterSixSecondsAndNineBotsOneEveryFourFromTheFifteenthOn()
    {
        var gameServer = _rig.AddScriptedGameServer(ip: "127.0.0.9");
        var player = Join();
        // RunUntil returns the seconds that passed, and Has leaves the message in place for
        // AwaitMatch to take.
        Assert.InRange(_rig.RunUntil(() => player.Has(LadderConnectToGameMessage)), 6, 7);
        var match = AwaitMatch(player);
        Assert.Equal((1u, "127.0.0.9", _rig.Config.portRangeMax - 1, 5), (match.MatchID, match.ip, match.port, match.maxPlayers));
        Assert.Equal(1, gameServer.Take<MessageTeamMember>(PeerOnNewMatchMember).team);

        Assert.InRange(_rig.RunUntil(() => gameServer.Has(PeerOnNewBotMatchMember)), 14.5, 15.5);
        // Eight more bots at intervals of four seconds make 32 s after the first one. The ten
        // seconds that follow would bring a tenth bot if the master did not stop at nine.
        Assert.InRange(_rig.RunUntil(() => gameServer.Count(PeerOnNewBotMatchMember) == 9), 31.5, 33);
        _rig.Run(10);
        var bots = TakeBots(gameServer);
        Assert.Equal(9, bots.DistinctBy(member => member.Bot.id).Count());
        // The player stands in team 1, so four bots there and five in team 2 make five against
        // five.
        Assert.Equal((4, 5), (bots.Count(member => member.Team == 1), bots.Count(member => member.Team == 2)));
        Assert.Equal(_rig.Get<DefinitionBotsBalance>().bots.Min(bot => Math.Abs(bot.BaseMMR - 500)), Math.Abs(bots[0].Bot.BaseMMR - 500));
    }

    [Fact]
    public void BotsThatCouldNotBeFoundLeaveTheTeamsEven()
    {
        var gameServer = _rig.AddScriptedGameServer();
        _rig.Get<ManagerAsyncDatabase>().ClearBot();
        AwaitMatch(Join());
        // The first bots fall due in these 45 s and cannot be found. After the definitions are
        // loaded again all nine still come, so a failed attempt must use up neither a place nor a
        // turn of a team.
        _rig.Run(45);
        _rig.Get<ManagerAsyncDatabase>().Initialize();
        _rig.Run(45);
        Assert.Equal([1, 1, 1, 1, 2, 2, 2, 2, 2], TakeBots(gameServer).Select(member => member.Team).Order());
    }

    [Fact]
    public void TenPlayersStartAtOnceAndTheEleventhGetsTheNextServerAndMap()
    {
        ScriptedClient[] gameServers = [_rig.AddScriptedGameServer(), _rig.AddScriptedGameServer()];
        var players = Enumerable.Range(0, 11).Select(_ => Join()).ToList();
        Assert.InRange(_rig.RunUntil(() => players[9].Has(LadderConnectToGameMessage)), 1, 2);
        Assert.Equal(5, gameServers[0].TakeAll<MessageTeamMember>(PeerOnNewMatchMember).Count(member => member.team == 1));
        var next = AwaitMatch(players[10]);
        Assert.Equal((2u, _rig.Config.portRangeMax - 2), (next.MatchID, next.port));
        Assert.NotEqual(AwaitMatch(players[0]).mapName, next.mapName);

        // A player who comes back is sent to his match again and takes no second place.
        Assert.Equal(next.MatchID, AwaitMatch(Join(players[10])).MatchID);
        // Both entries are the same player, announced once for each join and with the same team.
        Assert.Equal([1, 1], gameServers[1].TakeAll<MessageTeamMember>(PeerOnNewMatchMember).Select(member => member.team));
        _rig.Run(60);
        // The first match is full with ten players and gets no bots. The second still gets nine,
        // which shows that the returning player holds one place and not two.
        Assert.Equal([0, 9], gameServers.Select(server => server.Count(PeerOnNewBotMatchMember)));
    }

    [Fact]
    public void TheRotationBeginsWithAnyArenaAndAllFollowInTurn()
    {
        HashSet<string> first = [];
        HashSet<string> all = [];
        for (var seed = 1ul; seed <= 100; seed++)
        {
            var random = new RandomNumbers(seed);
            var ladder = new DefinitionPatternMapAndBots();
            var maps = Enumerable.Range(0, 20).Select(_ => ladder.GetRotateMap(random)).ToList();
            var turn = maps.Distinct().ToList();
            // The distinct maps in order of appearance form one turn, and match n must use entry n
            // modulo the length of the turn. With four maps, match 5 gets entry 1 again.
            Assert.Equal(maps, Enumerable.Range(0, 20).Select(match => turn[match % turn.Count]));
            first.Add(maps[0]);
            all.UnionWith(turn);
        }
        Assert.True(all.Count >= 4);
        // Sets are compared without regard to order. Equality means that each map seen in some
        // rotation was also the first of a rotation for at least one of the 100 seeds.
        Assert.Equal(all, first);
    }

    [Fact]
    public void PlayersWhoComeTogetherUseAllFreeServersAtOnceEvenBesideASlowOne()
    {
        var slow = _rig.AddScriptedGameServer(ip: "slow");
        // With null the server says nothing when it is given a match, so it keeps loading until
        // the test reports a state for it.
        slow.AnswerToMatch = null;
        // A noted start of 20 s gives this machine a longer limit. With the usual five seconds the
        // silent server could be given up before the test reports that it runs. It is the only
        // peer so far, hence index 0.
        _rig.Get<ManagerMasterPeerRequestHandler>().NoteStart(Model.Peers[0], seconds: 20);
        _rig.AddScriptedGameServer(ip: "second");
        _rig.AddScriptedGameServer(ip: "third");
        _rig.AddScriptedGameServer(ip: "fourth");
        var unused = _rig.AddScriptedGameServer();
        var players = Enumerable.Range(0, 32).Select(_ => Join()).ToList();
        Assert.InRange(_rig.RunUntil(() => players.Take(20).All(player => player.Has(LadderConnectToGameMessage))), 1, 2);
        // Two have no place in the three matches, and wait for company as a lone player would.
        Assert.InRange(_rig.RunUntil(() => players.Take(30).All(player => player.Has(LadderConnectToGameMessage))), 4, 6);
        slow.ReportState(TypePeerState.RunGame);
        Assert.Equal(
            [("second", 10), ("third", 10), ("fourth", 10), ("slow", 2)],
            players.CountBy(player => AwaitMatch(player).ip).Select(match => (match.Key, match.Value))
        );
        Assert.False(unused.Has(PeerInitGame));
    }

    [Fact]
    public void WhoComesWhileAMatchHasPlacesMeetsTheOthersThere()
    {
        ScriptedClient[] gameServers = [_rig.AddScriptedGameServer(), _rig.AddScriptedGameServer()];
        gameServers[0].AnswerToMatch = null;
        var players = new List<ScriptedClient>();
        // The match is started after 5 s and runs after 9 s.
        foreach (var pause in (double[])[0, 4.5, 1, 2, 4])
        {
            _rig.Run(pause);
            players.Add(Join());
            if (players.Count == 4)
                gameServers[0].ReportState(TypePeerState.RunGame);
        }
        Assert.Equal([1u], players.Select(player => AwaitMatch(player).MatchID).Distinct());
        Assert.False(gameServers[1].Has(PeerInitGame));
    }

    [Fact]
    public void GameServersThatLoadTogetherOnOneMachineGetMoreTimeAndAtMostEightDoSo()
    {
        var gameServers = Enumerable.Range(0, 9).Select(_ => _rig.AddScriptedGameServer()).ToList();
        gameServers.ForEach(server => server.AnswerToMatch = null);
        var players = Enumerable.Range(0, 90).Select(_ => Join()).ToList();
        // A single start on a machine is given up after five seconds. That these eight are still
        // accepted after 20 s shows that the limit grows with the number of servers loading side
        // by side.
        _rig.Run(20);
        Assert.Equal(8, gameServers.Count(server => server.Has(PeerInitGame)));
        gameServers.ForEach(server => server.ReportState(TypePeerState.RunGame));
        _rig.Run(1);
        // Eight matches of ten players each. The other ten still wait, since the ninth server was
        // given no match to run.
        Assert.Equal(80, players.Count(player => player.Has(LadderConnectToGameMessage)));
    }

    [Fact]
    public void MatchesThatStartTogetherAreSpreadOverTheMachines()
    {
        foreach (var ip in (string[])["one", "one", "other"])
            _rig.AddScriptedGameServer(ip: ip);
        var players = Enumerable.Range(0, 20).Select(_ => Join()).ToList();
        // If the second match went to the other server on the first machine, the distinct list
        // would hold only "one".
        Assert.Equal(["one", "other"], players.Select(player => AwaitMatch(player).ip).Distinct());
    }

    [Fact]
    public void PlayersMeetOnlyWithinTheirFirstRegionAndRatingBand()
    {
        _rig.AddScriptedGameServer(ip: "europe");
        _rig.AddScriptedGameServer(ip: "europe");
        _rig.AddScriptedGameServer(Regions.Asia, ip: "asia");
        ScriptedClient[] players =
        [
            Join(),
            Join(PlayerRated(3000), (Regions)77),
            Join(PlayerRated(3001)),
            Join(null, Regions.Asia, Regions.WesternEurope),
        ];
        var matches = players.Select(AwaitMatch).ToList();
        Assert.Equal(["europe", "europe", "europe", "asia"], matches.Select(match => match.ip));
        Assert.Equal(matches[0].MatchID, matches[1].MatchID);
        Assert.NotEqual(matches[0].MatchID, matches[2].MatchID);
    }

    [Fact]
    public void AnAccountStandsInTheQueueOnceAndOnlyWhileItWantsTo()
    {
        var gameServer = _rig.AddScriptedGameServer();
        var twice = _rig.LogIn();
        twice.JoinQueue();
        // The second request is sent without waiting for the first answer, so both are under way
        // together. The errors are sorted before the comparison, and the empty one of the accepted
        // request comes first.
        twice.JoinQueue();
        _rig.Until(() => twice.Count(LadderJoinRequest) == 2);
        Assert.Equal(
            ["", "You are already standing in queue ladder."],
            twice.TakeAll<MessageLadder>(LadderJoinRequest).Select(a => a.error).Order()
        );

        var reconnected = Join(_rig.LogIn(twice.Login, twice.SessionKey));
        Assert.Single(Model.LadderQueue);
        _rig.Ask<MessageLadder>(reconnected, LadderLeaveRequest, new MessageLadder());

        // Both are gone before their rating has been read.
        var leaving = _rig.LogIn();
        leaving.JoinQueue();
        leaving.Send(LadderLeaveRequest, new MessageLadder());
        var dropped = _rig.LogIn();
        dropped.JoinQueue();
        // A login message without content raises an error in the master. The test waits for that
        // error, removes it as expected, and then gives the rating queries a second to come back.
        dropped.Send(AuthLoginMsg, new MessageBytes());
        _rig.Until(() => _rig.Errors.Count > 0);
        _rig.Errors.Clear();
        _rig.Run(1);
        Assert.Empty(Model.LadderQueue);

        Cut(Join());
        Assert.Empty(Model.LadderQueue);
        // A lone player has his match within seven seconds, so eight are enough to show that no
        // entry was left behind.
        _rig.Run(8);
        Assert.False(gameServer.Has(PeerInitGame));
    }

    [Theory]
    [InlineData(null, 12)]
    [InlineData(TypePeerState.ShutdownPeer, 7)]
    public void AServerThatFailsToStartIsGivenUpAndTheNextIsTried(TypePeerState? answer, int seconds)
    {
        var failing = _rig.AddScriptedGameServer(ip: "failing");
        failing.AnswerToMatch = answer;
        _rig.AddScriptedGameServer(ip: "working");
        var player = Join();
        Assert.InRange(_rig.RunUntil(() => player.Has(LadderConnectToGameMessage)), seconds, seconds + 1.5);
        Assert.Equal("working", AwaitMatch(player).ip);
        Assert.Equal("working", Assert.Single(Model.Peers).Ip);

        // Something may hold the port of the failed start, so the next match gets another.
        _rig.AddScriptedGameServer();
        // The failed start took the port one below the maximum and the working server the one two
        // below. The rating of 5000 lies outside the band of the first player, who would otherwise
        // be joined in his match, as it has places left.
        Assert.Equal(_rig.Config.portRangeMax - 3, AwaitMatch(Join(PlayerRated(5000))).port);
    }

    [Fact]
    public void AServerThatBeginsToQuitWhileALadderTakesItGetsNoMatch()
    {
        var quitting = _rig.AddScriptedGameServer(ip: "quitting");
        _rig.AddScriptedGameServer(ip: "staying");
        var player = Join();
        // The lock shows that the ladder has chosen the server but has not yet given it the match.
        // Only in this gap can the server quit without having seen PeerInitGame.
        _rig.RunUntil(() => Model.Peers[0].IsLock);
        quitting.ReportState(TypePeerState.ShutdownPeer);
        Assert.InRange(_rig.RunUntil(() => player.Has(LadderConnectToGameMessage)), 1, 3);
        Assert.Equal("staying", AwaitMatch(player).ip);
        Assert.False(quitting.Has(PeerInitGame));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AServerThatLosesItsLinkWhileItLoadsIsGivenUpAfterTenSecondsUnlessItComesBack(bool comesBack)
    {
        const int Pid = 5;
        var loading = _rig.AddScriptedGameServer(pid: Pid, ip: "loading");
        loading.AnswerToMatch = null;
        _rig.AddScriptedGameServer(ip: "next");
        // The last start on this machine was slow.
        _rig.Get<ManagerMasterPeerRequestHandler>().NoteStart(Model.Peers[0], 20);
        var player = Join();
        _rig.RunUntil(() => loading.Has(PeerInitGame));
        Cut(loading);
        if (comesBack)
        {
            // Eight seconds stay below the ten that a lost link is allowed. Registering with the
            // same process number lets the master take the new connection for the old server,
            // which then has its start time again.
            _rig.Run(8);
            var restored = _rig.Connect();
            restored.RegisterAsGameServer(_rig.Config, Pid);
            _rig.Await<MessagePeerRegister>(restored, PeerRegisterToMaster);
            _rig.Run(20);
            // The master knows the number of the first report already.
            restored.ReportState(TypePeerState.ReadyToStart);
            restored.ReportState(TypePeerState.RunGame);
        }
        Assert.InRange(_rig.RunUntil(() => player.Has(LadderConnectToGameMessage)), 0, 13);
        Assert.Equal(comesBack ? "loading" : "next", AwaitMatch(player).ip);
    }

    [Fact]
    public void EachStartThatRunsOutOfTimeDoublesTheTimeOfTheNextOneOnThatMachine()
    {
        // The first one is given up after 5 s, and the second after 10 s.
        for (var server = 0; server < 2; server++)
            _rig.AddScriptedGameServer(ip: "slow").AnswerToMatch = null;
        _rig.AddScriptedGameServer(ip: "quick");
        Assert.Equal("quick", AwaitMatch(Join()).ip);

        var slow = _rig.AddScriptedGameServer(ip: "slow");
        slow.AnswerToMatch = null;
        var player = Join(PlayerRated(5000));
        _rig.RunUntil(() => slow.Has(PeerInitGame));
        // The two failures raised the limit from 5 to 10 and then to 20 s, so a report after 18 s
        // is still in time.
        _rig.Run(18);
        slow.ReportState(TypePeerState.RunGame);
        Assert.Equal("slow", AwaitMatch(player).ip);
    }

    [Fact]
    public void AServerForWhichNoPortIsLeftStaysFree()
    {
        // The first match gets the maximum minus one, which here equals the minimum, and the
        // maximum itself is not given out. This leaves exactly one port, and the master is started
        // again with this range before any server registers.
        _rig.Config.portRangeMax = _rig.Config.portRangeMin + 1;
        _rig.StartMaster();
        var first = _rig.AddScriptedGameServer(ip: "first");
        _rig.AddScriptedGameServer(ip: "second");
        AwaitMatch(Join());
        var late = Join(PlayerRated(5000));
        _rig.RunUntil(() => _rig.ReadLog().Contains("No port is free"));
        // While it waits for the next attempt, it must not count among those that load on its machine.
        _rig.RunUntil(() => Model.Peers[1].IsLock);
        Assert.False(Model.Peers[1].IsStarting);

        // Losing the first server gives its port back, and the waiting ladder can then use the
        // second server, which was kept and not thrown away.
        Cut(first);
        Assert.Equal("second", AwaitMatch(late).ip);
    }

    [Fact]
    public void APlayerWhoCannotBeSentIntoAMatchKeepsNoOtherFromPlaying()
    {
        _rig.AddScriptedGameServer();
        _rig.AddScriptedGameServer(ip: "next");
        var damaged = _rig.LogIn();
        var state = _rig.Get<ManagerMasterPlayerStates>().GetPlayerState(damaged.AccountId);
        // Without this list, sending the player into a match throws. The error must stay with his
        // match, while the next player gets another server.
        state.requests = null!;
        Join(damaged);
        Assert.Equal("next", AwaitMatch(Join()).ip);
        Assert.IsType<NullReferenceException>(Assert.Single(_rig.Errors).GetBaseException());
        _rig.Errors.Clear();
        state.requests = [];
    }

    [Fact]
    public void NobodyWaitsForADeadServerAndItsPortIsUsedAgain()
    {
        var dying = _rig.AddScriptedGameServer(ip: "dying");
        _rig.AddScriptedGameServer(ip: "next");
        _rig.AddScriptedGameServer(ip: "last");
        var port = AwaitMatch(Join()).port;
        Cut(dying);

        var late = Join();
        // The full waiting time passes again, which shows that the newcomer starts a new match and
        // is not put into the open places of the dead one.
        Assert.InRange(_rig.RunUntil(() => late.Has(LadderConnectToGameMessage)), 6, 7);
        Assert.Equal("next", AwaitMatch(late).ip);

        _rig.Run(30);
        var match = AwaitMatch(Join(PlayerRated(5000)));
        Assert.Equal(("last", port), (match.ip, match.port));
    }

    [Fact]
    public void AnswersThatComeLateAddNobodyWhoHasLeftAndNoEleventhMember()
    {
        var elsewhere = _rig.AddScriptedGameServer(Regions.Asia);
        var gameServer = _rig.AddScriptedGameServer();
        // Logged in before the queries are held, so the first one that waits is the reading of his
        // rating and not part of his login.
        var leaving = _rig.LogIn();
        var players = Enumerable.Range(0, 9).Select(_ => Join()).ToList();
        AwaitMatch(players[8]);
        Assert.False(elsewhere.Has(PeerInitGame));
        using (var queries = _rig.HoldQueries())
        {
            leaving.JoinQueue();
            _rig.Until(() => queries.WaitingCount == 1);
            _rig.Ask<MessageLadder>(leaving, LadderLeaveRequest, new MessageLadder());
            // Two bots are asked for, and there is one place.
            _rig.RunUntil(() => queries.WaitingCount == 3);
        }
        // When the block ends, the held answers arrive together: one rating for a player who has
        // left and two bots for one place. Nine players and one bot make ten, so the second bot
        // must be dropped.
        _rig.Run(3);

        Assert.Equal((9, 1), (gameServer.Count(PeerOnNewMatchMember), gameServer.Count(PeerOnNewBotMatchMember)));
        Assert.False(leaving.Has(LadderConnectToGameMessage));
        Assert.Empty(Model.LadderQueue);
    }

    [Fact]
    public void WhoComesAfterTheEndOfAMatchThatWasNeverFullGetsTheNextServer()
    {
        var finished = _rig.AddScriptedGameServer(ip: "finished");
        _rig.AddScriptedGameServer(ip: "next");
        _rig.Get<ManagerAsyncDatabase>().ClearBot();
        AwaitMatch(Join());
        Assert.Equal(
            "sessions:3,  ladderQueue:0\nplayers:1\ngame servers in WesternEurope: 1 free, 1 busy",
            _rig.Master.Type<DebugConsoleMasterInitializer>("App.ShowShortState")
        );

        finished.Send(PeerMatchEnd, new MessagePeerMatchEnd());
        _rig.Flush(finished);
        Assert.Equal("next", AwaitMatch(Join()).ip);
    }

    [Fact]
    public void WhoLeavesHisMatchIsSentBackForNinetySecondsUnlessItIsOver()
    {
        ScriptedClient[] gameServers = [.. Enumerable.Range(0, 3).Select(_ => _rig.AddScriptedGameServer())];
        var players = Enumerable.Range(0, 10).Select(_ => Join()).ToList();
        players.ForEach(player => AwaitMatch(player));
        var leaver = players[9];
        var team = gameServers[0].TakeAll<MessageTeamMember>(PeerOnNewMatchMember)[9].team;

        // By now the ladder waits for the next ten.
        _rig.Run(70);
        // The name is changed after the match began, so finding it in the message proves that the
        // server receives the present state and not the one from the start.
        _rig.Get<ManagerMasterPlayerStates>().GetPlayerState(leaver.AccountId).nickName.Value = "Ada";
        Assert.Equal(1u, AwaitMatch(Join(leaver)).MatchID);
        var again = gameServers[0].Take<MessageTeamMember>(PeerOnNewMatchMember);
        Assert.Equal((team, "Ada"), (again.team, _rig.Get<ISerializer>().Deserialize<ModelPlayerState>(again.state)!.nickName.Value));
        // Nothing keeps a client from joining all the time, and the state is large.
        Assert.Equal(1u, AwaitMatch(Join(leaver)).MatchID);
        Assert.False(gameServers[0].Has(PeerOnNewMatchMember));

        // This makes 91 s since the match began but only 21 since the last return, so coming back
        // does not extend the ninety seconds.
        _rig.Run(21);
        Assert.Equal(2u, AwaitMatch(Join(leaver)).MatchID);

        // The second match has places left, but it is over.
        gameServers[1].Send(PeerMatchEnd, new MessagePeerMatchEnd());
        _rig.Flush(gameServers[1]);
        Assert.Equal(3u, AwaitMatch(Join(leaver)).MatchID);
    }

    [Theory]
    [InlineData(80, 1, 515)]
    [InlineData(95, 0, 490)]
    public void AMatchPaysNobodyWhoHasLongBeenInAnother(double seconds, int matches, int rating)
    {
        ScriptedClient[] gameServers = [_rig.AddScriptedGameServer(), _rig.AddScriptedGameServer()];
        var player = Join();
        AwaitMatch(player);
        _rig.Run(91);
        Assert.Equal(2u, AwaitMatch(Join(player)).MatchID);
        _rig.Run(seconds);

        var report = new MessagePeerMatchEnd();
        report.Rewards.Add(new() { PlayerId = player.AccountId });
        report.Ratings.Add(new() { PlayerId = player.AccountId, PvpRatingDelta = 25 });
        report.Ratings.Add(new() { PlayerId = player.AccountId, PvpRatingDelta = -10 });
        gameServers[0].Send(PeerMatchEnd, report);
        _rig.Flush(gameServers[0]);
        _rig.Run(1);

        var state = _rig.Get<ManagerMasterPlayerStates>().GetPlayerState(player.AccountId);
        var stored = _rig.Query(_rig.Get<ManagerAsyncDatabase>().GetRatingTask(player.AccountId)).pvpRating;
        Assert.Equal((matches, rating), (state.statistic.matchCount, stored));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ANewbieGetsStrongFriendsAndWeakEnemiesAndTheLadderGoesOnWithoutBotsToo(bool areThereBots)
    {
        if (!areThereBots)
            _rig.Get<ManagerAsyncDatabase>().ClearBot();
        _rig.Get<LogicControllerApplicationMaster>().Ladders!.CreateNewbiesLadder(Regions.WesternEurope);
        ScriptedClient[] gameServers = [_rig.AddScriptedGameServer(), _rig.AddScriptedGameServer()];
        GameInfo PlayAsNewbie()
        {
            var player = _rig.LogIn();
            QueueAsNewbie(player);
            Assert.InRange(_rig.RunUntil(() => player.Has(LadderConnectToGameMessage)), 8, 10);
            return AwaitMatch(player);
        }

        var match = PlayAsNewbie();
        Assert.Equal(("TeamFight", 4), (match.matchType, match.maxPlayers));
        _rig.Run(35);
        var bots = TakeBots(gameServers[0]);
        // Team 1 is the newbie's own and gets four bots, the first two strong and the others weak.
        // All five opponents are weak.
        Assert.Equal(
            areThereBots ? ["1 strong", "2 weak", "2 weak", "1 strong", "2 weak", "2 weak", "1 weak", "2 weak", "1 weak"] : [],
            bots.Select(member => $"{member.Team} {(member.Bot.BaseMMR > 1500 ? "strong" : "weak")}")
        );
        // The first match still has places, above all when there are no bots, yet a newbie who
        // comes this late gets a new one.
        Assert.Equal(2u, PlayAsNewbie().MatchID);
    }

    [Fact]
    public void NewbiesWhoTakeTheLastPlacesTogetherGetOneMoreEnemy()
    {
        _rig.Get<LogicControllerApplicationMaster>().Ladders!.CreateNewbiesLadder(Regions.WesternEurope);
        var gameServer = _rig.AddScriptedGameServer();
        // Logged in beforehand so that both can be queued at the same moment, with no time passing
        // between them.
        ScriptedClient[] latecomers = [_rig.LogIn(), _rig.LogIn()];
        QueueAsNewbie(_rig.LogIn());
        _rig.RunUntil(() => gameServer.Count(PeerOnNewBotMatchMember) == 5);
        // Takes the first five bots away, so the last check sees only those sent after the
        // latecomers.
        TakeBots(gameServer);

        Array.ForEach(latecomers, QueueAsNewbie);
        _rig.Run(20);
        Assert.Equal(3, gameServer.Count(PeerOnNewMatchMember));
        Assert.Equal([2], TakeBots(gameServer).Select(member => member.Team));
    }

    [Fact]
    public void RegionsListThreeAddressesEachAndAreCachedForTwoSeconds()
    {
        var client = _rig.Connect();
        string Ask() =>
            string.Join(
                " ",
                _rig.Ask<RegionsMessage>(client, GetGameServerRegions, new EmptyMessage())
                    .RegionsIPAddressMap.Select(region => $"{region.Key}:{string.Concat(region.Value)}")
            );
        Assert.Equal("", Ask());
        foreach (var ip in "abcd")
            _rig.AddScriptedGameServer(Regions.Asia, ip: $"{ip}");
        _rig.AddScriptedGameServer(ip: "e");
        _rig.Run(1);
        // The empty answer of the first question is still in use after one second. At 2.2 s the
        // list is built anew, and the fourth address in Asia is left out.
        Assert.Equal("", Ask());
        _rig.Run(1.2);
        Assert.Equal("Asia:abc WesternEurope:e", Ask());
    }

    [Theory]
    [InlineData(9, TypeRarity.legendary)]
    [InlineData(10, TypeRarity.mythical)]
    [InlineData(159, TypeRarity.superRare)]
    [InlineData(384, TypeRarity.normal)]
    [InlineData(385, null)]
    public void TheDrawDecidesTheRarityOfABotsSkin(int draw, TypeRarity? rarity)
    {
        var bot = new DefinitionParamsAi();
        Assert.Equal(rarity is not null, _rig.Get<ManagerMasterBotMembers>().SetRandomSkin(bot, draw));
        // For a draw without a skin nothing is found, so skin stays null and matches the null
        // rarity. Draws 384 and 385 are the two sides of the border between a skin and none.
        _rig.Get<IDefinitionHolder>().TryGetTypedDefinition<DefinitionSkin>(bot.Skin, out var skin);
        Assert.Equal(rarity, skin?.rare);
    }

    [Fact]
    public void TheBotsOfOneMatchGetDifferentNames()
    {
        var bots = Enumerable.Range(0, 90).Select(_ => new DefinitionParamsAi()).ToList();
        bots.ForEach(_rig.Get<ManagerMasterBotMembers>().SetRandomNickName);
        // A match gets at most nine bots, so names must differ within each run of nine and may
        // repeat after it.
        Assert.All(bots.Chunk(9), match => Assert.Distinct(match.Select(bot => bot.Nick)));
    }

    /// <summary>A join over the network is always queued as "shooter".</summary>
    void QueueAsNewbie(ScriptedClient player)
    {
        _rig.Get<ManagerMasterSessions>().TryGetSession(player.SessionKey, out var session);
        // Puts the entry straight into the queue, with a fixed rating of 500 instead of one read
        // from the database. No join answer is sent, so callers wait for the match itself, and the
        // player must be logged in for his session to be found.
        Model.LadderQueue.Add(new(session!.Peer!, nameof(TypePlayers.newbies), player.AccountId, 500, null, _rig.Master.World.GameTime));
    }
}
