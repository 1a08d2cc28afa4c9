using System.Data.Common;
using System.Diagnostics;
using Npgsql;
using NpgsqlTypes;

namespace MasterServer;

/// <summary>Connects to a PostgreSQL server.</summary>
public sealed class PostgresConnector(ConfigDatabase config, Clock clock) : DatabaseConnector(clock)
{
    const int ClaimPatienceSeconds = 15;

    /// <summary>
    /// Any number that all masters share. PostgreSQL keeps advisory locks apart by database. By this lock, docs/OPERATING.md tells whether a
    /// master runs.
    /// </summary>
    const long MasterLock = 6565;

    const double SecondsBetweenClaims = 10;

    /// <summary>The error codes of a full disk, too little memory and too many connections begin with this.</summary>
    const string InsufficientResources = "53";

    /// <summary>Under its own name, a master finds its earlier main connections.</summary>
    readonly NpgsqlDataSource _mainSource = CreateSource(config, $"crossfray-master-{Guid.NewGuid():N}", isPooled: false);
    readonly NpgsqlDataSource _querySource = CreateSource(config, "crossfray-queries", isPooled: true);

    /// <summary>When to try to take a lost claim back.</summary>
    double _nextClaim = double.PositiveInfinity;

    /// <summary>Long enough for PostgreSQL to restart, and shorter than service managers wait for the master's end.</summary>
    public override double FinalSavePatienceSeconds => 90;

    /// <summary>After a time-out the driver waits for another connection, over which it cancels the statement.</summary>
    public override bool CanHang => true;

    /// <summary>Far below the 100 connections that a server allows by default.</summary>
    public override int MaxParallelQueries => 16;

    public override string CreateAccountTable =>
        "CREATE TABLE IF NOT EXISTS account (id SERIAL, login CHAR(64) PRIMARY KEY, password CHAR(64));";

    public override string DescribeFailure(Exception failure)
    {
        var message = failure.Message.ReplaceLineEndings(" ");
        var advice = (failure as PostgresException)?.SqlState switch
        {
            PostgresErrorCodes.LockNotAvailable =>
                $"is used by another master. Stop that one, or set another dbName in {nameof(ConfigMaster)}.",
            PostgresErrorCodes.ReadOnlySqlTransaction =>
                $"is read-only ({message}). If this server is a standby, promote it or set dbIp in {nameof(ConfigMaster)} to the "
                    + "primary server. Otherwise find out what made it read-only, for example a full disk.",
            { } code when code.StartsWith(InsufficientResources) =>
                $"has run out of resources ({message}). Free disk space, memory or connections there.",
            _ => $"can't be used ({message}). Start PostgreSQL or correct the db settings in "
                + $"{nameof(ConfigMaster)}; with an empty dbIp the master uses a file instead.",
        };
        return $"The database \"{config.dataBase}\" at {config.dbIp}:{config.dbPort} {advice}";
    }

    /// <summary>
    /// Other errors concern one statement or one damaged page, which must not keep all players from being saved, or they end the connection.
    /// </summary>
    public override bool IsRefusal(Exception failure) =>
        failure.GetBaseException() is PostgresException { SqlState: var code }
        && (code == PostgresErrorCodes.ReadOnlySqlTransaction || code.StartsWith(InsufficientResources));

    /// <summary>After a fail-over, the same address may lead to another server, but pooled connections would stay with the old one.</summary>
    public override void Pause()
    {
        base.Pause();
        _querySource.Clear();
    }

    /// <summary>Only a starting master insists on the claim. This one goes on, and takes it back once the other has ended.</summary>
    public override void Claim(DbConnection connection)
    {
        if (Clock.Now < _nextClaim)
            return;
        using var claim = CreateCommand(connection, new($"SELECT pg_try_advisory_lock({MasterLock})"), LongTimeoutSeconds);
        var isClaimed = claim.ExecuteScalar() is true;
        _nextClaim = isClaimed ? double.PositiveInfinity : Clock.Now + SecondsBetweenClaims;
        if (!isClaimed)
            LoggerDatabase.LogWarning(
                $"Another master uses the database \"{config.dataBase}\" too, and they overwrite each other's player states. Stop one of them."
            );
    }

    public override void Dispose()
    {
        _mainSource.Dispose();
        _querySource.Dispose();
    }

    /// <summary>A pooled connection may date from before a restart of the server, and a rating change can't be sent twice.</summary>
    protected override DbConnection Connect(int timeoutSeconds)
    {
        var pooled = _querySource.OpenConnection();
        try
        {
            using var probe = new NpgsqlCommand("SELECT 1", pooled) { CommandTimeout = timeoutSeconds };
            probe.ExecuteNonQuery();
            return pooled;
        }
        catch (NpgsqlException exception)
        {
            pooled.Dispose();
            _querySource.Clear();
            if (IsOutage(exception))
                throw;
            return _querySource.OpenConnection();
        }
    }

    protected override DbConnection ConnectMain(int timeoutSeconds) => _mainSource.OpenConnection();

    /// <summary>
    /// Claims the database for as long as the connection lasts: two masters would overwrite each other's player states. Another master
    /// that is just ending gets some time.
    /// </summary>
    protected override void Verify(DbConnection connection)
    {
        var claim = new SqlStatement(
            $"SET lock_timeout = '{ClaimPatienceSeconds}s'; SELECT pg_advisory_lock({MasterLock}); RESET lock_timeout"
        );
        using var command = CreateCommand(connection, claim, 2 * ClaimPatienceSeconds);
        command.ExecuteNonQuery();
    }

    /// <summary>
    /// A server that hung may still carry out a statement that the master has given up, and an old player state must not replace a newer
    /// one. The claim was lost with the earlier connection.
    /// </summary>
    protected override void TakeOver(DbConnection connection)
    {
        var endEarlier = new SqlStatement(
            """
            SELECT count(pg_terminate_backend(pid)) FROM pg_stat_activity
            WHERE application_name = current_setting('application_name') AND pid <> pg_backend_pid()
            """
        );
        using var command = CreateCommand(connection, endEarlier, LongTimeoutSeconds);
        var start = Stopwatch.GetTimestamp();
        while (command.ExecuteScalar() is not 0L)
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > LongTimeoutSeconds)
                throw new TimeoutException("An earlier connection does not end.");
            Thread.Sleep(10);
        }
        _nextClaim = 0;
        Claim(connection);
    }

    /// <summary>The server infers the type of a text. Sent as "text", it would not fit jsonb and would miss the index of the logins.</summary>
    protected override DbParameter CreateParameter(string name, object value) =>
        value is string ? new NpgsqlParameter(name, NpgsqlDbType.Unknown) { Value = value } : new NpgsqlParameter(name, value);

    static NpgsqlDataSource CreateSource(ConfigDatabase config, string name, bool isPooled) =>
        NpgsqlDataSource.Create(
            new NpgsqlConnectionStringBuilder
            {
                Host = config.dbIp,
                Port = config.dbPort,
                Username = config.dbLogin,
                Password = config.dbPassword,
                Database = config.dataBase,
                ApplicationName = name,
                Timeout = LongTimeoutSeconds,
                Pooling = isPooled,
                // After a time-out the connection is given up as soon as the server has been told to cancel the statement.
                CancellationTimeout = -1,
                // By default the server would keep the claim of a machine that lost its power for two hours.
                Options = "-c tcp_keepalives_idle=10 -c tcp_keepalives_interval=5 -c tcp_keepalives_count=3",
            }
        );
}
