/*
 * Tests that only one master at a time can use a PostgreSQL database. ManagerDatabase.Initialize
 * takes the claim or throws, and disposing the manager gives it up. Both tests create a database
 * and open it through several connectors, each standing for a master of its own. Restarts in
 * between break the claim without ending its owner.
 */
using Core.ErrorHandling;
using Core.Logging;
using MasterServer;

namespace Tests.Servers;

/// <summary>Starts no server, so it can run beside other tests while the second master waits.</summary>
public class DatabaseClaimTests
{
    [Fact]
    public void ASecondMasterIsRefusedUntilTheFirstHasEnded()
    {
        var config = new ConfigMaster();
        PostgresCluster.Shared.CreateDatabase(config);
        // The block ends the first master before the third one starts; without it the claim would
        // last until the end of the method.
        using (var connector = Connect(config))
        using (var first = new ManagerDatabase(connector))
        {
            first.Initialize();
            // PostgreSQL restarts, and the first master takes its claim back with its connection.
            PostgresCluster.Shared.SetReachable(config, false);
            PostgresCluster.Shared.SetReachable(config, true);
            Assert.Equal(AuthResult.NotExist, first.GetAccount("nobody").Result);

            using var other = Connect(config);
            using var second = new ManagerDatabase(other);
            Assert.Contains("is used by another master.", Assert.Throws<SetupException>(second.Initialize).Message);
        }

        using var next = Connect(config);
        using var third = new ManagerDatabase(next);
        // Succeeds only if the claim is free again, as Initialize would throw otherwise.
        third.Initialize();
    }

    [Fact]
    public void AMasterWhoseDatabaseAnotherHasTakenDuringAnOutageSaysSoUntilItCanTakeItBack()
    {
        var config = new ConfigMaster();
        PostgresCluster.Shared.CreateDatabase(config);
        // Only the first master gets this clock; the second runs on the time of the machine.
        var clock = new ManualClock();
        using var connector = Connect(config, clock);
        using var first = new ManagerDatabase(connector);
        first.Initialize();
        PostgresCluster.Shared.SetReachable(config, false);
        PostgresCluster.Shared.SetReachable(config, true);
        using var other = Connect(config);
        using var second = new ManagerDatabase(other);
        // The restart has ended the first master's connection, and it has made no query since, so
        // the claim is free to take.
        second.Initialize();
        var log = new MemoryLogHandler();
        LogManager.Instance.RegisterLogHandler(log);

        // The queries come after 0, 1 and 11 seconds in all. Each one succeeds, but together they
        // log only two warnings.
        foreach (var seconds in (int[])[0, 1, 10])
        {
            clock.Advance(seconds);
            Assert.Equal(AuthResult.NotExist, first.GetAccount("nobody").Result);
        }
        LogManager.Instance.UnregisterLogHandler(log);
        var warning = $"Another master uses the database \"{config.dbName}\"";
        Assert.Equal(2, log.LogRecords.Count(record => record.Message.StartsWith(warning)));

        // The using declaration disposes this manager again at the end, so Dispose must bear a
        // second call.
        second.Dispose();
        // PostgreSQL ends the connection a moment after its client.
        Assert.True(SpinWait.SpinUntil(() => PostgresCluster.Shared.FindMainProcess(config) is null, TimeSpan.FromSeconds(30)));
        clock.Advance(10);
        Assert.Equal(AuthResult.NotExist, first.GetAccount("nobody").Result);
        // The wait above saw the database without a main process and the second master is gone, so
        // this one belongs to the first.
        Assert.NotNull(PostgresCluster.Shared.FindMainProcess(config));
    }

    /// <summary>
    /// Each call creates a connector of its own, so two masters in a test share nothing but the
    /// database.
    /// </summary>
    static DatabaseConnector Connect(ConfigMaster config, Clock? clock = null) =>
        DatabaseConnector.For(new ModelMasterServer(config).ConfigDatabase, new Folders(".", "."), clock ?? new MachineClock());
}
