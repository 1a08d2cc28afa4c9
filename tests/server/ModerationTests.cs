/*
 * Runs the moderator commands against a live master server, sent as messages by a logged-in client
 * or typed into the master's console. The constructor starts the master and logs in one account,
 * which gains rights only when Allow lists it with a command in the configuration. The tests then
 * compare the reply text with what really happened, looking at the cached states through States
 * and at the stored text through ManagerDatabase. Delayed effects such as saves, disconnections
 * and migrations need the rig to run for some seconds before they are checked.
 */
using MasterServer;
using static ApplicationSystems.NetMasterNetworkMessageTypes;

namespace Tests.Servers;

[Collection(ServerTestCollection.Name)]
public sealed class ModerationTests : IDisposable
{
    readonly ServerRig _rig = new();
    ScriptedClient _moderator;

    /// <summary>
    /// xUnit builds a new instance for each test, so each gets its own rig. The master must be
    /// started before the login that depends on it.
    /// </summary>
    public ModerationTests()
    {
        _rig.StartMaster();
        _moderator = _rig.LogIn();
    }

    /// <summary>
    /// Looked up at each use, because a test may start a second master, and a kept reference would
    /// still show the first one's cache.
    /// </summary>
    ManagerMasterPlayerStates States => _rig.Get<ManagerMasterPlayerStates>();

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// The rules are passed as a whole with one account and one command, so a second call withdraws
    /// the command allowed by the first.
    /// </summary>
    void Allow(string command) =>
        _rig.Configure(
            "master",
            "ConfigMasterModerators",
            new ConfigModeratorRules { moderators = [new() { accId = _moderator.AccountId, commands = [command] }] }
        );

    /// <summary>
    /// The text of the reply comes back in RequestId, which is why that field is what the tests
    /// compare.
    /// </summary>
    string Ask(string command, SharedArgsMessage args) =>
        _rig.Ask<BatchCommandArgs>(
            _moderator,
            MasterModeratorTools,
            new BatchCommandArgs { CommandName = command, CommandArgs = args }
        ).RequestId;

    [Fact]
    public void OnlyAListedAccountMayUseOnlyItsListedCommands()
    {
        var grant = new SharedArgsAddItem
        {
            playerId = 9,
            itemType = "money_hard",
            count = 5,
        };
        Assert.Equal("<color=red>You not moderator!</color>", Ask("CmdModeratorAddItem", grant));
        // A configuration that cannot be parsed must give nobody rights, so the same refusal is
        // expected as with no list.
        File.WriteAllText(_rig.FoldersOf("master").Beside("config/ConfigMasterModerators"), "{ damaged");
        Assert.Equal("<color=red>You not moderator!</color>", Ask("CmdModeratorAddItem", grant));
        Allow("CmdModeratorAddRating");
        Assert.Equal("<color=red>You not have access to CmdModeratorAddItem</color>", Ask("CmdModeratorAddItem", grant));
        // Account 9 would hold a waiting request if one of the three refused grants had gone
        // through.
        Assert.Empty(States.GetPlayerState(9).requests);

        Allow("CmdModeratorAddItem");
        // Account 9 has not logged in, so the grant is left as a request in its state instead of
        // being run at once.
        Assert.Equal("<color=green>AddItemResult:AddInRequiests</color>", Ask("CmdModeratorAddItem", grant));
        grant.itemType = "money_hrad";
        Assert.StartsWith("There is no item money_hrad", Ask("CmdModeratorAddItem", grant));
        // Single shows that the misspelt item added no second request. The waiting one still names
        // money_hard although the grant object was changed after it was sent.
        Assert.Equal("KeyValue:money_hard:5", Assert.Single(States.GetPlayerState(9).requests).CommandArgs.ToString());
    }

    [Fact]
    public void AModeratorChangesHisRatingAndMatchCountAndResetsHisState()
    {
        var id = _moderator.AccountId;
        Allow("CmdModeratorAddRating");
        Assert.Equal("AsyncTaskRun", Ask("CmdModeratorAddRating", new SharedArgsSimpleInt(300)));
        // A new account starts at 500, so adding 300 gives 800.
        Assert.Contains("New value:800", _rig.Await<MessageSessionString>(_moderator, MasterToClientRestartInitiate).Value);

        Allow("CmdModeratorSetMatchCount");
        Ask("CmdModeratorSetMatchCount", new SharedArgsSimpleInt(12));
        _rig.Until(() => States.GetPlayerState(id).statistic.matchCount == 12);

        Allow("CmdModeratorResetMyState");
        _moderator.Send(MasterModeratorTools, new BatchCommandArgs { CommandName = "CmdModeratorResetMyState" });
        Assert.Contains("Reset player state done!", _rig.Await<MessageSessionString>(_moderator, MasterToClientRestartInitiate).Value);
        var itemCount = States.GetPlayerState(id).inventory.Count;
        // The second master has to load the state from the database, so the zeros below show that
        // the reset was stored and not just made in the first master's cache.
        _rig.StartMaster();
        var state = States.GetPlayerState(id);
        Assert.Equal((0, 0, itemCount), (state.statistic.matchCount, state.presets.Count, state.inventory.Count));
    }

    [Fact]
    public void TheConsoleRunsEachCommandForTheNamedAccountWithoutAList()
    {
        string Type(string line) => _rig.Master.Type<DebugConsoleMasterInitializer>(line);
        var player = _rig.LogIn();
        var id = player.AccountId;
        var diamonds = States.GetPlayerState(id).GetHardCurrency();
        // This player is online, so the command is handed to his client and is still in progress
        // when the console answers. For an absent account the result would be a waiting request.
        Assert.Equal("AddItemResult:ExecuteInProgress", Type($"CmdModeratorAddItem {id} money_hard 5"));
        Assert.Equal("SetMatchCountResult:ExecuteInProgress", Type($"CmdModeratorSetMatchCount {id} 12"));
        _rig.Until(() => States.GetPlayerState(id).statistic.matchCount == 12);
        // The grant was issued before the match count, so once the count is 12 the diamonds can be
        // checked without a wait of their own.
        Assert.Equal(diamonds + 5, States.GetPlayerState(id).GetHardCurrency());
        Assert.Equal("AsyncTaskRun", Type($"CmdModeratorAddRating {id} -20"));
        Assert.Contains("New value:480", _rig.Await<MessageSessionString>(player, MasterToClientRestartInitiate).Value);
        Assert.Equal("Done", Type($"CmdModeratorResetMyState {id}"));
        Assert.Equal(0, States.GetPlayerState(id).statistic.matchCount);
        // Only two accounts have been registered here, so 77 is unknown and must be reported
        // instead of getting a new state.
        foreach (var command in (string[])["CmdModeratorResetMyState", "App.RewardMatchPlayer"])
            Assert.StartsWith("There is no account 77", Type($"{command} 77"));
        Assert.StartsWith("There is no item money_hrad", Type($"CmdModeratorAddItem {id} money_hrad 5"));

        Assert.Equal("CmdModeratorMigrateDataBaseStates runned!", Type("CmdModeratorMigrateDataBaseStates 1 2 60"));
        Assert.Equal("Shootdown planed!", Type("CmdModeratorShootdownMaster"));
        _rig.RunUntil(() => !_moderator.Link.IsConnected, limitSeconds: 5);
    }

    [Fact]
    public void AResetLetsAPlayerInWhoseStoredStateCannotBeRead()
    {
        const string Login = "locked out";
        // Account numbers are given out in sequence, so the next registration gets the moderator's
        // number plus one. The login below confirms it.
        var id = _moderator.AccountId + 1;
        var database = _rig.Get<ManagerDatabase>();
        database.RegisterAccount(Login, UtilsApp.CreateMD5(Login));
        // The JSON breaks off in the middle, so a reset that first had to read the old state would
        // fail.
        database.SavePlayerState(id, "{ cut sho");

        Assert.Equal("Done", _rig.Master.Type<DebugConsoleMasterInitializer>($"CmdModeratorResetMyState {id}"));
        Assert.Equal(id, _rig.LogIn(Login).AccountId);
        // A reset is saved about half a minute later, so 32 seconds are enough for the new state
        // to reach the database.
        _rig.Run(32);
        Assert.Equal(id, SharedJson.Read<ModelPlayerState>(database.GetPlayerState(id).State).playerId);
    }

    [Fact]
    public void AShutdownSavesAndTheIdleProcessOverwritesNothingLater()
    {
        var id = _moderator.AccountId;
        var old = _rig.Master;
        _rig.Execute(_moderator, WireNames.CmdClientChangeNickName, new SharedArgsSimpleString("saved"));
        Allow("CmdModeratorShootdownMaster");
        Assert.Equal("<color=green>Shootdown planed!</color>", Ask("CmdModeratorShootdownMaster", new SharedArgsSimpleString("update")));
        _rig.RunUntil(() => !_moderator.Link.IsConnected, limitSeconds: 5);
        // Longer than the half minute after which a changed state is saved, so a late write by the
        // idle master would have happened by now.
        _rig.Run(35);

        Assert.Contains("saved", _rig.Get<ManagerDatabase>().GetPlayerState(id).State);
        // After this command the process stays up but its cache is empty, so it holds no state
        // that it could write over newer data.
        Assert.Equal((false, 0), (old.HasEnded, States.Count));
    }

    [Fact]
    public void AMigrationRunsAloneOverItsRangeAndSkipsWhatItCannotRead()
    {
        const string Command = "CmdModeratorMigrateDataBaseStates";
        var database = _rig.Get<ManagerDatabase>();
        // Valid JSON, but an array where a state object is needed, so this is the one entry that
        // the migration counts as an error.
        database.SavePlayerState(3, "[]");
        database.SavePlayerState(40, """{ "playerId": 40, "inventory": [], "pressets": [] }""");
        // The leading space is something a serializer would not write. If the migration saved this
        // up-to-date state again, the space would vanish and the exact comparison below would
        // fail.
        var current = " " + database.GetPlayerState(_moderator.AccountId).State;
        var upToDate = current.Replace($"\"playerId\":{_moderator.AccountId}", "\"playerId\":5");
        database.SavePlayerState(5, upToDate);
        Allow(Command);
        Assert.Equal($"<color=green>{Command} runned!</color>", Ask(Command, new SharedArgsMigrate(1, 40, 60)));
        // The rig has not run since the first request, so that migration is still under way and a
        // second one is turned away.
        Assert.Equal($"{Command} is already run", Ask(Command, new SharedArgsMigrate(1, 1, 60)));
        // About 40 accounts at 60 per second take less than one second, so two are ample.
        _rig.Run(2);

        var log = File.ReadAllText(Directory.GetFiles(_rig.FoldersOf("master").Beside("logs"), "Migration*").Single());
        Assert.Contains("Can't load state id:3", log);
        Assert.Contains("Migration done! startId:1 Count:39 perSecond:60", log);
        Assert.Contains("because of the errors in this log: 1", log);
        Assert.Contains("\"version\":1", database.GetPlayerState(40).State);
        Assert.Equal(upToDate, database.GetPlayerState(5).State);
        // Neither the cache nor the database gets a state for an account that does not exist.
        Assert.Equal((1, AuthResult.NotExist), (States.Count, database.GetPlayerState(39).Result));
    }

    [Fact]
    public void AMigrationWaitsWhileTheDatabaseCannotBeWritten()
    {
        const int Last = 20;
        var database = _rig.Get<ManagerDatabase>();
        for (var id = 2; id <= Last; id++)
            database.SavePlayerState(id, $$"""{ "playerId": {{id}}, "inventory": [], "pressets": [] }""");
        var connector = _rig.Get<DatabaseConnector>();
        using (var other = connector.Open(1))
        {
            // BEGIN IMMEDIATE takes SQLite's write lock at once. Other connections can still read,
            // which CountMigrated needs, but they cannot write until the rollback.
            connector.CreateCommand(other, new("BEGIN IMMEDIATE"), 1).ExecuteNonQuery();
            // At 6000 per second the rate would let 20 accounts through almost at once, so only
            // the lock can explain a count of zero after five seconds.
            _rig.Master.Type<DebugConsoleMasterInitializer>($"CmdModeratorMigrateDataBaseStates 1 {Last} 6000");
            _rig.Run(5);
            Assert.Equal(0, CountMigrated());
            connector.CreateCommand(other, new("ROLLBACK"), 1).ExecuteNonQuery();
        }
        _rig.Run(6);
        Assert.Equal(Last - 1, CountMigrated());

        // The second argument of Range is a count, so 19 numbers from 2 give accounts 2 to 20.
        // Account 1 is the moderator's own and is left out.
        int CountMigrated() => Enumerable.Range(2, Last - 1).Count(id => database.GetPlayerState(id).State.Contains("\"version\":1"));
    }
}
