using System.Data.Common;
using Task = System.Threading.Tasks.Task;

namespace MasterServer;

/// <summary>The statement has had no effect, because the database can't be used. It can be repeated later.</summary>
public sealed class QueryNotSentException(Exception cause) : Exception("The database is not available.", cause);

/// <summary>Runs statements on worker threads, each on a connection of its own. Those beyond the database's limit wait their turn.</summary>
public sealed class BackgroundQueries(DatabaseConnector connector) : IDisposable
{
    readonly SemaphoreSlim _freeConnections = new(connector.MaxParallelQueries);
    int _pendingCount;
    bool _isOutageReported;

    /// <summary>Queries that run or wait.</summary>
    public int PendingCount => Volatile.Read(ref _pendingCount);

    /// <summary>The result is what <paramref name="read"/> makes of the rows, on the worker thread.</summary>
    /// <param name="isTriedInPause">Otherwise the query fails at once while the database is paused.</param>
    public Task<T> Start<T>(SqlStatement statement, Func<DbDataReader, T> read, bool isTriedInPause = false)
    {
        Interlocked.Increment(ref _pendingCount);
        // Queued here, so that queries begin in the order in which they were started.
        var turn = _freeConnections.WaitAsync();
        var query = Task.Run(async () =>
        {
            await turn.ConfigureAwait(false);
            try
            {
                using var connection = Open(isTriedInPause);
                using var command = connector.CreateCommand(connection, statement, DatabaseConnector.LongTimeoutSeconds);
                using var reader = await command.ExecuteReaderAsync().ConfigureAwait(false);
                var result = read(reader);
                // Reading still works on a full disk, so only a write ends an outage.
                if (reader.RecordsAffected > 0)
                    _isOutageReported = false;
                return result;
            }
            catch (Exception exception) when (connector.IsRefusal(exception))
            {
                connector.Pause();
                throw Postpone(exception);
            }
            finally
            {
                _freeConnections.Release();
            }
        });
        query.ContinueWith(_ => Interlocked.Decrement(ref _pendingCount), TaskScheduler.Default);
        return query;
    }

    DbConnection Open(bool isTriedInPause)
    {
        if (connector.IsPaused && !isTriedInPause)
            throw new QueryNotSentException(new IOException("The database is not available."));
        try
        {
            return connector.Open(DatabaseConnector.LongTimeoutSeconds);
        }
        catch (Exception exception)
        {
            throw Postpone(exception);
        }
    }

    /// <summary>
    /// Tells the operator once in an outage. Nothing else may do so: most queries wait without a record, and the main loop's connection can
    /// still work.
    /// </summary>
    QueryNotSentException Postpone(Exception cause)
    {
        if (!Interlocked.Exchange(ref _isOutageReported, true))
            LoggerDatabase.LogWarning($"Ratings and statistics wait for the database: {cause.Message}");
        return new(cause);
    }

    /// <summary>Waits for the queries under way: they may hold the rating changes of a match that has just ended.</summary>
    public void Dispose()
    {
        if (!SpinWait.SpinUntil(() => PendingCount == 0, TimeSpan.FromSeconds(DatabaseConnector.LongTimeoutSeconds)))
            LoggerDatabase.LogError($"{PendingCount} rating queries were not finished when the master stopped.");
    }
}
