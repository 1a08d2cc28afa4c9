/*
 * Takes clients through the start, from the balancer through consent, sign-in and region choice to
 * the lobby, and checks the dialogs shown when a part of it fails. Most tests start a master and a
 * balancer on their own ServerRig, create a PlayedGame and let the rig run until a reported step
 * or a dialog appears. The step names under "app_enter" serve as the trace of how far a start has
 * come. Single steps can be run again on a started client with Perform. What should be missing or
 * wrong has to be set up before the rig runs on, since the client moves only then.
 */
using Core.EventSystem;
using EngineCore.Aggregators;
using EngineCore.TaskSystem;
using EngineCore.Utils;
using MasterServer;
using Tests.Gui;
using Tests.Servers;

namespace Tests.Flow;

[Collection(ServerTestCollection.Name)]
public class StartTests
{
    [Fact]
    public void ANewPlayerConsentsOnceAndIsRememberedAtTheNextStart()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var balancer = rig.StartBalancer();
        var game = new PlayedGame(rig, balancer, hasConsented: false);
        rig.Until(() => game.IsOpen(GUIMap.ViewGDPRDialog));
        ScreenCheck.AssertComplete(game.Get<GUIManager>());
        game.Click("key_gdpr_read");
        // Time passes with the dialog open, and the details must still be there, so the start has
        // to wait for the answer.
        rig.Run(20);
        Assert.True(game.Shows("key_gdpr_details"));
        game.Click("key_gdpr_accept");
        game.WaitForLobby();

        // Compares the whole trace, so a step that is skipped, repeated or moved fails here.
        Assert.Equal(
            "1_GetAndSelectActualHost 2_AcceptGDPR 3_NetClientConnect 4_LoadAssetBundleManifest 5_PrepareFonts 6_Authentication "
                + "7_LoadSharedState 8_CreateSharedState 9_LoadSharedStatistic 10_CreateSharedStatistic 11_GetServerTime 12_WaitReadyRegions",
            string.Join(' ', game.Reported("app_enter"))
        );
        Assert.Equal([game.Player.playerId], game.Reported("account_Register", "id"));
        Assert.Equal([0], game.Reported("enter_lobby", "loadTime"));
        Assert.Equal([0], game.Reported("enter_lobby", "match_count"));
        Assert.False(game.IsOpen(GUIMap.ViewLoadingScreen));
        rig.Until(() => game.Shows($"{Rating.Default}"));
        ScreenCheck.AssertComplete(game.Get<GUIManager>());

        // A name with a tag in it shows that the text is stored and displayed as typed, and that
        // the label is set to Markup.Color.
        const string Name = "<color=red>Ann</color>";
        Assert.Equal(ExecutionResult.Done, game.Execute<CmdClientChangeNickName>(new SharedArgsSimpleString { value = Name }));
        var label = game.World.Find<GuiViewPlayerInfoBar>()!.Object.GetBelow<Label>()!;
        Assert.Equal((Name, Markup.Color), (label.Text, label.Markup));
        game.End();

        // Again created as not consented, and nobody clicks the dialog this time. The lobby can be
        // reached only if the consent was remembered.
        var next = new PlayedGame(rig, balancer, hasConsented: false);
        next.WaitForLobby();
        Assert.Equal(Name, next.Player.nickName.Value);
        Assert.Empty(next.Reported("account_Register"));
    }

    [Fact]
    public void WithoutAMasterTheFifthFailureOpensADialogWhoseButtonTriesAgain()
    {
        using var rig = new ServerRig();
        var game = new PlayedGame(rig, rig.StartBalancer());

        game.RunUntil(() => game.Shows("key_errorDialog_joinTimeout_title"));
        // Splitting at a text that occurs n times gives n + 1 pieces, so 6 pieces stand for 5
        // failures.
        Assert.Equal(5, rig.ReadLog("balancer").Split("The start failed.").Length - 1);

        rig.StartMaster();
        game.Click("key_retry");
        game.WaitForLobby();
        Assert.False(game.IsOpen(GUIMap.ViewErrorDialog));
    }

    [Fact]
    public void ASuccessfulStartDoesNotGiveBackTheSilentRestartsThatItUsed()
    {
        using var rig = new ServerRig();
        var game = new PlayedGame(rig, rig.StartBalancer());
        // The client is left without a master for a while, so that some restarts are spent before
        // the start succeeds.
        game.RunUntil(() => game.Reported("app_enter").Count == 3);
        rig.StartMaster();
        game.WaitForLobby();

        game.Get<ManagerSettings>().IntentReloadApplication.Dispatch(this, GameEventArgs.Empty);
        rig.Master.End();
        game.RunUntil(() => game.IsOpen(GUIMap.ViewErrorDialog));

        // Five is the total over both starts. If success refilled the allowance, the failures of
        // the first start would come on top of five.
        Assert.Equal(5, rig.ReadLog("balancer").Split("The start failed.").Length - 1);
    }

    [Fact]
    public void TheBalancerMayBeGivenByItsHostName()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var game = new PlayedGame(rig, rig.StartBalancer());
        game.WaitForLobby();
        var config = ConfigClient.Load(game.World.Host.Folders.User);
        // The name replaces the numeric address in the client's own file, and the step below has
        // to resolve it to reach the balancer.
        config.balancerIp = "localhost";
        ConfigHelper.Save(game.World.Host.Folders.User, nameof(ConfigClient), config);

        var step = Perform<DoGetAndSelectActualHost>(rig, game);

        Assert.Equal(rig.Config.port, step.Hosts!.hosts.Single().port);
    }

    [Fact]
    public void AHostWithoutAPortEndsTheBalancer()
    {
        using var rig = new ServerRig();
        // The entry has an ip but no port. It is the first in the list, hence hosts[0] in the
        // message.
        rig.Configure("balancer", nameof(ConfigHosts), new { hosts = new[] { new { version = 1, ip = "192.0.2.2" } } });

        rig.Start("balancer", world => new ManagerApplicationBalancer(world));

        Assert.EndsWith("ConfigHosts: hosts[0] must have an ip and a port. Correct the file.", $"{rig.Console}".Trim());
    }

    [Fact]
    public void WhereNoPingIsAnsweredPlayersGoWhereGameServersAre()
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        var regions = game.Get<ManagerClientSelectRegions>();
        // With no game server anywhere, this region is the fallback. It is checked first so that
        // the change to Asia below means something.
        Assert.Equal([Regions.WesternEurope], regions.PreferredRegions);

        // The address is one that gives no ping answer, so the client can learn of the region only
        // from the master's list.
        rig.AddScriptedGameServer(Regions.Asia, ip: "0.0.0.0");
        rig.Run(13);

        Assert.Equal([Regions.Asia], regions.PreferredRegions);
        // A client that starts only now, with unanswered pings from the beginning, must reach the
        // lobby too.
        new PlayedGame(rig, rig.StartBalancer(), "late").WaitForLobby();
    }

    /// <summary>One lost ping or two near regions would otherwise cost him his place in the queue.</summary>
    [Fact]
    public void WhoSearchesStaysInHisRegionWhileItHasGameServers()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        rig.AddScriptedGameServer();
        var game = new PlayedGame(rig, rig.StartBalancer());
        game.WaitForLobby();

        // Set directly, without a real join, so that no match can end the search during the run.
        game.Get<ManagerClientSelectRegions>().IsPlayerSearching = true;
        rig.Run(70);

        // The one report is the choice made at the start. A second would mean that the region was
        // chosen anew during the search.
        Assert.Single(game.Reported(Constants.Analytics.SELECT_REGION));
    }

    [Fact]
    public void TheStartWaitsTenSecondsForARegion()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        // Removed once the master runs, so the client's question about regions stays unanswered
        // and the start has to give up waiting.
        rig.Get<INetServer>().UnregisterHandler(NetMasterNetworkMessageTypes.GetGameServerRegions);
        var game = new PlayedGame(rig, rig.StartBalancer());
        rig.Until(() => game.Reported("app_enter").Contains("11_GetServerTime"));

        // RunUntil returns the time that passed, and the range allows one second either way around
        // ten.
        Assert.InRange(rig.RunUntil(() => game.Reported("app_enter").Contains("12_WaitReadyRegions")), 9, 11);
        game.WaitForLobby();
    }

    [Fact]
    public void TheManifestCanComeFromTheMasterAndTheSignInFromTheProfileFile()
    {
        using var rig = new ServerRig();
        // The manifest and its file are put beside the master's folder before any server of this
        // rig starts.
        var bundles = Directory.CreateDirectory(rig.FoldersOf("master").Beside("Bundles"));
        File.WriteAllText($"{bundles}/bundlesManifest.json", """{ "Bundles": { "extra": { "CRC": 7 } } }""");
        File.WriteAllBytes($"{bundles}/extra", [1]);
        var game = PlayedGame.EnterLobby(rig);
        // The normal start does not bring this bundle, so its presence later is due to the step
        // performed below.
        Assert.False(game.Get<IAssetsStorage>().ExistInManifest("extra"));

        Perform<DoLoadRemoteBundleManifest>(rig, game);
        var signIn = Perform<DoLoginStandaloneTask>(rig, game);

        Assert.True(game.Get<IAssetsStorage>().ExistInManifest("extra"));
        var profile = EditorConfigList.LoadOfPlayer(game.World.Host.Folders).GetCurrentConfig();
        Assert.Equal(
            (LoginResult.Success, $"Pc={profile.primaryLogin}", profile.userDisplay),
            (signIn.Result, signIn.UserId, signIn.DisplayName)
        );
    }

    [Fact]
    public void WithoutABalancerTheDialogNamesItsAddress()
    {
        using var rig = new ServerRig();
        var port = FreePort.Find();
        var game = new PlayedGame(rig, port);

        game.RunUntil(() => game.IsOpen(GUIMap.ViewErrorDialog));

        Assert.True(game.Shows($"In state join: Connecting to 127.0.0.1:{port} failed!"));
        // Not even the first step is reported, since that one needs the balancer.
        Assert.Empty(game.Reported("app_enter"));
    }

    /// <summary>The balancer lists a master for the next version, but that master itself has the present one.</summary>
    [Theory]
    [InlineData(0, "http://127.0.0.1/next")]
    [InlineData(1, "http://127.0.0.1/next")]
    [InlineData(0, null)]
    [InlineData(1, null)]
    public void AVersionThatNoMasterServesLeadsToTheUpdateNotice(int lead, string? link)
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var present = ServerRig.ProjectVersion;
        // With a present version of 7, the list offers 8. At lead 0 the client has 7 and the log
        // says current:7 new:8. At lead 1 the client has 8, finds the listed master, which has 7,
        // and the log says current:8 new:7.
        var hosts = new ConfigHosts { hosts = [new(present + 1, "127.0.0.1", rig.Config.port)] };
        if (link is not null)
            hosts.updateLinks.Add(new() { devices = DeviceType.android, url = link });
        var game = new PlayedGame(rig, rig.StartBalancer(hosts));
        var project = game.Get<IDefinitionHolder>().GetProject();
        // Set before the rig runs on, because the start compares this version with the servers'.
        project.projectVersion = present + lead;

        rig.Until(() => game.Shows("key_versionUpdate_text"));
        rig.Run(10);
        ScreenCheck.AssertComplete(game.Get<GUIManager>());
        Assert.Contains($"Project update current:{present + lead} new:{present + 1 - lead}", rig.ReadLog("balancer"));
        // With a link the player is sent to the update, so retry is offered only where there is
        // none.
        Assert.Equal(link is null, game.Shows("key_retry"));
        if (link is not null)
            return;

        project.projectVersion = present;
        // The new balancer has to be in the client's folder before the click, since the retry asks
        // the balancer again.
        LocalBalancer.Use(rig.FoldersOf("client").User, rig.StartBalancer());
        game.Click("key_retry");
        game.WaitForLobby();
        Assert.False(game.Shows("key_versionUpdate_text"));
    }

    [Fact]
    public void ADeviceWhoseClockIsSlowGoesByTheMastersTime()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var game = new PlayedGame(rig, rig.StartBalancer(), clock: new WrongClock(rig.Clock) { Error = TimeSpan.FromHours(-1) });
        game.WaitForLobby();
        // The device is 3600 seconds behind, so equality holds only if the master's time corrects
        // it.
        Assert.Equal(rig.Clock.Utc.ToUnixTimestamp(), game.Get<IUnixDateTime>().UtcNow);
    }

    [Fact]
    public void AReloadKeepsTheSessionAndRetiresTheOldCommands()
    {
        using var rig = new ServerRig();
        var game = PlayedGame.EnterLobby(rig);
        var key = game.Get<ISession>().SessionKey;
        // The old logic is kept beyond the reload to show below that it refuses commands while its
        // successor accepts them.
        game.Get<ISharedLogicsHolder>().GetSharedLogic(ContextType.PlayerState, out var old);
        game.Execute<CmdClientEnterLobby>(new());

        game.Get<ManagerSettings>().IntentReloadApplication.Dispatch(this, GameEventArgs.Empty);
        rig.Until(() => game.Scene is SceneReload);
        Assert.False(game.IsOpen(GUIMap.ViewLobbyScreen));
        game.WaitForLobby();

        Assert.Equal(key, game.Get<ISession>().SessionKey);
        Assert.Equal(ExecutionResult.MiscError, old!.ExecuteCommand<CmdClientEnterLobby>(new SharedArgsMessage()).GetResult());
        Assert.Equal(ExecutionResult.Done, game.Execute<CmdClientEnterLobby>(new()));
        // Neither the commands run by hand nor the second arrival in the lobby may add a report.
        Assert.Single(game.Reported("enter_lobby"));
        RecoveryTests.AssertThatTheMasterCanGiveCoins(rig, game);
    }

    /// <summary>
    /// Runs one step in the client's own container and returns it finished, so that callers can
    /// read its results. A failure is stored in the step instead of being thrown here, which is why
    /// the exception is checked.
    /// </summary>
    static TStep Perform<TStep>(ServerRig rig, PlayedGame game)
        where TStep : BaseTask
    {
        var step = game.Get<Container>().Make<TStep>();
        game.Get<IProcessAggregator>().RunTask(TaskPerformingMode.Sequence, step);
        rig.Until(() => step.EventArgsComplete is not null);
        Assert.Null(step.EventArgsComplete!.Exception);
        return step;
    }
}
