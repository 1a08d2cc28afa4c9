/*
 * Checks how a played client copes with lost links, a restarted or updated master, a second client
 * of the same player and outdated stored data. A test plays one or two PlayedGame clients against
 * the servers of a ServerRig, cuts a link or ends the master, and waits for what the screen shows.
 * Comparing scenes and players by reference tells a resumed session from a state loaded anew. Most
 * recoveries end with AssertThatTheMasterCanGiveCoins, which proves that client and master
 * understand each other again.
 */
using Core.EventSystem;
using MasterServer;
using Tests.Gui;
using Tests.Servers;

namespace Tests.Flow;

[Collection(ServerTestCollection.Name)]
public class RecoveryTests
{
    [Fact]
    public void AShortOutageResumesTheSessionWithoutTheWidget()
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        var (lobby, player) = (game.Scene, game.Player);

        // Cuts the client's link alone. The master keeps running and still knows the session,
        // which makes resuming possible.
        game.Get<INetClient>().Disconnect();

        // The command must succeed on the client at once, although there is no link at this
        // moment.
        Assert.Equal(ExecutionResult.Done, game.Execute<CmdClientChangeNickName>(new SharedArgsSimpleString { value = "Offline" }));
        rig.Run(4);
        // The last step has to be the recovery of the session, reached within four seconds and
        // without a repeated attempt.
        Assert.Equal(
            ["1_NetClientConnectDone", "2_CheckGameVersionDone", "3_AuthenticationDone", "4_SessionRecovery"],
            game.Reported("app_recovery")
        );
        Assert.False(game.IsOpen(GUIMap.ViewNetworkWidget));
        // The same scene and the same player object mean that neither the lobby nor the state was
        // loaded again.
        Assert.Equal((lobby, player), (game.Scene, game.Player));
        rig.Until(() => game.Shows($"{Rating.Default}"), "the rating, which was asked for on the lost link");
    }

    [Fact]
    public void AfterARestartOfTheMasterTheStateAndTheLobbyAreLoadedAnew()
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        // Giving coins before the restart moves the numbering of requests on, so the same check at
        // the end would fail if one side kept its old count.
        AssertThatTheMasterCanGiveCoins(rig, game);
        var lobby = game.Scene;

        rig.Master.End();
        game.RunUntil(() => game.IsOpen(GUIMap.ViewNetworkWidget));
        ScreenCheck.AssertComplete(game.Get<GUIManager>());
        // Issued while the master is away. The state is then loaded anew, so the command can't be
        // carried over and must end with MiscError instead of staying pending.
        var pending = game.Get<IManagerSharedLogicClient>().ExecuteCommand<CmdClientEnterLobby>(new SharedArgsMessage());
        rig.StartMaster();
        game.RunUntil(() => !game.IsOpen(GUIMap.ViewNetworkWidget) && game.IsInLobby);

        Assert.NotSame(lobby, game.Scene);
        Assert.Equal(ExecutionResult.MiscError, pending.GetResult());
        AssertThatTheMasterCanGiveCoins(rig, game);
    }

    /// <summary>
    /// With 0 the master is replaced at once; with 20 the client has to bear at least twenty
    /// seconds without one.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    public void ASearchOutlastsTheMasterAndLeadsIntoAMatchWithoutAClick(int secondsWithoutMaster)
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        game.Click("key_lobby_battle");
        game.RunUntil(() => game.Shows("10 s"));

        rig.Master.End();
        var end = rig.Clock.Now + secondsWithoutMaster;
        game.RunUntil(() => rig.Clock.Now >= end);
        rig.StartMaster();
        // The second report of a join shows that the client has entered the new master's queue by
        // itself.
        game.RunUntil(() => game.Reported("MM_Join").Count == 2);

        Assert.True(game.IsOpen(GUIMap.ViewMatchMakerDialog));
        // The search had already reached 10 s, so "1 s" on the screen would mean that its time had
        // begun again.
        Assert.False(game.IsOpen(GUIMap.ViewErrorDialog) || game.IsOpen(GUIMap.ViewLoadingScreen) || game.Shows("1 s"));
        // The game server starts only now, so no match could be found while the search was being
        // checked.
        rig.StartGameServer();
        game.RunUntil(() => game.Scene is SceneGame && game.IsOpen(GUIMap.ViewBeginBattleScreen));
        ((SceneGame)game.Scene!).ToLobby();
        game.WaitForLobby();
        AssertThatTheMasterCanGiveCoins(rig, game);
    }

    /// <summary>
    /// The search is cancelled either after the client has joined the new master's queue, or while
    /// no master is there and the new one starts only afterwards.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoCancelsHisSearchAfterTheMasterWasReplacedGetsALobbyWithHisNewState(bool waitsForSession)
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        game.Click("key_lobby_battle");
        game.RunUntil(() => game.Shows("key_matchMakerDialog_joinDone"));

        rig.Master.End();
        game.RunUntil(() => game.Shows("key_matchMakerDialog_lostConnect"));
        if (waitsForSession)
        {
            rig.StartMaster();
            game.RunUntil(() => game.Shows("key_matchMakerDialog_joinDone"));
        }
        game.Click("key_matchMakerDialog_cancel");
        if (!waitsForSession)
            rig.StartMaster();

        game.RunUntil(() => game.IsInLobby && game.Get<INetClient>().IsConnected);
        // The old lobby may satisfy the condition above before the new state has arrived, so some
        // time passes and the lobby is awaited once more.
        rig.Run(5);
        game.WaitForLobby();
        AssertThatTheMasterCanGiveCoins(rig, game);
        // The cancelled search must not live on in the new master's queue, where it could still
        // lead to a match.
        Assert.Empty(rig.Get<ModelMasterServer>().LadderQueue);
    }

    [Fact]
    public void ASearchEndsWithTheUpdateNoticeWhenTheMasterIsReplacedByANewVersion()
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        game.Click("key_lobby_battle");
        game.RunUntil(() => game.Shows("key_matchMakerDialog_joinDone"));

        // The new balancer lists only a version one above the client's own. The client must be
        // pointed to it before the master is replaced, or it would still ask the old balancer and
        // find its own version.
        var balancer = rig.StartBalancer(new() { hosts = [new(ServerRig.ProjectVersion + 1, "127.0.0.1", rig.Config.port)] });
        LocalBalancer.Use(rig.FoldersOf("client").User, balancer);
        rig.StartMaster();

        game.RunUntil(() => game.Shows("key_versionUpdate_text"));
        Assert.False(game.IsOpen(GUIMap.ViewMatchMakerDialog));
    }

    /// <summary>
    /// The second client takes the player over from the first, which either still has its link or
    /// has lost it and is trying to recover.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AReplacedClientLeavesTheOtherAloneUntilItsPlayerRestartsIt(bool hasLink)
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var balancer = rig.StartBalancer();
        var first = new PlayedGame(rig, balancer);
        first.WaitForLobby();
        if (!hasLink)
            LoseServers(rig, first);
        var second = new PlayedGame(rig, balancer);
        second.WaitForLobby();
        first.RunUntil(() => first.Shows("key_errorDialog_masterRestart_title"), 5);
        // Counted once the error is on the screen. The number must stay the same through the
        // following ten seconds, though the link is cut again, or the two clients would keep
        // driving each other out.
        var attempts = first.Reported("app_recovery").Count;

        first.Get<INetClient>().Disconnect();
        var end = rig.Clock.Now + 10;
        first.RunUntil(() => rig.Clock.Now > end);
        Assert.Equal(attempts, first.Reported("app_recovery").Count);
        Assert.False(second.IsOpen(GUIMap.ViewErrorDialog));

        first.Click("key_retry");
        // The reload must be seen first, since the lobby awaited below could otherwise be the old
        // one.
        rig.Until(() => first.Scene is SceneReload);
        Assert.False(first.IsOpen(GUIMap.ViewLobbyScreen));
        first.WaitForLobby();
        Assert.False(first.IsOpen(GUIMap.ViewErrorDialog));
    }

    [Fact]
    public void APlayerWhoReloadsAReplacedClientGetsInAtTheSecondAttempt()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var balancer = rig.StartBalancer();
        var first = new PlayedGame(rig, balancer);
        first.WaitForLobby();
        LoseServers(rig, first);
        var second = new PlayedGame(rig, balancer);
        second.WaitForLobby();

        first.Get<ManagerSettings>().IntentReloadApplication.Dispatch(this, GameEventArgs.Empty);
        first.RunUntil(() => first.IsOpen(GUIMap.ViewErrorDialog), 10);
        Assert.False(second.IsOpen(GUIMap.ViewErrorDialog));
        // The failed login must leave exactly one error on the rig. It is expected, so the list is
        // cleared before the second attempt.
        Assert.Contains("Authentication fail", $"{Assert.Single(rig.Errors)}");
        rig.Errors.Clear();

        first.Click("key_retry");
        first.WaitForLobby();
    }

    [Fact]
    public void TheMastersOrderToRestartIsShownWithoutItsColorTags()
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        rig.Master.Type<DebugConsoleMasterInitializer>($"CmdModeratorResetMyState {game.Player.playerId}");
        rig.Until(() => game.Shows("Master message: Reset player state done! Restart."));
        game.Click("key_retry");
        rig.Until(() => game.Scene is SceneReload);
        game.RunUntil(() => game.IsInLobby, 30);
    }

    [Fact]
    public void ChangesMadeJustBeforeTheWindowClosesReachTheMaster()
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        var id = game.Player.playerId;
        // The results are not awaited, so changes may still be on their way when the window
        // closes. "last" on the master shows that the final one arrived and that none overtook it.
        foreach (var name in (string[])["first", "second", "third", "last"])
            game.Get<IManagerSharedLogicClient>().ExecuteCommand<CmdClientChangeNickName>(new SharedArgsSimpleString(name));
        game.End();
        Assert.Equal("last", rig.Get<ManagerMasterPlayerStates>().GetPlayerState(id).nickName.Value);
    }

    [Fact]
    public void AnEquippedItemThatHasLeftTheGameKeepsNobodyOutOfTheLobby()
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        var state = rig.Get<ManagerMasterPlayerStates>().GetPlayerState(game.Player.playerId);
        var stored = state.presets[0];
        // ToList keeps the contents as they are now; a lazy query would read the changed slots
        // later.
        var before = stored.slots.Select(slot => slot.content.Value).ToList();
        // The unknown items are owned as well as equipped, so the presets agree with the inventory
        // and the items themselves are the only oddity.
        state.inventory.Add(new("gone_weapon", 1));
        state.inventory.Add(new("gone_grenade", 5));
        stored.lastWeapon.Value = "gone_weapon";
        stored.slots.Find(slot => slot.type == TypeItem.Main)!.content.Value = "gone_weapon";
        // Takes the last slot of its type, while the weapon above goes into the first main slot,
        // so the repair is checked at different places of the preset.
        stored.slots.FindLast(slot => slot.type == TypeItem.ConsumableWeapon)!.content.Value = "gone_grenade";

        game.End();
        // The changed state must pass through a restart, as it is the loading that has to replace
        // the unknown items.
        rig.StartMaster();
        game = new(rig, rig.StartBalancer());
        game.WaitForLobby();
        var preset = game.Player.presets[0];
        Assert.Equal(before, preset.slots.Select(slot => slot.content.Value));
        Assert.Equal("Def_Weapon_Separator", preset.lastWeapon.Value);
        game.ClickPicture("items/Def_Weapon_Separator");
        Assert.True(game.IsOpen(GUIMap.ViewArmory));
    }

    /// <summary>Cuts the client's link. It finds no balancer until another client is started in the same folder.</summary>
    static void LoseServers(ServerRig rig, PlayedGame game)
    {
        // The address is changed before the link is cut. In the reverse order the client could
        // still find the balancer and recover at once.
        LocalBalancer.Use(game.World.Host.Folders.User, FreePort.Find());
        // The log must listen before the disconnection, or the message of the first attempt could
        // be missed.
        using var log = new OwnLog((tag, _) => tag == nameof(LoggerSession));
        game.Get<INetClient>().Disconnect();
        rig.Until(() => log.Messages.Exists(message => message.StartsWith("Recovery attempt:0")));
    }

    /// <summary>The master's requests are numbered, so they are executed only if both sides agree on the numbers.</summary>
    internal static void AssertThatTheMasterCanGiveCoins(ServerRig rig, PlayedGame game)
    {
        // The sum is derived from the client's balance, so 500 coins must become exactly 507 there
        // after the master's request.
        var expected = game.Player.GetSoftCurrency() + 7;
        rig.Get<IPlayerRequestExecute>()
            .RequestExecuteSharedCommand(
                game.Player.playerId,
                WireNames.CmdClientAddItem,
                new SharedArgsSimpleKeyValue(DefinitionConst.soft, 7)
            );
        rig.Until(() => game.Player.GetSoftCurrency() == expected, "the coins");
        // Checks the other direction too: a command of the client must be executed, and the lobby
        // must show the new balance.
        Assert.Equal(ExecutionResult.Done, game.Execute<CmdClientEnterLobby>(new()));
        Assert.True(game.Shows($"{expected}"));
    }
}
