using System.Data.Common;
using Engine;
using Npgsql;
using NpgsqlTypes;

namespace MasterServer;

/// <summary>Connects to a PostgreSQL server.</summary>
public sealed class PostgresConnector(ConfigDatabase config, Clock clock) : DatabaseConnector(clock)
{
    readonly NpgsqlDataSource _shortSource = CreateSource(config, ShortTimeoutSeconds);
    readonly NpgsqlDataSource _longSource = CreateSource(config, LongTimeoutSeconds);

    /// <summary>Far below the 100 connections that a server allows by default.</summary>
    public override int MaxParallelQueries => 16;

    public override string CreateAccountTable =>
        "CREATE TABLE IF NOT EXISTS account (id SERIAL, login CHAR(64) PRIMARY KEY, password CHAR(64));";

    public override string DescribeFailure(Exception failure) =>
        $"The database \"{config.dataBase}\" at {config.dbIp}:{config.dbPort} can't be used ({failure.Message.ReplaceLineEndings(" ")}). "
        + $"Start PostgreSQL or correct the db settings in {nameof(ConfigMaster)}; with an empty dbIp the master uses a file instead.";

    public override bool IsOutage(Exception failure) => failure.InnerException is TimeoutException;

    public override void Dispose()
    {
        _shortSource.Dispose();
        _longSource.Dispose();
    }

    protected override DbConnection Connect(int timeoutSeconds)
    {
        if (timeoutSeconds == ShortTimeoutSeconds)
            return _shortSource.OpenConnection();

        // A pooled connection may date from before a restart of the server, and a rating change can't be sent twice.
        var pooled = _longSource.OpenConnection();
        try
        {
            using var probe = new NpgsqlCommand("SELECT 1", pooled);
            probe.ExecuteNonQuery();
            return pooled;
        }
        catch (NpgsqlException)
        {
            pooled.Dispose();
            _longSource.Clear();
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
            }
        );
}
