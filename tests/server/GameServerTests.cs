/*
 * Runs a master and one or more game servers inside a single test rig and checks how a game server
 * registers, recovers a lost link, delivers match reports, learns its members and decides to end.
 * A test starts the roles it needs, disturbs them through the master's own objects or a console
 * command, lets the rig run until a condition holds or some seconds have passed, and then compares
 * state on both sides. Tests that use Model.Peers[0] depend on the game server being registered by
 * then. Errors that the roles raise gather in _rig.Errors, and a test that provokes some on
 * purpose clears them before it finishes.
 */
using System.Net.Sockets;
using Core.ErrorHandling;
using Core.Serialization;
using MasterServer;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Tests.Servers;

[Collection(ServerTestCollection.Name)]
public sealed class GameServerTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so no case sees the roles, clock or errors
    /// of another.
    /// </summary>
    readonly ServerRig _rig = new();

    /// <summary>
    /// A property and not a field, because the rig can be asked for the model only after the test
    /// has started a master.
    /// </summary>
    ModelMasterServer Model => _rig.Get<ModelMasterServer>();

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// Returns only when the master lists exactly one peer and that peer is free. The list pattern
    /// fails for an empty list and for two peers alike, so callers may use Model.Peers[0] at once.
    /// </summary>
    RunningRole StartBoth()
    {
        _rig.StartMaster();
        var gameServer = _rig.StartGameServer();
        _rig.Until(() => Model.Peers is [{ IsFreePeer: true }]);
        return gameServer;
    }

    /// <summary>
    /// Gives each account 5 money_soft and a rating change of +25. An account that starts at 500
    /// therefore shows 525 after one report and would show 550 if the report were counted twice.
    /// </summary>
    static MessagePeerMatchEnd ReportFor(params int[] accounts)
    {
        var report = new MessagePeerMatchEnd();
        foreach (var id in accounts)
        {
            report.Rewards.Add(new() { PlayerId = id, RewardItems = { ["money_soft"] = 5 } });
            report.Ratings.Add(new() { PlayerId = id, PvpRatingDelta = 25 });
        }
        return report;
    }

    /// <summary>
    /// Asks the database and not the player state in memory, so it shows what was really stored. An
    /// account whose rating nobody has changed is expected to have 500.
    /// </summary>
    int RatingOf(int id) => _rig.Query(_rig.Get<ManagerAsyncDatabase>().GetRatingTask(id)).pvpRating;

    [Fact]
    public void AGameServerKeepsTryingUntilItsMasterIsThere()
    {
        var gameServer = _rig.StartGameServer();
        // Nothing listens during these seconds, so the first attempts to connect have to fail and
        // be repeated.
        _rig.Run(7);
        _rig.StartMaster();
        _rig.RunUntil(() => Model.Peers is [{ IsFreePeer: true }]);
        Assert.Equal(TypePeerState.ReadyToStart, gameServer.Get<LogicControllerApplicationPeer>().State);
    }

    [Fact]
    public void AWrongPasswordIsRefusedEveryTime()
    {
        _rig.StartMaster();
        var gameServer = _rig.StartGameServer(password: ConfigMaster.DefaultPeerPassword);
        // The second error is the point: it shows that a refusal doesn't stop the game server from
        // trying again.
        _rig.RunUntil(() => _rig.Errors.Count == 2);
        Assert.All(
            _rig.Errors,
            error => Assert.StartsWith("Register peer fail: Wrong login or password", error.GetBaseException().Message)
        );
        _rig.Errors.Clear();
        Assert.Contains("from 127.0.0.1 presented a wrong game-server login or password", _rig.ReadLog());
        // A refused game server leaves neither a peer nor a session behind, yet keeps running.
        Assert.Equal((0, 0, false), (Model.Peers.Count, _rig.Get<ManagerMasterSessions>().GetSessionsCount(), gameServer.HasEnded));
    }

    [Fact]
    public void ARefusedRecoveryIsTriedAgainHalfASecondAfterItsTimeout()
    {
        StartBoth();
        // The password has to change before the next master starts. The game server still has the
        // old one, so its attempts to come back are refused.
        _rig.Config.checkPeerPassword = "another password";
        _rig.StartMaster();
        // Waits for the first refusal so that the time measured next covers one whole interval
        // between two refusals. If the pause were 2 s and not half a second, the lower limit of
        // 4.5 s would grow to 6 s, which is above the upper limit of 5.9 s.
        _rig.RunUntil(() => _rig.Errors.Count == 1);
        // After a failure it would pause for 2 s. Making the connection takes some time, too.
        Assert.InRange(_rig.RunUntil(() => _rig.Errors.Count == 2), 4.5, 5.9);
        _rig.Errors.Clear();
    }

    [Fact]
    public void TheOrderToQuitIsObeyedDuringTheFirstRegistration()
    {
        _rig.StartMaster();
        var gameServer = _rig.StartGameServer();
        // The key is set without waiting for the registration, so the first registration already
        // carries a key that this master has never given out. The game server must then end by
        // itself and without a failure.
        gameServer.Get<ISession>().SessionKey = "a late answer of the master before";
        _rig.Until(() => gameServer.HasEnded);
        Assert.Null(gameServer.Failure);
    }

    [Fact]
    public void WhatIsDueWhileTheLinkIsDownReachesTheMasterOnceAfterRecovery()
    {
        var gameServer = StartBoth();
        var player = _rig.LogIn();
        var state = _rig.Get<ManagerMasterPlayerStates>().GetPlayerState(player.AccountId);
        // The number before the match is kept, because the final check compares with it and not
        // with a fixed amount.
        state.TryGetCountItemsFromInventory("Def_Weapon_Grenade_Common", out var grenades);
        // The same key at the end proves that the session was recovered and not replaced by a new
        // registration.
        var key = Model.Peers[0].SessionKey;
        var link = gameServer.Get<IManagerPeerToMasterLinker>();
        var recoveries = 0;
        gameServer.Get<INetSessionClient>().OnSessionRecovery.AddSubscription((_, _) => recoveries++);

        gameServer.Type<DebugConsolePeerInitializer>("test.DisconnectFromMaster");
        // The link is down from here on, so both the report and the command for the grenade have
        // to wait for the recovery.
        link.SendToMaster(PeerMatchEnd, ReportFor(player.AccountId));
        gameServer.Type<DebugConsolePeerInitializer>($"Game.DoPeerSharedCommand {player.AccountId} Def_Weapon_Grenade_Common");
        _rig.RunUntil(() => recoveries == 1);
        _rig.Run(2);
        // The second break comes after the waiting messages were delivered. A game server that did
        // not forget them would send them again on this recovery.
        gameServer.Type<DebugConsolePeerInitializer>("test.DisconnectFromMaster");
        _rig.RunUntil(() => recoveries == 2);
        // Leaves time for a duplicate to arrive before the totals are read.
        _rig.Run(5);

        Assert.Equal((key, true), (Assert.Single(Model.Peers).SessionKey, Model.Peers[0].IsFreePeer));
        state.TryGetCountItemsFromInventory("Def_Weapon_Grenade_Common", out var left);
        // One report gives one match and 500 + 25 = 525. A duplicate would show as 2 matches, 550
        // or a second missing grenade.
        Assert.Equal((1, 525, grenades - 1), (state.statistic.matchCount, RatingOf(player.AccountId), left));
    }

    [Fact]
    public void AReportThatWasLostWithTheLinkIsSentAgain()
    {
        var gameServer = StartBoth();
        var player = _rig.LogIn();
        var master = _rig.Get<ManagerMasterMatchRequests>();
        // The line is dead already, but the game server can't know that yet.
        master.Dispose();
        gameServer.Get<IManagerPeerToMasterLinker>().SendToMaster(PeerMatchEnd, ReportFor(player.AccountId));
        // Lets the report travel and get lost while nobody handles it. If the handler came back
        // sooner, the first sending could arrive and the test would prove nothing.
        _rig.Run(1);
        master.Initialize();
        gameServer.Type<DebugConsolePeerInitializer>("test.DisconnectFromMaster");

        // The first sending is gone, so 525 can only come from a second one after the recovery.
        _rig.RunUntil(() => RatingOf(player.AccountId) == 525, limitSeconds: 10);
    }

    [Fact]
    public void AGameServerWhoseMatchTheMasterHasGivenUpEnds()
    {
        var gameServer = StartBoth();
        var master = _rig.Get<ManagerMasterPeerRequestHandler>();
        master.SendPeerInit(Model.Peers[0].NetPeer, new GameInfo());
        // The match has to run before it is given up, since a free game server would be another
        // case.
        _rig.RunUntil(() => gameServer.Get<LogicControllerApplicationPeer>().Battle is not null);

        master.GiveUp(Model.Peers[0]);

        // RunUntil returns the seconds that it took, so this also limits how long an abandoned
        // game server may live on.
        Assert.InRange(_rig.RunUntil(() => gameServer.HasEnded), 0, 5);
        Assert.Null(gameServer.Failure);
    }

    [Fact]
    public void AMemberWhoseRatingWasLostWithTheLinkIsKnownAfterTheRecovery()
    {
        var gameServer = StartBoth();
        _rig.Get<ManagerMasterPeerRequestHandler>().PeerOnNewMatchMember(Model.Peers[0].NetPeer, 3, 1);
        // This log line marks the moment when the request is on its way. Breaking the link right
        // then loses the answer.
        _rig.Until(() => _rig.ReadLog("peer").Contains("Send request to master get MMR. player id: 3"));
        gameServer.Type<DebugConsolePeerInitializer>("test.DisconnectFromMaster");

        var members = gameServer.Get<IManagerPeerToMasterLinker>().MatchMembers;
        // Shows that the answer had not come before the break. Without this the wait below could
        // succeed with no recovery at all.
        Assert.Empty(members);
        _rig.RunUntil(() => members.ContainsKey(3));
    }

    [Fact]
    public void APlayerIsLetInWhileTheMasterWaitsForItsDatabase()
    {
        var gameServer = StartBoth();
        // The queries stay held until the method ends, so the member can become known only if the
        // master answers without the rating from its database.
        using var queries = _rig.HoldQueries();
        _rig.Get<ManagerMasterPeerRequestHandler>().PeerOnNewMatchMember(Model.Peers[0].NetPeer, 3, 1);

        _rig.RunUntil(() => gameServer.Get<IManagerPeerToMasterLinker>().MatchMembers.ContainsKey(3), limitSeconds: 5);
    }

    /// <summary>A player who is announced twice counts as coming from the lobby when he reconnects, and gets new weapons.</summary>
    [Fact]
    public void OnlyThePlayerWhoseAnnouncementWasLostWithTheLinkIsAnnouncedAgain()
    {
        var gameServer = StartBoth();
        // A list and not a set, because a repeated announcement has to be visible.
        List<int> announced = [];
        gameServer.Get<IManagerPeerToMasterLinker>().OnReceivePlayerMatchMember.AddSubscription((_, member) => announced.Add(member.ID));
        var ladder = _rig.Get<ManagerMasterLadder>();
        ladder.InviteClient(Model.Peers[0], 3, 1);
        // Player 3 must have arrived before the break, so that only the announcement of player 4
        // is lost.
        _rig.RunUntil(() => announced.Count == 1);
        gameServer.Type<DebugConsolePeerInitializer>("test.DisconnectFromMaster");
        ladder.InviteClient(Model.Peers[0], 4, 1);

        _rig.RunUntil(() => announced.Contains(4), limitSeconds: 10);
        // A needless second announcement of player 3 gets time to arrive and would make the list
        // 3, 4, 3.
        _rig.Run(1);
        Assert.Equal([3, 4], announced);
    }

    [Fact]
    public void APlayerWhoCannotBeAnnouncedKeepsNoGameServerFromRecovering()
    {
        var gameServer = StartBoth();
        var recoveries = 0;
        gameServer.Get<INetSessionClient>().OnSessionRecovery.AddSubscription((_, _) => recoveries++);
        var state = _rig.Get<ManagerMasterPlayerStates>().GetPlayerState(3);
        // Without its list of requests this state makes the invitation throw, both in the direct
        // call below and when the master repeats it during the recovery.
        state.requests = null!;
        var ladder = _rig.Get<ManagerMasterLadder>();
        // This exception ends here in the test. The single error that is checked later therefore
        // belongs to the recovery.
        Assert.ThrowsAny<Exception>(() => ladder.InviteClient(Model.Peers[0], 3, 1));
        gameServer.Type<DebugConsolePeerInitializer>("test.DisconnectFromMaster");

        _rig.RunUntil(() => recoveries == 1, limitSeconds: 10);
        Assert.Contains("account 3", Assert.Single(_rig.Errors).Message);
        _rig.Errors.Clear();
        // Makes the state whole again before the rig is disposed.
        state.requests = [];
    }

    [Fact]
    public void AGameServerWaitsForTheNextMasterAndThenEndsAndLogsTheReportThatNeverArrived()
    {
        var gameServer = StartBoth();
        _rig.Master.End();
        // The game server itself must have noticed the loss, so that the report is handed over
        // while it knows of no link.
        _rig.RunUntil(() => !gameServer.Get<INetClient>().IsConnected);
        gameServer.Get<IManagerPeerToMasterLinker>().SendToMaster(PeerMatchEnd, ReportFor(8));
        // Twenty seconds without a master are no reason to end. Only the next master, which does
        // not know this session, brings the end.
        _rig.Run(20);
        Assert.False(gameServer.HasEnded);

        _rig.StartMaster();
        _rig.RunUntil(() => gameServer.HasEnded);
        Assert.Null(gameServer.Failure);
        // The dot matches no line break, so the message, the player and his change of 25 have to
        // stand in one line of the log.
        Assert.Matches(@"\[Error\] The match report never reached the master.*playerId: 8.*8:25", _rig.ReadLog());
        Assert.Equal(500, RatingOf(8));
    }

    [Fact]
    public void MembersComeWithTheirRatingAndWhoComesAgainBringsHisNewState()
    {
        var link = StartBoth().Get<IManagerPeerToMasterLinker>();
        List<string> members = [];
        link.OnReceivePlayerMatchMember.AddSubscription((_, member) => members.Add($"{member.ID} {member.MMR} {member.Team}"));
        link.OnReceiveBotMatchMember.AddSubscription((_, member) => members.Add($"{member.ID} {member.MMR} {member.Team}"));
        // The value acts as a change to the starting rating of 500, which is why 1350 is expected
        // below and not 850. Account 4 is left alone and comes with 500.
        _rig.Query(_rig.Get<ManagerAsyncDatabase>().SetRatingTask(3, 850));
        var master = _rig.Get<ManagerMasterPeerRequestHandler>();
        var connection = Model.Peers[0].NetPeer;
        var bot = _rig.Get<DefinitionBotsBalance>().bots[^1];

        master.PeerOnNewMatchMember(connection, 3, 2);
        // The name changes between two announcements of the same player, so the state kept at the
        // end tells which announcement won.
        _rig.Get<ManagerMasterPlayerStates>().GetPlayerState(3).nickName.Value = "Ada";
        master.PeerOnNewMatchMember(connection, 3, 2);
        master.PeerOnNewMatchMember(connection, 4, 3);
        master.PeerOnNewBotMatchMember(connection, 1, bot);
        _rig.Run(3);

        // Sorted as text, because the order of arrival is not what is tested. Teams 1, 2 and 3
        // arrive as First, Second and Default.
        Assert.Equal(
            [$"{bot.id} {bot.BaseMMR} First", "3 1350 Second", "3 1350 Second", "4 500 Default"],
            members.Order(StringComparer.Ordinal)
        );
        Assert.Equal("Ada", link.MatchMembers[3].PlayerState.nickName.Value);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AMatchThatNobodyHasEverEnteredEndsNinetySecondsAfterItsLastInvitation(bool hasVisitor)
    {
        var life = StartBoth().Get<LogicControllerApplicationPeer>();
        var master = _rig.Get<ManagerMasterPeerRequestHandler>();
        var game = Model.Peers[0];
        master.SendPeerInit(game.NetPeer, game.GameInfo);
        _rig.RunUntil(() => life.Battle is not null);
        // A minute passes before the invitation. The check after 88 more seconds is thus 148 s
        // into the match, which shows that the 90 s count from the invitation and not from the
        // start.
        _rig.Run(60);
        master.PeerOnNewMatchMember(game.NetPeer, 3, 1);
        if (hasVisitor)
        {
            game.GameInfo.ip = game.Ip;
            var visitor = new WalkingPlayer(3, game.GameInfo, life.Battle!.Container.Resolve<IDefinitionHolder>(), _rig.Clock, _rig);
            // The visitor moves with each step of the rig until his character exists, and then
            // falls silent. Having entered once must be enough to keep the match going.
            _rig.Stepped += visitor.Step;
            _rig.RunUntil(() => visitor.CharacterCount == 1);
            _rig.Stepped -= visitor.Step;
        }
        _rig.Run(88);
        Assert.Equal((false, TypePeerState.RunGame), (game.IsMatchOver.Value, life.State));
        // Now 92 s have passed since the invitation, just beyond the limit.
        _rig.Run(4);
        Assert.Equal((!hasVisitor, !hasVisitor), (game.IsMatchOver.Value, life.State == TypePeerState.ShutdownPeer));
    }

    /// <summary>The requests wait in the session of a player who is online, and otherwise in his state.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AThrownGrenadeIsMissingInTheNextMatchEvenIfTheClientNeverEchoesItsRequest(bool isOnline)
    {
        const string Grenade = "Def_Weapon_Grenade_Common";
        _rig.StartMaster();
        // A scripted game server keeps the raw message, so the test can read the state exactly as
        // the master sent it.
        var gameServer = _rig.AddScriptedGameServer();
        var id = 7;
        if (isOnline)
        {
            var player = _rig.LogIn();
            // The client never confirms a request, so the master's own state keeps its grenades.
            player.EchoesRequests = false;
            id = player.AccountId;
        }
        var state = _rig.Get<ManagerMasterPlayerStates>().GetPlayerState(id);
        state.TryGetCountItemsFromInventory(Grenade, out var owned);
        for (var thrown = 0; thrown < 2; thrown++)
            _rig.Get<IPlayerRequestExecute>()
                .RequestExecuteSharedCommand(id, WireNames.CmdClientItemConsumable, new SharedArgsSimpleString(Grenade));

        _rig.Get<ManagerMasterPeerRequestHandler>().PeerOnNewMatchMember(Model.Peers[0].NetPeer, id, 1);
        _rig.RunUntil(() => gameServer.Has(PeerOnNewMatchMember));

        var sent = gameServer.Take<MessageTeamMember>(PeerOnNewMatchMember).state;
        _rig.Get<ISerializer>().Deserialize<ModelPlayerState>(sent)!.TryGetCountItemsFromInventory(Grenade, out var brought);
        state.TryGetCountItemsFromInventory(Grenade, out var left);
        // The state sent to the match lacks both thrown grenades, while the master's own copy
        // still has them all because the requests are only waiting.
        Assert.Equal((owned - 2, owned), (brought, left));
    }

    [Fact]
    public void TheMasterAnswersAboutPlayersAndBotsAndABadRewardStopsNoOther()
    {
        _rig.StartMaster();
        var gameServer = _rig.AddScriptedGameServer();
        var states = _rig.Get<ManagerMasterPlayerStates>();
        states.GetPlayerState(1).nickName.Value = "Ada";
        Assert.Equal(
            "Ada",
            _rig.Ask<MessagePeerPlayerInfo>(gameServer, PeerGetPlayerInfo, new MessagePeerPlayerInfo { accId = 1 }).nickName
        );
        var strongest = _rig.Get<DefinitionBotsBalance>().bots.MaxBy(bot => bot.BaseMMR)!;
        // A wanted rating of 20000 has to bring the bot with the highest BaseMMR and not an empty
        // answer.
        var info = _rig.Ask<MessageBotInfo>(gameServer, PeerGetBotInfo, new MessageBotInfo(20000));
        Assert.Equal(
            (strongest.BaseMMR, strongest.id),
            (info.pvpRating, _rig.Get<ISerializer>().Deserialize<DefinitionParamsAi>(info.botInfo)!.id)
        );

        // A JSON array is no player state, so accounts 2 and 4 can't be loaded. They stand between
        // and after the good accounts 1 and 3, so a failure that stopped the loop would cost
        // account 3 its reward.
        _rig.Get<ManagerDatabase>().SavePlayerState(2, "[]");
        _rig.Get<ManagerDatabase>().SavePlayerState(4, "[]");
        gameServer.Send(PeerMatchEnd, ReportFor(1, 2, 3, 4));
        _rig.Run(1);

        Assert.Equal(2, _rig.Errors.Count);
        Assert.All(_rig.Errors, error => Assert.Contains($"---Message---: {error.Message}", _rig.ReadLog()));
        Assert.All(_rig.Errors, error => Assert.StartsWith("Can't reward: ", error.Message));
        _rig.Errors.Clear();
        Assert.Equal((1, 1), (states.GetPlayerState(1).requests.Count, states.GetPlayerState(3).requests.Count));
        // The rating of account 2 changes although its reward failed, because the two are handled
        // apart.
        Assert.Equal([525, 525, 525], [RatingOf(1), RatingOf(2), RatingOf(3)]);
    }

    [Fact]
    public void AMatchOnATakenPortEndsTheGameServerWithOneLine()
    {
        var gameServer = StartBoth();
        // Takes the port that the match is about to use, as the expected message shows, and holds
        // it until the test ends.
        using var other = new UdpClient(_rig.Config.portRangeMax - 1);
        _rig.Get<ManagerMasterPeerRequestHandler>().SendPeerInit(Model.Peers[0].NetPeer, new GameInfo());
        _rig.RunUntil(() => gameServer.HasEnded);
        Assert.StartsWith(
            $"Can't listen on UDP port {_rig.Config.portRangeMax - 1}.",
            Assert.IsType<SetupException>(gameServer.Failure).Message
        );
        _rig.Errors.Clear();
    }

    [Fact]
    public void AfterAnHourAGameServerQuitsUnlessItRunsAMatch()
    {
        var gameServer = StartBoth();
        var life = gameServer.Get<LogicControllerApplicationPeer>();
        // Five seconds short of an hour, so the game server must still be ready.
        Step(3595, gameServer);
        Assert.Equal(TypePeerState.ReadyToStart, life.State);
        var master = _rig.Get<ManagerMasterPeerRequestHandler>();
        master.SendPeerInit(Model.Peers[0].NetPeer, new GameInfo());
        _rig.RunUntil(() => life.Battle is not null);
        // Five rounds of 65 s add 325 s to the 3595 s, so the hour runs out during the match. Each
        // round also stays below the 90 s after which a match that nobody enters would end.
        for (var account = 1; account <= 5; account++)
        {
            // Without invitations the match would end early.
            master.PeerOnNewMatchMember(Model.Peers[0].NetPeer, account, 1);
            _rig.RunUntil(() => gameServer.Get<IManagerPeerToMasterLinker>().MatchMembers.ContainsKey(account));
            Step(65, gameServer);
        }
        Assert.Equal(TypePeerState.RunGame, life.State);
    }

    [Fact]
    public void IdleGameServersQuitOneByOneAndTellTheMasterFirst()
    {
        RunningRole[] gameServers = [StartBoth(), _rig.StartGameServer()];
        _rig.Until(() => Model.Peers.Count(peer => peer.IsFreePeer) == 2);
        Step(3595, gameServers);
        Assert.Equal(2, CountReady());
        // Goes on second by second and stops as soon as one game server is no longer ready. Larger
        // steps could hide that the two leave at different times.
        for (var limit = 320; CountReady() == 2 && limit > 0; limit--)
            Step(1, gameServers);
        Assert.Equal(1, CountReady());
        // The master must know of the departure while the process still runs, which the next check
        // confirms. Otherwise it could give a match to a game server that is leaving.
        _rig.Until(() => Model.Peers.Count(peer => peer.IsFreePeer) == 1);
        Assert.DoesNotContain(gameServers, server => server.HasEnded);

        Step(320, gameServers);
        Assert.All(gameServers, server => Assert.True(server.HasEnded));

        int CountReady() => gameServers.Count(server => server.Get<LogicControllerApplicationPeer>().State == TypePeerState.ReadyToStart);
    }

    /// <summary>
    /// Moves only the given game servers and does not run the rig, which makes an hour cheap.
    /// Step(65) makes 260 steps of a quarter second. That fraction is exact in binary, so the loop
    /// ends at exactly zero, while a time that is no multiple of it is rounded up.
    /// </summary>
    static void Step(double seconds, params RunningRole[] gameServers)
    {
        for (; seconds > 0; seconds -= 0.25)
            Array.ForEach(gameServers, gameServer => gameServer.Step(0.25));
    }
}
