using System.Data.Common;
using Microsoft.Data.Sqlite;

namespace MasterServer;

/// <summary>Keeps the database in one file, so that a single machine needs no set-up.</summary>
public sealed class SqliteConnector(string file, Clock clock) : DatabaseConnector(clock)
{
    public const string FileName = "master.sqlite";

    const int ErrorBusy = 5;
    const int ErrorInputOutput = 10;
    const int ErrorCorrupt = 11;
    const int ErrorFull = 13;
    const int ErrorNotADatabase = 26;

    /// <summary>A full disk or a damaged file does not mend itself.</summary>
    public override double FinalSavePatienceSeconds => 0;

    public override bool CanHang => false;

    /// <summary>SQLite has one writer at a time.</summary>
    public override int MaxParallelQueries => 1;

    /// <summary>
    /// Only a primary key can count up here, and the id is not unique, so a trigger copies the key into it. RTRIM compares logins
    /// as PostgreSQL compares CHAR columns.
    /// </summary>
    public override string CreateAccountTable =>
        """
            CREATE TABLE IF NOT EXISTS account (
                rowKey INTEGER PRIMARY KEY AUTOINCREMENT,
                id INTEGER,
                login TEXT NOT NULL COLLATE RTRIM UNIQUE CHECK (length(login) <= 64 AND instr(login, char(0)) = 0),
                password TEXT CHECK (length(password) <= 64 AND instr(password, char(0)) = 0));
            CREATE TRIGGER IF NOT EXISTS account_new_id AFTER INSERT ON account WHEN NEW.id IS NULL
            BEGIN UPDATE account SET id = NEW.rowKey WHERE rowKey = NEW.rowKey; END;
            """;

    public override string DescribeFailure(Exception failure) =>
        failure is SqliteException { SqliteErrorCode: ErrorCorrupt or ErrorNotADatabase }
            ? $"The database file {file} is damaged. Restore it from a backup, or move it away to start with no accounts."
            : $"The database file {file} can't be used ({failure.Message}). Check the free disk space, its access rights, and that no other program holds it. A share without file locks can't hold it; CROSSFRAY_VAR chooses another folder.";

    public override bool IsRefusal(Exception failure) =>
        failure is SqliteException { SqliteErrorCode: ErrorBusy or ErrorInputOutput or ErrorFull };

    protected override DbConnection Connect(int timeoutSeconds)
    {
        // Only the owner may read the file, because it holds the passwords. The journal files get the same access rights.
        if (!File.Exists(file))
            StoredFile.Write(file, [], isSecret: true);
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            connection.Open();
            connection.CreateFunction<long, long, long>("LEAST", Math.Min, isDeterministic: true);
            connection.CreateFunction<long, long, long>("GREATEST", Math.Max, isDeterministic: true);
            // SQLite waits for a lock in short steps; the provider repeats the wait until the command's time-out.
            var settings = new SqlStatement(
                "PRAGMA busy_timeout = 200; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA case_sensitive_like = ON;"
            );
            using var command = CreateCommand(connection, settings, timeoutSeconds);
            command.ExecuteNonQuery();
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>Reads the whole file, so that damage is found before anything is written to it.</summary>
    protected override void Verify(DbConnection connection)
    {
        using var check = CreateCommand(connection, new("PRAGMA quick_check(1)"), LongTimeoutSeconds);
        if (check.ExecuteScalar() is not "ok" and var finding)
            throw new SqliteException($"{finding}", ErrorCorrupt);
    }

    protected override DbParameter CreateParameter(string name, object value) => new SqliteParameter($":{name}", value);
}
