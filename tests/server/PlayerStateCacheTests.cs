/*
 * Checks when the master's cache of player states writes to the database, when it drops a state,
 * and what happens to a state on loading. Each test builds its own rig, changes states by client
 * commands, server requests or direct edits, runs the rig for a chosen time and compares the cache
 * with the stored text. The chosen times lie just before and just after a limit, so changing a
 * limit in the server means changing them too. Starting the master a second time is the means of
 * forcing states to be saved and loaded again.
 */
using MasterServer;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Tests.Servers;

[Collection(ServerTestCollection.Name)]
public class PlayerStateCacheTests
{
    /// <summary>
    /// Reads past the cache, so it shows what has really been saved and does not load the state
    /// into the cache or keep it there.
    /// </summary>
    static ModelPlayerState ReadStored(ServerRig rig, int id) =>
        SharedJson.Read<ModelPlayerState>(rig.Get<ManagerDatabase>().GetPlayerState(id).State);

    static void Rename(ServerRig rig, ScriptedClient player, string name) =>
        Assert.Equal(ExecutionResult.Done, rig.Execute(player, WireNames.CmdClientChangeNickName, new SharedArgsSimpleString(name)));

    [Fact]
    public void AStateIsSavedAfterTenCommandsAndWhenIdleAndStaysCachedWhileItHasASession()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var states = rig.Get<ManagerMasterPlayerStates>();
        var player = rig.LogIn();
        for (var command = 1; command <= 11; command++)
        {
            Rename(rig, player, $"name {command}");
            // A failed command must not count towards the ten. If it did, the first save would
            // come after the fifth rename and not the tenth.
            Assert.Equal(
                ExecutionResult.MiscError,
                rig.Execute(player, WireNames.CmdClientShopExchange, new SharedArgsSimpleString("no item"))
            );
            rig.Run(1.2);
            // Eleven rounds of 1.2 seconds take about 13 seconds, too short for the half-minute
            // save, so only the tenth command can have caused the write. The eleventh name stays
            // in the cache.
            Assert.Equal(command < 10 ? "no name." : "name 10", ReadStored(rig, player.AccountId).nickName.Value);
        }
        // This state belongs to an account without a session and is changed directly, not by a
        // command, so just the save on removal can store it.
        states.GetPlayerState(77).nickName.Value = "offline";

        // The two steps of 297 and 5 seconds lie on either side of 300 seconds without use. After
        // the second, account 77 has been saved and dropped, while the logged-in player's state is
        // saved but kept.
        rig.Run(297);
        Assert.Equal(2, states.Count);
        rig.Run(5);
        Assert.Equal(
            ("name 11", "offline", 1),
            (ReadStored(rig, player.AccountId).nickName.Value, ReadStored(rig, 77).nickName.Value, states.Count)
        );

        // A JSON reader that turns date-like strings into dates would give this nickname back in
        // another form.
        const string LooksLikeADate = "2020-01-02T03:04:05+06:00";
        Rename(rig, player, LooksLikeADate);
        // One rename is too few for a save by count and no time has passed, so the name survives
        // only if the first master saves when it is replaced.
        rig.StartMaster();
        Assert.Equal(LooksLikeADate, rig.Get<ManagerMasterPlayerStates>().GetPlayerState(player.AccountId).nickName.Value);
    }

    [Fact]
    public void ACommandAndARewardAreSavedHalfAMinuteLaterEvenIfNobodyTakesTheReward()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var active = rig.LogIn();
        var silent = rig.LogIn();
        // Without the echo the client does not confirm the reward, so it must stay among the
        // stored requests.
        silent.EchoesRequests = false;
        const int Absent = 77;
        rig.Get<ManagerMasterPlayerStates>().GetPlayerState(Absent);
        // Separates the loading of the states from their change. At the first check 34 seconds
        // have passed since loading but 29 since the change, so the delay is seen to run from the
        // change.
        rig.Run(5);
        Rename(rig, active, "renamed");
        foreach (var id in (int[])[silent.AccountId, Absent])
            rig.Get<IPlayerRequestExecute>()
                .RequestExecuteSharedCommand(id, WireNames.CmdClientMatchReward, new SharedPlayerRewardArgs { PlayerId = id });

        rig.Run(29);
        Assert.Equal((false, 0, 0), ReadAll());
        rig.Run(3);
        Assert.Equal((true, 1, 1), ReadAll());

        (bool, int, int) ReadAll() =>
            (
                ReadStored(rig, active.AccountId).nickName.Value == "renamed",
                ReadStored(rig, silent.AccountId).requests.Count,
                ReadStored(rig, Absent).requests.Count
            );
    }

    [Fact]
    public void AModeratorsResetIsSavedHalfAMinuteLater()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var id = rig.LogIn().AccountId;
        Assert.Equal("Done", rig.Master.Type<DebugConsoleMasterInitializer>($"CmdModeratorResetMyState {id}"));
        rig.Run(32);
        Assert.Empty(ReadStored(rig, id).presets);
    }

    [Fact]
    public void ALevelThatHasLeftTheGameBecomesTheHighestThatIsLeft()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        (string Id, int Level)[] items = [("Def_Weapon_Separator", 11), ("Def_Weapon_Hawk", 9), ("defSkin1", 3)];
        foreach (var (item, level) in items)
            rig.Get<ManagerMasterPlayerStates>().GetPlayerState(7).FindItem(item)!.level.Value = level;

        // Levels are adjusted on loading, so the states must pass through the database. Level 11
        // becomes 10, the highest that still exists, while 9 and 3 stay as they are.
        rig.StartMaster();
        var loaded = rig.Get<ManagerMasterPlayerStates>().GetPlayerState(7);
        Assert.Equal([10, 9, 3], items.Select(item => loaded.FindItem(item.Id)!.level.Value));
    }

    [Fact]
    public void AFloodOfCommandsIsSavedOnceInTenSeconds()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var player = rig.LogIn();
        for (var command = 1; command <= 20; command++)
        {
            Rename(rig, player, $"name {command}");
            if (command % 10 == 0)
                rig.Run(1.2);
        }

        // The twentieth command came 1.2 seconds after the save of the tenth, so its save is held
        // back. Ten more seconds release it, still well before the half-minute save.
        Assert.Equal("name 10", ReadStored(rig, player.AccountId).nickName.Value);
        rig.Run(10);
        Assert.Equal("name 20", ReadStored(rig, player.AccountId).nickName.Value);
    }

    [Theory]
    [InlineData(DatabaseKind.Sqlite, false)]
    [InlineData(DatabaseKind.Postgres, true)]
    public void RequestsSurviveAShutdownInTheirOrderAndRunOnce(DatabaseKind kind, bool byConsole)
    {
        using var rig = new ServerRig(kind);
        rig.StartMaster();
        // Resolves the service at each call, because the test replaces the master between its two
        // requests.
        SlExecutionResult Request(int id, string command, SharedArgsMessage args) =>
            rig.Get<IPlayerRequestExecute>().RequestExecuteSharedCommand(id, command, args);
        var player = rig.LogIn();
        var id = player.AccountId;
        var coins = ReadStored(rig, id).GetSoftCurrency();
        // Leaves the first request unconfirmed, so it must be carried over the shutdown.
        player.EchoesRequests = false;
        Request(id, WireNames.CmdClientSetMatchCount, new SharedArgsSimpleInt(40));
        // Covers both ways to stop: the console command that ends the process, and a replacement
        // by the next StartMaster.
        if (byConsole)
        {
            rig.Master.Type<DebugConsoleMasterInitializer>("ShootdownMaster");
            rig.RunUntil(() => rig.Master.HasEnded, limitSeconds: 3);
        }

        rig.StartMaster();
        var reward = new SharedPlayerRewardArgs { PlayerId = id, RewardItems = { ["money_soft"] = 7 } };
        // The player has not logged in to the new master, so the reward is put behind the request
        // that was saved earlier.
        Assert.Equal(ExecutionResult.AddInRequests, Request(id, WireNames.CmdClientMatchReward, reward).GetResult());

        for (var start = 0; start < 2; start++)
        {
            rig.StartMaster();
            // The login returns a new client on which echoing was not switched off, so this one
            // confirms what it receives.
            player = rig.LogIn(player.Login);
            rig.Execute(player, WireNames.CmdClientEnterLobby, new());
            rig.Run(2);
            // The first start delivers both requests. The second delivers none, as they were
            // confirmed and removed.
            Assert.Equal(start == 0 ? 2 : 0, player.Count(ExecuteCommand));
            var state = rig.Get<ManagerMasterPlayerStates>().GetPlayerState(id);
            // Setting the count to 40 and then adding the rewarded match gives 41, while the
            // reverse order would give 40. Equal values on the second start show that nothing ran
            // twice.
            Assert.Equal((41, coins + 7), (state.statistic.matchCount, state.GetSoftCurrency()));
        }
    }

    [Fact]
    public void AnOldStateGetsItsConsumablesOnce()
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        rig.Get<ManagerDatabase>()
            .SavePlayerState(
                5,
                """
                {
                  "playerId": 5, "inventory": [],
                  "pressets": [{ "slots": [{}, {}, {}] }, { "slots": [{}, {}, {}, {}] }, { "slots": [{}, {}, {}, {}, {}] }]
                }
                """
            );
        // The first pass upgrades the old text and the second reads what was saved, so a repeated
        // upgrade would show as extra slots or as more than 15 consumables.
        for (var start = 0; start < 2; start++)
        {
            var state = rig.Get<ManagerMasterPlayerStates>().GetPlayerState(5);
            Assert.Equal(1, state.version);
            // Presets with 3 and 4 slots gain two each and become 5 and 6, while the one that
            // already has 5 is left alone.
            Assert.Equal([5, 6, 5], state.presets.Select(preset => preset.slots.Count));
            Assert.Equal(
                ["3 ConsumableWeapon Def_Weapon_Grenade_Common", "4 ConsumableSupport Def_Weapon_Heal_1"],
                state.presets[0].slots.Skip(3).Select(slot => $"{slot.id} {slot.type} {slot.content.Value}")
            );
            Assert.Equal([15, 15], state.inventory.Select(item => item.count.Value));
            rig.StartMaster();
        }
    }

    [Fact]
    public void ShopOffersAreRefreshedAtLoginAndEveryTenSecondsButNotWhileARefreshIsUnderWay()
    {
        using var rig = new ServerRig();
        var shop = new CountingShop();
        rig.StartMaster(world => new MasterWithShop(world, shop));
        // The first account registered gets number 1, the one for which CountingShop throws.
        var failing = rig.LogIn().AccountId;
        var player = rig.LogIn();
        Assert.Equal([failing, player.AccountId], shop.Asked);

        // The end of a game server's session with the same number must not free the player for a second refresh.
        rig.Get<ManagerMasterSessions>().RemoveSession(rig.AddScriptedGameServer(pid: player.AccountId).SessionKey);
        // The exception ended the first account's refresh, so it is asked for again. The other
        // player's result is still in progress, so he is passed over.
        rig.Run(11);
        Assert.Equal([failing, player.AccountId, failing], shop.Asked);
        // Completes the pending refresh, which lets the next round include the player again.
        shop.Result.SetResult(ExecutionResult.Done);
        rig.Run(10);
        Assert.Equal([failing, player.AccountId, failing, failing, player.AccountId], shop.Asked);
    }

    sealed class CountingShop : IManagerMasterShopCalculator
    {
        public List<int> Asked { get; } = [];
        /// <summary>
        /// One result shared by the calls that do not throw. It stays in progress until the test
        /// sets it, which is how a refresh is kept under way.
        /// </summary>
        public SlExecutionResult Result { get; } = new(ExecutionResult.ExecuteInProgress);

        public bool ActualizeShopItems(int playerId, out SlExecutionResult executionResult)
        {
            // Recorded before the throw, so that failed attempts are counted too.
            Asked.Add(playerId);
            executionResult = playerId == 1 ? throw new InvalidOperationException("A bad offer.") : Result;
            return true;
        }
    }

    sealed class MasterWithShop(World world, IManagerMasterShopCalculator shop) : ManagerApplicationMaster(world)
    {
        protected override void BindShopCalculator() => Container.Given(shop);
    }
}
