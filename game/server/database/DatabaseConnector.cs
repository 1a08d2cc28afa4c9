using System.Data.Common;

namespace MasterServer;

/// <summary>Opens connections to the master's database and hides the differences between PostgreSQL and SQLite. Thread-safe.</summary>
public abstract class DatabaseConnector(Clock clock) : IDisposable
{
    /// <summary>The main loop waits no longer for the database: clients drop a link that is silent for three seconds.</summary>
    public const int ShortTimeoutSeconds = 1;

    /// <summary>For work that holds up no player: the start, the final save and background queries.</summary>
    public const int LongTimeoutSeconds = 15;

    const double PauseAfterFailureSeconds = 3;

    double _pauseEnd = double.NegativeInfinity;

    public Clock Clock { get; } = clock;

    /// <summary>True for a few seconds after the database could not be reached. Whatever a player waits for fails at once meanwhile.</summary>
    public bool IsPaused => Clock.Now < Volatile.Read(ref _pauseEnd);

    /// <summary>How long the final save tries again while the database can't be reached.</summary>
    public abstract double FinalSavePatienceSeconds { get; }

    /// <summary>Whether a statement can take longer than its time-out.</summary>
    public abstract bool CanHang { get; }

    /// <summary>How many background queries may run at the same time.</summary>
    public abstract int MaxParallelQueries { get; }

    /// <summary>The statements that create the account table.</summary>
    public abstract string CreateAccountTable { get; }

    /// <summary>An empty host selects the SQLite file in the data folder.</summary>
    public static DatabaseConnector For(ConfigDatabase config, Folders folders, Clock clock) =>
        config.dbIp.Length == 0
            ? new SqliteConnector(Path.Combine(folders.Data, SqliteConnector.FileName), clock)
            : new PostgresConnector(config, clock);

    /// <summary>Opens a connection for background queries. A failure starts a pause.</summary>
    public DbConnection Open(int timeoutSeconds)
    {
        try
        {
            return Connect(timeoutSeconds);
        }
        catch
        {
            Pause();
            throw;
        }
    }

    /// <summary>
    /// Opens the connection of the main loop. The first one fails if a master must not work with this database: its data is damaged, or
    /// another master uses it. A failure starts a pause.
    /// </summary>
    public DbConnection OpenMain(int timeoutSeconds, bool isFirst)
    {
        DbConnection? connection = null;
        try
        {
            connection = ConnectMain(timeoutSeconds);
            if (isFirst)
                Verify(connection);
            else
                TakeOver(connection);
            return connection;
        }
        catch
        {
            connection?.Dispose();
            Pause();
            throw;
        }
    }

    public virtual void Pause() => Volatile.Write(ref _pauseEnd, Clock.Now + PauseAfterFailureSeconds);

    public void EndPause() => Volatile.Write(ref _pauseEnd, double.NegativeInfinity);

    public DbCommand CreateCommand(DbConnection connection, SqlStatement statement, int timeoutSeconds)
    {
        var command = connection.CreateCommand();
        command.CommandText = statement.Text;
        command.CommandTimeout = timeoutSeconds;
        foreach (var (name, value) in statement.Parameters)
            command.Parameters.Add(CreateParameter(name, value));
        return command;
    }

    /// <summary>One line that tells the operator why the database can't be used and what to do.</summary>
    public abstract string DescribeFailure(Exception failure);

    /// <summary>True if the failure of a statement means that the next ones would fail or block too.</summary>
    public bool IsOutage(Exception failure) => failure.GetBaseException() is TimeoutException || IsRefusal(failure);

    /// <summary>True if the database answers but can't carry out such statements now. The one that failed has had no effect.</summary>
    public abstract bool IsRefusal(Exception failure);

    /// <summary>Called before each statement of the main loop. Takes back the claim to the database if it was lost.</summary>
    public virtual void Claim(DbConnection connection) { }

    public virtual void Dispose() { }

    protected abstract DbConnection Connect(int timeoutSeconds);

    protected virtual DbConnection ConnectMain(int timeoutSeconds) => Connect(timeoutSeconds);

    protected abstract void Verify(DbConnection connection);

    /// <summary>Ends the main connections before this one, whose last statements may still run.</summary>
    protected virtual void TakeOver(DbConnection connection) { }

    protected abstract DbParameter CreateParameter(string name, object value);
}
