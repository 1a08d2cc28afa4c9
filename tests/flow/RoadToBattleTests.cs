/*
 * Plays a client through a ServerRig from the lobby into a match and back, and checks both what
 * the player sees and what the client reported. PressBattle brings the client to the point where
 * it has asked for a match, and EnterMatch goes on until the first screen of the battle is open.
 * From there the tests reach into the running battle with FromBattle, finish it with EndMatch or
 * cut a connection, and then wait for the lobby. Each test makes its own rig, and the games,
 * servers and waits of that test must share it, because the rig holds their clock and servers.
 */
using MasterServer;
using NotEngineApplication.Network.UDP;
using Tests.Gui;
using Tests.Servers;

namespace Tests.Flow;

[Collection(ServerTestCollection.Name)]
public class RoadToBattleTests
{
    /// <summary>
    /// The item id under which the reward is counted before and after the match. The spelling is
    /// part of the lookup, so it has to stay as it is.
    /// </summary>
    const string Ticket = "tiket_box_tier_1";

    [Fact]
    public void TheBattleButtonLeadsIntoAMatchAndBackWithTheReward()
    {
        using var rig = new ServerRig();
        var (game, gameServer) = EnterMatch(rig);
        // Counted before the reward can arrive, because the check at the end expects exactly one
        // more than this.
        game.Player.TryGetCountItemsFromInventory(Ticket, out var tickets);
        // Fetched while the battle runs. Back in the lobby the scene is no SceneGame, and
        // FromBattle would throw.
        var match = FromBattle<GameInfo>(game);
        game.Click("key_battle_start");
        game.RunUntil(() => FromBattle<ManagerClientRoles>(game).MyRole.Value is { HasCharacter: true });

        EndMatch(game);
        game.RunUntil(() => game.Shows("key_best_players") && game.Shows("key_next"));
        rig.Run(1);
        game.Click("key_next");
        game.RunUntil(() => game.Shows("key_toLobby"));
        rig.Run(1);
        game.Click("key_toLobby");
        game.WaitForLobby();

        Assert.Equal(tickets + 1, game.Player.FindItem(Ticket)!.count.Value);
        // Comparing with a list of one element also proves that there was just one invitation. The
        // same holds for the other reports below.
        Assert.Equal([match.mapName], game.Reported("MM_Invited", "map_name"));
        Assert.Equal([game.Player.presets[0].GetWeapons()[0]], game.Reported("enter_game", "weaponMain"));
        Assert.Equal(["normal"], game.Reported("player_battle_finish", "finishReason"));
        Assert.DoesNotContain("none", game.Reported("player_battle_finish", "battleResult"));
        // Nothing in this test ends the game server, so it has to end by itself after the match.
        game.RunUntil(() => gameServer.HasEnded);
    }

    [Fact]
    public void TheResultOutlastsTheGameServerAndLeadsToTheLobbyOnce()
    {
        using var rig = new ServerRig();
        var (game, gameServer) = EnterMatch(rig);
        game.Click("key_battle_start");
        game.RunUntil(() => FromBattle<ManagerClientRoles>(game).MyRole.Value is { HasCharacter: true });
        EndMatch(game);
        game.RunUntil(() => game.Shows("key_best_players") && game.Shows("key_next"));

        gameServer.End();
        // The server is gone during this whole run, and the result must stay on screen without a
        // connection error covering it.
        rig.Run(60);
        Assert.False(game.IsOpen(GUIMap.ViewErrorDialog));
        // The second request comes while the first is still under way. The cast holds because
        // ToLobby does not replace the scene at once. A finish reported twice would fail the check
        // below.
        for (var request = 0; request < 2; request++)
            ((SceneGame)game.Scene!).ToLobby();
        game.WaitForLobby();
        Assert.Equal(["normal"], game.Reported("player_battle_finish", "finishReason"));
    }

    [Fact]
    public void AMatchOutlastsTheMasterAndALostGameServerLeadsBackToTheLobby()
    {
        using var rig = new ServerRig();
        var (game, gameServer) = EnterMatch(rig);
        var scene = game.Scene;

        // Session and connection to the master are both taken away, and the client has to get
        // through its recovery while the match scene stays the same object.
        game.Get<INetSessionClient>().ResetSession();
        game.Get<INetClient>().Disconnect();
        game.RunUntil(() => game.Reported("app_recovery").Contains("4_SessionRecovery"));
        Assert.Same(scene, game.Scene);

        gameServer.End();
        game.RunUntil(() => game.Shows("key_errorDialog_textCanNotConnect"));
        game.Click("key_to_lobby");
        game.WaitForLobby();
        // The reason tells this end from that of a match played to its result, which is reported
        // as "normal".
        Assert.Equal(["disconnect"], game.Reported("player_battle_finish", "finishReason"));
        RecoveryTests.AssertThatTheMasterCanGiveCoins(rig, game);
    }

    [Fact]
    public void WhoseAccountIsTakenByAnotherClientDoesNotComeBackIntoTheMatch()
    {
        using var rig = new ServerRig();
        var (first, _) = EnterMatch(rig);
        // This game gets no player name, unlike those in TwoPlayersMeetInOneMatch, because the
        // test needs both clients on one account.
        var second = new PlayedGame(rig, rig.StartBalancer());
        second.WaitForLobby();
        first.RunUntil(() => first.Shows("key_errorDialog_masterRestart_title"), 5);
        rig.Run(5);
        // Checked after a further run, so that a client that reconnects to the match by itself
        // behind the dialog would be caught.
        Assert.False(first.Get<IUDPClient>().Connected.Value);
        first.Click("key_retry");
        first.WaitForLobby();
    }

    [Fact]
    public void WhoIsToldToRestartWhileAMatchLoadsStaysOutOfItUntilHeDoes()
    {
        using var rig = new ServerRig();
        var (game, _) = PressBattle(rig);
        game.RunUntil(() => game.IsOpen(GUIMap.ViewLoadingScreen));
        rig.Master.Type<DebugConsoleMasterInitializer>($"App.RestartPlayer {game.Player.playerId}");
        // Loading is allowed to finish first. Without this wait the check below would pass merely
        // because the client had not come far enough to connect.
        game.RunUntil(() => game.Scene is SceneGame && !game.Get<SceneSwitcher>().IsSwitching);
        rig.Run(5);
        Assert.False(game.Get<IUDPClient>().Connected.Value);

        game.Click("key_retry");
        rig.Until(() => game.Scene is SceneReload);
        game.WaitForLobby();
        game.Click("key_lobby_battle");
        // No further game server is started, so the new search has to succeed with the one from
        // PressBattle.
        game.RunUntil(() => game.IsOpen(GUIMap.ViewBeginBattleScreen), 30);
    }

    [Fact]
    public void F1AsksBeforeItLeavesAMatch()
    {
        using var rig = new ServerRig();
        var (game, _) = EnterMatch(rig);
        var scene = game.Scene;
        var input = game.World.Input;
        game.Press(Key.Space);
        // The captured cursor shows that the player is in control. The question must release it
        // and Escape must capture it again.
        game.RunUntil(() => input.CursorCaptured);

        game.Press(Key.F1);
        rig.Run(1);
        Assert.True(game.Shows("key_leave_title"));
        Assert.False(input.CursorCaptured);
        ScreenCheck.AssertComplete(game.Get<GUIManager>());
        game.Press(Key.Escape);
        rig.Run(1);
        Assert.True(input.CursorCaptured);

        // The end of the match answers the question.
        game.Press(Key.F1);
        EndMatch(game);
        game.RunUntil(() => game.Shows("key_best_players"));
        Assert.False(game.Shows("key_leave_title"));

        // After the end of the match a single press must leave the scene as it is. Only the second
        // one leads into the reload.
        game.Press(Key.F1);
        rig.Run(1);
        Assert.Same(scene, game.Scene);
        game.Press(Key.F1);
        rig.Until(() => game.Scene is SceneReload);
        game.WaitForLobby();
        Assert.False(game.Shows("key_leave_title"));
    }

    [Fact]
    public void F1LeavesNoMatchThatIsStillLoading()
    {
        using var rig = new ServerRig();
        var (game, _) = PressBattle(rig);
        game.RunUntil(() => game.IsOpen(GUIMap.ViewLoadingScreen));
        game.Press(Key.F1);
        // Had the key been obeyed during loading, this screen would not open.
        game.RunUntil(() => game.IsOpen(GUIMap.ViewBeginBattleScreen), 30);
    }

    [Fact]
    public void WithoutAGameServerTheDialogCountsOnAcrossAnOutageAndCanBeCanceled()
    {
        using var rig = new ServerRig();
        // EnterLobby starts no game server, so the search cannot succeed and its counter keeps
        // running.
        var game = PlayedGame.EnterLobby(rig);
        game.Click("key_lobby_battle");
        game.RunUntil(() => game.Shows("15 s"));
        ScreenCheck.AssertComplete(game.Get<GUIManager>());
        Assert.False(game.IsOpen(GUIMap.ViewLobbyScreen));

        game.Get<INetClient>().Disconnect();
        // The second join is the one sent after the reconnect, and a single loss must lie between
        // the two.
        rig.Until(() => game.Reported("MM_Join").Count == 2);
        Assert.Single(game.Reported("MM_Lost"));
        // The counter stood at 15 before the outage, so 20 is within reach of 6 seconds. A counter
        // that restarted at zero would need about 20 and miss the limit.
        game.RunUntil(() => game.Shows("20 s"), limitSeconds: 6);

        game.Press(Key.Escape);
        game.WaitForLobby();
        Assert.False(game.IsOpen(GUIMap.ViewMatchMakerDialog));
    }

    /// <summary>The master drops a join without a session. One that comes between the login and the end of the recovery gets through.</summary>
    [Theory]
    [InlineData("1_NetClientConnectDone")]
    [InlineData("3_AuthenticationDone")]
    public void WhoPressesBattleWhileHisSessionIsRestoredIsQueuedOnceItIsBack(string step)
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        game.Get<INetClient>().Disconnect();
        game.RunUntil(() => game.Reported("app_recovery").Contains(step));
        // Makes sure that the click below falls into the gap: the given step is done, but the
        // recovery is not.
        Assert.DoesNotContain("4_SessionRecovery", game.Reported("app_recovery"));

        game.Click("key_lobby_battle");

        game.RunUntil(() => game.Reported("app_recovery").Contains("4_SessionRecovery") && game.Shows("key_matchMakerDialog_joinDone"), 5);
        rig.Run(1);
        Assert.True(game.Shows("key_matchMakerDialog_joinDone"));
        // One entry means that the join was neither lost during the recovery nor queued twice.
        Assert.Single(rig.Get<ModelMasterServer>().LadderQueue);
    }

    [Fact]
    public void WhoseRegionLosesItsGameServersSearchesWhereOthersAre()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var near = rig.AddScriptedGameServer();
        var game = new PlayedGame(rig, rig.StartBalancer());
        game.WaitForLobby();
        // The near server has to be there while the client starts, so that its region is chosen,
        // and must be gone before the search begins.
        near.Dispose();
        rig.AddScriptedGameServer(Regions.Asia);

        game.Click("key_lobby_battle");

        var queue = rig.Get<ModelMasterServer>().LadderQueue;
        // The waiting player's entry itself has to change to the new region. An invitation can
        // follow only then.
        rig.RunUntil(() => queue.Exists(player => player.PreferredRegions[0] == Regions.Asia), 70);
        rig.RunUntil(() => game.Reported("MM_Invited").Count == 1, 30);
    }

    [Fact]
    public void AnAddressThatComesAfterTheCancelIsFollowedAndASilentGameServerLeadsBack()
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        game.Click("key_lobby_battle");
        rig.Run(1);
        game.Click("key_matchMakerDialog_cancel");
        game.WaitForLobby();

        // A port on which no game server listens, so the client loads a match that never answers.
        var match = new GameInfo { ip = "127.0.0.1", port = FreePort.Find() };
        // The invitation is sent twice, but the single lg_Start below shows that only one is
        // followed.
        for (var invitation = 0; invitation < 2; invitation++)
            game.Get<ManagerClientLadder>().IntentConnectToGame.Dispatch(this, new(match));

        rig.Until(() => game.IsOpen(GUIMap.ViewLoadingScreen));
        Assert.Equal([match.port], game.Reported("lg_Start", "port"));
        game.RunUntil(() => game.IsInLobby);
        Assert.Single(game.Reported("error_load_game"));
        Assert.True(game.Shows("key_errorDialog_textCanNotConnect"));
        ScreenCheck.AssertComplete(game.Get<GUIManager>());
        game.Click("key_to_lobby");
        Assert.True(game.IsInLobby);
        Assert.False(game.IsOpen(GUIMap.ViewErrorDialog));
        RecoveryTests.AssertThatTheMasterCanGiveCoins(rig, game);
    }

    [Fact]
    public void AMasterThatStaysAwayEndsTheSearchWithADialog()
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        game.Click("key_lobby_battle");
        rig.Master.End();

        game.RunUntil(() => game.Shows("key_errorDialog_joinTimeout_title"));
        game.Click("key_retry");

        // Checked without a wait: the button only closes the dialog, and the client never left the
        // lobby.
        Assert.True(game.IsInLobby);
        Assert.False(game.IsOpen(GUIMap.ViewErrorDialog));
    }

    [Fact]
    public void TwoPlayersMeetInOneMatch()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var balancer = rig.StartBalancer();
        PlayedGame[] games = [new(rig, balancer, "first"), new(rig, balancer, "second")];
        // Both clients are ready and the server is free before either presses the button, so the
        // two joins come close together and fit into one match.
        rig.Until(() => games.All(game => game.IsInLobby));
        rig.StartGameServer();
        rig.Until(() => rig.Get<ModelMasterServer>().Peers is [{ IsFreePeer: true }]);
        foreach (var game in games)
            game.Click("key_lobby_battle");

        games[0].RunUntil(() => games.All(game => game.Reported("lg_Start").Count > 0));

        Assert.Equal(games[0].Reported("lg_Start", "port"), games[1].Reported("lg_Start", "port"));
        // Guards the test itself: with one shared account, equal ports would prove nothing about
        // two players.
        Assert.NotEqual(games[0].Player.playerId, games[1].Player.playerId);
    }

    [Fact]
    public void ADatabaseThatIsAwayForSecondsHidesNoRatingAndKeepsNobodyOutOfHisMatch()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        PlayedGame game = new(rig, rig.StartBalancer(), "player");
        rig.Until(() => game.Reported("app_enter").Contains("11_GetServerTime"));
        // The pause begins after step 11 of the start, so the lobby has to open and then show the
        // rating although the database is away.
        rig.Get<DatabaseConnector>().Pause();
        game.WaitForLobby();
        game.RunUntil(() => game.Shows("500"), 10);

        rig.StartGameServer();
        rig.Until(() => rig.Get<ModelMasterServer>().Peers is [{ IsFreePeer: true }]);
        game.Click("key_lobby_battle");
        // Taken while this server is the only peer, so index 0 is certain to be the one that gets
        // the match.
        var gameServer = rig.Get<ModelMasterServer>().Peers[0];
        game.RunUntil(() => gameServer.TmpContext.peerState.Value == TypePeerState.RunGame);
        // The second pause hits the moment when the game server is already starting the match but
        // the player is not in it yet.
        rig.Get<DatabaseConnector>().Pause();
        game.RunUntil(() => game.IsOpen(GUIMap.ViewBeginBattleScreen), 20);
    }

    /// <summary>
    /// Returns once the scene and the screen are both there, so callers may use FromBattle at once.
    /// It needs a rig on which no other game server runs.
    /// </summary>
    internal static (PlayedGame Game, RunningRole GameServer) EnterMatch(ServerRig rig)
    {
        var (game, gameServer) = PressBattle(rig);
        game.RunUntil(() => game.Scene is SceneGame && game.IsOpen(GUIMap.ViewBeginBattleScreen));
        return (game, gameServer);
    }

    static (PlayedGame Game, RunningRole GameServer) PressBattle(ServerRig rig)
    {
        var game = PlayedGame.EnterLobby(rig);
        var gameServer = rig.StartGameServer();
        // The pattern matches only a list of exactly one peer that is free. Pressing earlier could
        // put the player into the queue before a server can take him.
        rig.Until(() => rig.Get<ModelMasterServer>().Peers is [{ IsFreePeer: true }]);
        // Returns right after the click without waiting, which lets callers catch the loading
        // screen.
        game.Click("key_lobby_battle");
        return (game, gameServer);
    }

    /// <summary>
    /// Lowers the second team to 1 Hp instead of ending the match directly, so callers must wait
    /// for the result. The command depends on the match type, and every type but TEAM_FIGHT gets
    /// the one for capture points.
    /// </summary>
    static void EndMatch(PlayedGame game) =>
        BattleConsoleSender.Send(
            game.Get<IUDPClient>(),
            FromBattle<GameInfo>(game).matchType == Constants.Matches.TEAM_FIGHT
                ? new CmdTeamChangeHpTeamFight { Team = TeamNumber.Second, Hp = 1 }
                : new CmdTeamChangeHpCapturePoint { Team = TeamNumber.Second, Hp = 1 }
        );

    /// <summary>
    /// Works only while the scene is a SceneGame with a battle manager. Otherwise the cast or the
    /// access throws, since the exclamation marks check nothing at run time.
    /// </summary>
    static T FromBattle<T>(PlayedGame game)
        where T : class => ((SceneGame)game.Scene!).ClientBattleManager!.Container.Resolve<T>();
}
