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

    /// <summary>True for a few seconds after the database could not be reached. Whatever a player waits for fails at once meanwhile.</summary>
    public bool IsPaused => clock.Now < Volatile.Read(ref _pauseEnd);

    /// <summary>How long the final save tries again while the database can't be reached.</summary>
    public abstract double FinalSavePatienceSeconds { get; }

    /// <summary>True if a statement can take longer than its time-out.</summary>
    public virtual bool CanHang => false;

    /// <summary>How many background queries may run at the same time.</summary>
    public abstract int MaxParallelQueries { get; }

    /// <summary>The statements that create the account table.</summary>
    public abstract string CreateAccountTable { get; }

    /// <summary>An empty host selects the SQLite file in the data folder.</summary>
    public static DatabaseConnector For(ConfigDatabase config, Folders folders, Clock clock) =>
        config.dbIp.Length == 0
            ? new SqliteConnector(Path.Combine(folders.Data, SqliteConnector.FileName), clock)
            : new PostgresConnector(config, clock);

    /// <summary>Opens a connection. A failure starts a pause, in which calls with the short time-out fail at once.</summary>
    public DbConnection Open(int timeoutSeconds)
    {
        if (IsPaused && timeoutSeconds == ShortTimeoutSeconds)
            throw new IOException("The database is not available.");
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

    public void Pause() => Volatile.Write(ref _pauseEnd, clock.Now + PauseAfterFailureSeconds);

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
    public abstract bool IsOutage(Exception failure);

    /// <summary>Fails if a master must not work with this database: its data is damaged, or another master uses it.</summary>
    public abstract void Verify(DbConnection connection);

    public virtual void Dispose() { }

    protected abstract DbConnection Connect(int timeoutSeconds);

    protected abstract DbParameter CreateParameter(string name, object value);
}
