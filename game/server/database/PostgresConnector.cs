using System.Data.Common;
using Npgsql;
using NpgsqlTypes;

namespace MasterServer;

/// <summary>Connects to a PostgreSQL server.</summary>
public sealed class PostgresConnector(ConfigDatabase config, Clock clock) : DatabaseConnector(clock)
{
    const int ClaimPatienceSeconds = 15;

    /// <summary>Any number that all masters share. PostgreSQL keeps advisory locks apart by database.</summary>
    const long MasterLock = 6565;

    readonly NpgsqlDataSource _shortSource = CreateSource(config, ShortTimeoutSeconds);
    readonly NpgsqlDataSource _longSource = CreateSource(config, LongTimeoutSeconds);

    /// <summary>Long enough for PostgreSQL to restart, and shorter than service managers wait for the master's end.</summary>
    public override double FinalSavePatienceSeconds => 90;

    /// <summary>After a time-out the driver waits as long again to cancel the statement.</summary>
    public override bool CanHang => true;

    /// <summary>Far below the 100 connections that a server allows by default.</summary>
    public override int MaxParallelQueries => 16;

    public override string CreateAccountTable =>
        "CREATE TABLE IF NOT EXISTS account (id SERIAL, login CHAR(64) PRIMARY KEY, password CHAR(64));";

    public override string DescribeFailure(Exception failure) =>
        $"The database \"{config.dataBase}\" at {config.dbIp}:{config.dbPort} "
        + (
            failure is PostgresException { SqlState: PostgresErrorCodes.LockNotAvailable }
                ? $"is used by another master. Stop that one, or set another dbName in {nameof(ConfigMaster)}."
                : $"can't be used ({failure.Message.ReplaceLineEndings(" ")}). Start PostgreSQL or correct the db settings in "
                    + $"{nameof(ConfigMaster)}; with an empty dbIp the master uses a file instead."
        );

    public override bool IsOutage(Exception failure) => failure.InnerException is TimeoutException;

    /// <summary>
    /// Claims the database for as long as the connection lasts: two masters would overwrite each other's player states. Another master
    /// that is just ending gets some time.
    /// </summary>
    public override void Verify(DbConnection connection)
    {
        var claim = new SqlStatement(
            $"SET lock_timeout = '{ClaimPatienceSeconds}s'; SELECT pg_advisory_lock({MasterLock}); RESET lock_timeout"
        );
        using var command = CreateCommand(connection, claim, 2 * ClaimPatienceSeconds);
        command.ExecuteNonQuery();
    }

    public override void Dispose()
    {
        _shortSource.Dispose();
        _longSource.Dispose();
    }

    protected override DbConnection Connect(int timeoutSeconds)
    {
        if (timeoutSeconds == ShortTimeoutSeconds)
        {
            // The main connection was lost, and the claim with it. It is taken back if it is free; only a starting master insists on it.
            var main = _shortSource.OpenConnection();
            using var claim = new NpgsqlCommand($"SELECT pg_try_advisory_lock({MasterLock})", main);
            claim.ExecuteNonQuery();
            return main;
        }

        // A pooled connection may date from before a restart of the server, and a rating change can't be sent twice.
        var pooled = _longSource.OpenConnection();
        try
        {
            using var probe = new NpgsqlCommand("SELECT 1", pooled) { CommandTimeout = timeoutSeconds };
            probe.ExecuteNonQuery();
            return pooled;
        }
        catch (NpgsqlException exception)
        {
            pooled.Dispose();
            _longSource.Clear();
            if (IsOutage(exception))
                throw;
            return _longSource.OpenConnection();
        }
    }

    /// <summary>The server infers the type of a text. Sent as "text", it would not fit jsonb and would miss the index of the logins.</summary>
    protected override DbParameter CreateParameter(string name, object value) =>
        value is string ? new NpgsqlParameter(name, NpgsqlDbType.Unknown) { Value = value } : new NpgsqlParameter(name, value);

    static NpgsqlDataSource CreateSource(ConfigDatabase config, int timeoutSeconds) =>
        NpgsqlDataSource.Create(
            new NpgsqlConnectionStringBuilder
            {
                Host = config.dbIp,
                Port = config.dbPort,
                Username = config.dbLogin,
                Password = config.dbPassword,
                Database = config.dataBase,
                Timeout = timeoutSeconds,
                Pooling = timeoutSeconds != ShortTimeoutSeconds,
                // After a time-out the connection is given up at once, without waiting for the server to cancel the statement.
                CancellationTimeout = -1,
                // By default the server would keep the claim of a machine that lost its power for two hours.
                Options = "-c tcp_keepalives_idle=10 -c tcp_keepalives_interval=5 -c tcp_keepalives_count=3",
            }
        );
}
