/*
 * Tests how a master stores accounts, ratings and player states, and how it gets through outages
 * of its database. A rig starts the master on SQLite or PostgreSQL. The tests then call its
 * database managers directly or act as its clients, and cut off, restart or fail over PostgreSQL
 * through PostgresCluster.Shared. Many results are read from the log, where the number of matching
 * lines counts as much as their text. Expected ratings build on 500, which a player has before the
 * first change.
 */
using System.Diagnostics;
using Core.Logging;
using MasterServer;

namespace Tests.Servers;

/// <summary>
/// xUnit runs the tests of one collection one after another.
/// </summary>
[Collection(ServerTestCollection.Name)]
public class DatabaseTests
{
    /// <summary>
    /// A test that takes its data from here runs once for each kind of database and must give the
    /// same results on both.
    /// </summary>
    public static TheoryData<DatabaseKind> Both => [DatabaseKind.Sqlite, DatabaseKind.Postgres];

    [Theory, MemberData(nameof(Both))]
    public void AccountsAreFoundByAnyOfTheirLogins(DatabaseKind kind)
    {
        using var rig = new ServerRig(kind);
        rig.StartMaster();
        var database = rig.Get<ManagerDatabase>();
        // This must be stored as plain text. If it were run as SQL, the table would be gone and
        // the lookups below would fail.
        const string Hostile = "'; DROP TABLE account; --";
        // The order matters, since the ids 1 and 2 are expected below for the first two.
        foreach (var login in (string[])["first", Hostile, "notPc=x"])
            Assert.Equal(AuthResult.Success, database.RegisterAccount(login, "secret").Result);
        var first = database.GetAccount("first");
        var second = database.GetAccount(Hostile).Id;
        Assert.Equal((AuthResult.Success, 1, "secret", 2), (first.Result, first.Id, first.Md5Password, second));
        // Refused are a login that is taken, the same with a space at its end, one of 65
        // characters and one that contains a zero character.
        foreach (var refused in (string[])["first", "first ", new('x', 65), "a\0b"])
            Assert.Equal(AuthResult.DbException, database.RegisterAccount(refused, "other").Result);

        Assert.Equal(AuthResult.Success, database.BindHybridIdToAccount("Pc=b", "bound", first.Id));
        // A combined login finds the account by one of its parts, here "Pc=b", although
        // "Android=a" is bound to nobody.
        Assert.Equal(first.Id, database.GetAccount("Android=a;Pc=b").Id);
        // "notPc=x" is registered as a whole login, but it is not found as a part of a combined
        // one.
        Assert.Equal(AuthResult.NotExist, database.GetAccount("other;notPc=x").Result);
        Assert.Equal(AuthResult.Success, database.GetAccountTypeBinding("Pc=", first.Id));
        // The type is compared with regard to case, so "pc=" does not find what "Pc=" does.
        Assert.Equal(AuthResult.NotExist, database.GetAccountTypeBinding("pc=", first.Id));
        // A tuple is evaluated from left to right, so owner already has the value that the call
        // gave it. The combined login yields no owner here, while "Pc=b" alone does below.
        Assert.Equal((AuthResult.None, 0), (database.CheckHybridTypeId("Android=a;Pc=b", out var owner), owner));

        // Binding a login that is already bound moves it, with its new password, to the other
        // account.
        database.BindHybridIdToAccount("Pc=b", "moved", second);
        Assert.Equal((AuthResult.Success, second), (database.CheckHybridTypeId("Pc=b", out owner), owner));
        Assert.Equal("moved", database.GetAccount("Pc=b").Md5Password);

        // The newest account loses its only login; its id, and with it its state, must not go to the next.
        database.RegisterAccount("Pc=newest", "");
        var newest = database.GetAccount("Pc=newest").Id;
        // Moving the login to the first account is what leaves the newest account without any.
        database.BindHybridIdToAccount("Pc=newest", "", first.Id);
        database.RegisterAccount("next", "");
        Assert.True(database.GetAccount("next").Id > newest);

        // A missing table gives DbException instead of throwing, while new, empty tables give
        // NotExist.
        database.DropDataTables();
        Assert.Equal(AuthResult.DbException, database.GetPlayerState(1).Result);
        database.CreateAccountsTable();
        database.CreateStateTable();
        Assert.Equal((AuthResult.NotExist, AuthResult.NotExist), (database.GetAccount("first").Result, database.GetPlayerState(1).Result));
    }

    [Theory, MemberData(nameof(Both))]
    public void RatingsStayWithinTheirLimits(DatabaseKind kind)
    {
        using var rig = new ServerRig(kind);
        rig.StartMaster();
        var database = rig.Get<ManagerAsyncDatabase>();
        Assert.Equal(500, rig.Query(database.GetRatingTask(1)).pvpRating);
        // The task adds to the rating and returns the result: 500 + 9400 = 9900. Another 300 would
        // make 10,200, so the next call stops at 10,000.
        Assert.Equal(9900, rig.Query(database.SetRatingTask(1, 9400)));
        Assert.Equal(10000, rig.Query(database.SetRatingTask(1, 300)));
        Assert.Equal(200, rig.Query(database.SetRatingTask(2, -400)));
        Assert.Equal(200, rig.Query(database.GetRatingTask(2)).pvpRating);
        Assert.Equal([100, 10000], rig.Query(database.GetNearestTask(0, 5, isBot: false)).Select(row => row.pvpRating));

        // The master has stored one bot for each entry of the balance when it started. They are
        // removed so that only the bots below can be found.
        Assert.Equal(rig.Get<DefinitionBotsBalance>().bots.Count, database.ClearBot());
        Assert.Empty(rig.Query(database.GetNearestTask(1000, 1, isBot: true)));
        // Only three of the four are inserted, because id 1 is the player rated above.
        Assert.Equal(3, database.InsertBot([new(-2, 400), new(-3, 990), new(1, 1000), new(-4, 1300)]));
        // The nearest comes first: 990 is 10 away from 1000 and 1300 is 300 away. The bot with 400
        // is 600 away and falls outside the limit of two.
        Assert.Equal([-3, -4], rig.Query(database.GetNearestTask(1000, 2, isBot: true)).Select(row => row.accId));

        Assert.False(rig.Query(database.GetStatisticTask(1)).isDonator.Value);
        rig.Query(database.SetStatisticTask(1, new() { isDonator = { Value = true } }));
        Assert.True(rig.Query(database.GetStatisticTask(1)).isDonator.Value);
    }

    [Theory, MemberData(nameof(Both))]
    public void MoreQueriesThanTheServerHasConnectionsAllFinishEvenIfTheMasterStops(DatabaseKind kind)
    {
        using var rig = new ServerRig(kind);
        rig.StartMaster();
        // One MoveNext starts a task, and nobody waits for it, so up to 150 changes are under way
        // at once.
        for (var i = 0; i < 150; i++)
            rig.Get<ManagerAsyncDatabase>().SetRatingTask(1, 2).Run().MoveNext();
        // Starts the master anew while changes may still be running. Each must count exactly once:
        // 500 + 150 * 2 = 800.
        rig.StartMaster();
        Assert.Equal(800, rig.Query(rig.Get<ManagerAsyncDatabase>().GetRatingTask(1)).pvpRating);
    }

    [Fact]
    public void AnOutageRefusesLoginsAndJoinsAndLosesNoState()
    {
        using var rig = new ServerRig(DatabaseKind.Postgres);
        rig.StartMaster();
        var player = rig.LogIn();
        var states = rig.Get<ManagerMasterPlayerStates>();
        // This state belongs to nobody who is connected, so the master may drop it from memory
        // once it is saved.
        states.GetPlayerState(77).nickName.Value = "offline";

        PostgresCluster.Shared.SetReachable(rig.Config, false);
        // Commands change the state in memory, so they succeed while nothing can be saved.
        for (var i = 0; i < 10; i++)
            Assert.Equal(
                ExecutionResult.Done,
                rig.Execute(player, WireNames.CmdClientChangeNickName, new SharedArgsSimpleString("online"))
            );
        // A player who is already online plays on, but a new login needs the database and is
        // refused, as is joining the queue.
        var late = rig.Connect();
        late.LogIn(player.Login);
        Assert.Equal(AuthResult.DbException, rig.Await<MessageAuthentication>(late, NetMasterNetworkMessageTypes.AuthLoginMsg).result);
        player.JoinQueue();
        var refusal = rig.Await<MessageLadder>(player, NetMasterNetworkMessageTypes.LadderJoinRequest);
        Assert.Equal(TypeLadderResult.Fail, refusal.result);
        Assert.StartsWith("Matchmaking is not available", refusal.error);
        // Makes the state look long unused and therefore due to be saved and dropped.
        states.GetModelPlayerState(77).LastUseTime = -1000;
        // The match ends during the outage, so its rating change has to be kept until the database
        // returns: 500 + 25 = 525.
        rig.AddScriptedGameServer()
            .Send(
                NetMasterNetworkMessageTypes.PeerMatchEnd,
                new MessagePeerMatchEnd
                {
                    Ratings =
                    {
                        new() { PlayerId = 5, PvpRatingDelta = 25 },
                    },
                }
            );
        rig.Run(8);
        // Both states are still in memory, as dropping the unused one now would lose the new name.
        Assert.Equal(2, states.Count);
        // Many operations have failed by now, but the operator gets a single line.
        Assert.Single(rig.ReadLog().Split('\n'), line => line.Contains(rig.Config.dbName) && line.Contains("Start PostgreSQL"));

        PostgresCluster.Shared.SetReachable(rig.Config, true);
        // The count falls to one when the unused state has been saved and dropped. The extra
        // second afterwards leaves time for the online player's state and the rating.
        rig.RunUntil(() => states.Count == 1, limitSeconds: 10);
        rig.Run(1);
        var database = rig.Get<ManagerDatabase>();
        Assert.Contains("offline", database.GetPlayerState(77).State);
        Assert.Contains("online", database.GetPlayerState(player.AccountId).State);
        Assert.Equal(525, rig.Query(rig.Get<ManagerAsyncDatabase>().GetRatingTask(5)).pvpRating);
        Assert.Single(rig.ReadLog().Split('\n'), line => line.Contains("The database can be used again."));
        Assert.True(player.Link.IsConnected);
    }

    /// <summary>A stored function fails as the server does on a full disk, where one state still fits in.</summary>
    [Theory]
    [InlineData(false, "is read-only (25006: cannot execute INSERT in a read-only transaction). If this server is a standby, promote it")]
    [InlineData(true, "has run out of resources (53100: No space left on device). Free disk space")]
    public void ADatabaseThatAnswersButRefusesToWriteIsAnOutage(bool isDiskFull, string complaint)
    {
        // The only id that the trigger below lets through, like a small state that still fits on a
        // full disk.
        const int Fitting = 77;
        using var rig = new ServerRig(DatabaseKind.Postgres);
        rig.StartMaster();
        var player = rig.LogIn();
        var rating = rig.Get<ManagerAsyncDatabase>();
        rig.Query(rating.GetRatingTask(player.AccountId));
        var fitting = rig.Get<ManagerMasterPlayerStates>().GetModelPlayerState(Fitting);
        // Comes after the login and the loading of the states, which must not fail here.
        SetWritable(false);

        for (var i = 0; i < 10; i++)
            rig.Execute(player, WireNames.CmdClientChangeNickName, new SharedArgsSimpleString("kept"));
        // The change is only started here. The same task is continued at the end, which shows that
        // it outlasts the outage instead of failing.
        var change = rating.SetRatingTask(player.AccountId, 25).Run();
        change.MoveNext();
        var database = rig.Get<ManagerDatabase>();
        fitting.PlayerState.nickName.Value = "fits in";
        // An old time of last use makes this state due for saving while writing is refused.
        fitting.LastUseTime = -1000;
        rig.Run(12);
        rig.RunUntil(() => database.IsAvailable);
        // Reading works in both cases. On the full disk this one state was saved, since the
        // trigger lets it pass; on the read-only server it was not.
        Assert.Equal(isDiskFull, database.GetPlayerState(Fitting).State.Contains("fits in"));
        Assert.Single(rig.ReadLog().Split('\n'), line => line.Contains(complaint));
        // Ten changes of the name must not lead to a line each; the failed save is reported five
        // times at most.
        Assert.InRange(rig.ReadLog().Split('\n').Count(line => line.Contains($"can't save player state id:{player.AccountId}")), 1, 5);

        SetWritable(true);
        rig.RunUntil(() => database.GetPlayerState(player.AccountId).State.Contains("kept"), limitSeconds: 10);
        // Steps the task from above until it has ended, and only then is the rating read: 500 + 25
        // = 525.
        rig.Until(() => !change.MoveNext());
        Assert.Equal(525, rig.Query(rating.GetRatingTask(player.AccountId)).pvpRating);

        void SetWritable(bool isWritable)
        {
            if (!isDiskFull)
            {
                PostgresCluster.Shared.FailOver(rig.Config, toStandby: !isWritable);
                return;
            }
            // Both tables get the trigger, so that states and ratings fail alike. The operator ->>
            // returns the id as text, which is why it is compared with a quoted number.
            foreach (var table in (string[])["playerstate", "raiting"])
                Execute(
                    isWritable
                        ? $"DROP TRIGGER full_disk ON {table}"
                        : "CREATE OR REPLACE FUNCTION refuse() RETURNS trigger LANGUAGE plpgsql AS "
                            + $"$$ BEGIN IF to_jsonb(NEW) ->> 'id' = '{Fitting}' THEN RETURN NEW; END IF;"
                            + "RAISE 'No space left on device' USING ERRCODE = 'disk_full'; END $$;"
                            + $"CREATE TRIGGER full_disk BEFORE INSERT OR UPDATE ON {table} FOR EACH ROW EXECUTE FUNCTION refuse()"
                );
        }

        void Execute(string text)
        {
            // Opens a connection of its own, so the statement does not depend on whether the
            // master regards the database as available.
            var connector = rig.Get<DatabaseConnector>();
            using var connection = connector.Open(15);
            using var command = connector.CreateCommand(connection, new(text), 15);
            command.ExecuteNonQuery();
        }
    }

    [Fact]
    public void AnOperatorIsToldWhenTheCauseOfAnOutageHasChanged()
    {
        using var rig = new ServerRig(DatabaseKind.Postgres);
        rig.StartMaster();
        PostgresCluster.Shared.SetReachable(rig.Config, false);
        ExpectReports(1, 0);
        // The database stays unusable, but for another reason: it answers now and refuses to
        // write.
        PostgresCluster.Shared.FailOver(rig.Config, toStandby: true);
        ExpectReports(1, 1);

        // The numbers are totals for the whole log, so the second call still counts the line of
        // the first cause.
        void ExpectReports(int unreachable, int readOnly)
        {
            for (var attempt = 0; attempt < 3; attempt++)
            {
                Assert.Equal(AuthResult.DbException, rig.Get<ManagerDatabase>().SavePlayerState(1, "{}"));
                // More than a minute passes between the attempts, and still the same cause is not
                // reported again.
                rig.Clock.Advance(61);
            }
            var log = rig.ReadLog().Split('\n');
            Assert.Equal(
                (unreachable, readOnly),
                (log.Count(line => line.Contains("Start PostgreSQL")), log.Count(line => line.Contains("is read-only")))
            );
        }
    }

    [Fact]
    public void TheLoopWaitsBrieflyForAConnectionInEveryOutageAndTheOperatorIsToldOfOneAMinute()
    {
        using var rig = new ServerRig(DatabaseKind.Postgres);
        rig.StartMaster();
        var database = rig.Get<ManagerDatabase>();
        for (var outage = 0; outage < 2; outage++)
        {
            PostgresCluster.Shared.SetReachable(rig.Config, false);
            // This failed save is what makes the master notice the outage, so it has to come
            // before the limit is read.
            Assert.False(IsSaved());
            Assert.Equal(0.2, database.OpeningLimit.TotalSeconds);
            PostgresCluster.Shared.SetReachable(rig.Config, true);
            // Saves again and again until one succeeds, after which the usual limit must apply
            // again.
            rig.RunUntil(IsSaved, limitSeconds: 25);
            Assert.Equal(DatabaseConnector.ShortTimeoutSeconds, database.OpeningLimit.TotalSeconds);
        }
        // There were two outages in quick succession, but each message is logged only once.
        foreach (var message in (string[])["Start PostgreSQL", "The database can be used again."])
            Assert.Single(rig.ReadLog().Split('\n'), line => line.Contains(message));

        bool IsSaved() => database.SavePlayerState(1, "{}") == AuthResult.Success;
    }

    [Fact]
    public void AStateThatDoesNotFitKeepsNoOtherFromBeingSaved()
    {
        using var rig = new ServerRig(DatabaseKind.Postgres);
        rig.StartMaster();
        var database = rig.Get<ManagerDatabase>();
        // The first text is not JSON. The second is valid JSON, but PostgreSQL cannot store its
        // zero character as jsonb. Both are the fault of the data, so the database must still
        // count as available.
        foreach (var misfit in (string[])["no json", "\"\\u0000\""])
            Assert.Equal((AuthResult.DbException, true), (database.SavePlayerState(1, misfit), database.IsAvailable));
        Assert.Equal(AuthResult.Success, database.SavePlayerState(2, "{}"));
    }

    [Fact]
    public void ARestartOfTheDatabaseBetweenTwoQueriesCostsNeither()
    {
        using var rig = new ServerRig(DatabaseKind.Postgres);
        rig.StartMaster();
        // Makes the master use a connection, which the restart then breaks. The next query has to
        // cope with that unnoticed.
        rig.Query(rig.Get<ManagerAsyncDatabase>().GetRatingTask(1));
        PostgresCluster.Shared.SetReachable(rig.Config, false);
        PostgresCluster.Shared.SetReachable(rig.Config, true);
        // 500 + 10 = 510 also shows that the change was not applied twice.
        Assert.Equal(510, rig.Query(rig.Get<ManagerAsyncDatabase>().SetRatingTask(1, 10)));
        Assert.Equal(AuthResult.NotExist, rig.Get<ManagerDatabase>().GetAccount("nobody").Result);
    }

    [Fact]
    public void AMasterWithoutPlayersTakesItsDatabaseBackAfterARestart()
    {
        using var rig = new ServerRig(DatabaseKind.Postgres);
        rig.StartMaster();
        PostgresCluster.Shared.SetReachable(rig.Config, false);
        PostgresCluster.Shared.SetReachable(rig.Config, true);
        // No player causes a query here, so the master has to connect again by itself.
        rig.RunUntil(() => PostgresCluster.Shared.FindMainProcess(rig.Config) is not null, limitSeconds: 20);
    }

    [Fact]
    public void AStatementThatWasGivenUpNeverReplacesANewerState()
    {
        const string Old = "\"old\"";
        const string New = "\"new\"";
        using var rig = new ServerRig(DatabaseKind.Postgres);
        rig.StartMaster();
        var database = rig.Get<ManagerDatabase>();
        // Found before the process is stopped, because both signals must reach this one and the
        // wait below compares against it.
        var server = PostgresCluster.Shared.FindMainProcess(rig.Config);
        // The stopped process takes in the statement but cannot run it, so the save is given up
        // while the old state may still be waiting to be written.
        Signal("STOP");
        Assert.Equal((AuthResult.DbException, false), (database.SavePlayerState(1, Old), database.IsAvailable));
        // Lets enough time pass for the master to try again instead of refusing at once.
        rig.Clock.Advance(4);
        // Whether this save succeeds is left open; the test holds in both cases.
        var isSaved = IsSaved();
        Signal("CONT");
        // Once the old process is gone, it can no longer write the old state.
        rig.Until(() => PostgresCluster.Shared.FindMainProcess(rig.Config) != server);

        // The new state must not be saved a second time if it was saved above, since that would
        // hide an overwrite by the old one.
        rig.RunUntil(() => isSaved || IsSaved());

        Assert.Equal(New, database.GetPlayerState(1).State);
        // The wait above also ends when there is no main process at all, so this checks that the
        // master has one again.
        Assert.NotNull(PostgresCluster.Shared.FindMainProcess(rig.Config));

        bool IsSaved() => database.SavePlayerState(1, New) == AuthResult.Success;

        // The process id goes to a shell command, so this needs a system with /bin/sh and kill.
        void Signal(string name)
        {
            using var kill = Process.Start("/bin/sh", ["-c", $"kill -{name} {server}"]);
            kill.WaitForExit();
        }
    }

    /// <summary>
    /// The first case holds the write lock of the file in an open transaction. The second sets the
    /// last used row number to the highest possible, so that no further account can be inserted.
    /// </summary>
    [Theory]
    [InlineData("BEGIN IMMEDIATE", "ROLLBACK")]
    // SQLite reports a full disk in the same way as a table that has used up its last row number.
    [InlineData("INSERT INTO sqlite_sequence (name, seq) VALUES ('account', 9223372036854775807)", "DELETE FROM sqlite_sequence")]
    public void AFileThatAnotherProgramHoldsOrThatCannotGrowIsLeftAloneForAFewSeconds(string begin, string end)
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        var database = rig.Get<ManagerDatabase>();
        var connector = rig.Get<DatabaseConnector>();
        // The same connection must run both statements, because a rollback works only on the
        // transaction of its own connection.
        using (var other = connector.Open(1))
        {
            connector.CreateCommand(other, new(begin), 1).ExecuteNonQuery();
            // The cause is removed right after this failure, yet the master leaves the file alone
            // until the pause is over.
            Assert.Equal((AuthResult.DbException, false), (database.RegisterAccount("first", "").Result, database.IsAvailable));
            connector.CreateCommand(other, new(end), 1).ExecuteNonQuery();
        }
        // Nobody waits for a rating change, but a player who joins the queue waits for his rating.
        var background = rig.Get<ManagerAsyncDatabase>();
        Assert.Equal(510, rig.Query(background.SetRatingTask(1, 10)));
        var ofQueue = background.GetRatingTask(1);
        // With this set, the task ends with an exception during the pause, while the rating change
        // above went through without an error.
        ofQueue.FailsInOutage = true;
        // The cause may be wrapped in other exceptions, so the innermost one is checked.
        Assert.IsType<IOException>(Assert.ThrowsAny<Exception>(() => rig.Query(ofQueue)).GetBaseException());
        // After this pause the registration that failed before succeeds.
        rig.Run(3.1);
        Assert.Equal(AuthResult.Success, database.RegisterAccount("first", "").Result);
    }

    [Fact]
    public void AFinalSaveWaitsForPostgresAndFailsIfThatDoesNotComeBack()
    {
        using var rig = new ServerRig(DatabaseKind.Postgres);
        rig.StartMaster();
        var player = rig.LogIn();
        rig.Get<ManagerMasterPlayerStates>().GetPlayerState(player.AccountId).nickName.Value = "saved late";
        PostgresCluster.Shared.SetReachable(rig.Config, false);
        // The database returns only when the logger of the database has given a warning, which
        // proves that the final save met the outage and waited.
        using (new OwnLog(BringBackOnceReported))
            rig.Master.End();
        Assert.Null(rig.Master.Failure);

        rig.StartMaster();
        // The new master has to read the name from the database, so it was really saved.
        Assert.Equal("saved late", rig.Get<ManagerMasterPlayerStates>().GetPlayerState(player.AccountId).nickName.Value);
        PostgresCluster.Shared.SetReachable(rig.Config, false);
        // This time nothing brings PostgreSQL back, so the master ends with a failure that names
        // the account it could not save.
        rig.Master.End();
        Assert.Contains($"could not be saved: {player.AccountId}", rig.Master.Failure!.Message);
        // The failure was expected, so its errors are taken out of the rig.
        rig.Errors.Clear();

        bool BringBackOnceReported(string tag, LogLevel level)
        {
            if (tag == nameof(LoggerDatabase) && level == LogLevel.Warning)
                PostgresCluster.Shared.SetReachable(rig.Config, true);
            return false;
        }
    }

    /// <summary>
    /// Zero damages the beginning of the file, while 4096 leaves the first 4,096 bytes whole and
    /// damages what follows.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(4096)]
    public void ADamagedFileEndsTheMasterWithOneLineAndStaysAsItIs(int damageFrom)
    {
        using var rig = new ServerRig();
        rig.StartMaster();
        rig.LogIn();
        // The master must have ended before its file is read and overwritten.
        rig.Master.End();
        var file = Path.Combine(rig.FoldersOf("master").Data, SqliteConnector.FileName);
        // On Unix only the owner may read and write the database and the configuration. Windows
        // has no such file modes, and asking for them there would throw.
        if (!OperatingSystem.IsWindows())
            foreach (var secret in (string[])[file, rig.FoldersOf("master").Beside("config/ConfigMaster")])
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(secret));
        var bytes = File.ReadAllBytes(file);
        bytes.AsSpan(damageFrom, 2000).Fill(0x55);
        File.WriteAllBytes(file, bytes);

        rig.StartMaster().End();

        // The whole output is compared, so a stack trace or a second message would fail the test.
        Assert.Equal(
            $"[Error] The database file {file} is damaged. Restore it from a backup, or move it away to start with no accounts.",
            rig.Console.ToString().Trim()
        );
        // The damaged bytes must still be there, as an operator may want to rescue something from
        // them.
        Assert.Equal(bytes, File.ReadAllBytes(file));
    }
}
