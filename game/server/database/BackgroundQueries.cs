using System.Data.Common;
using Task = System.Threading.Tasks.Task;

namespace MasterServer;

/// <summary>The database could not be reached, so the statement can be repeated without taking effect twice.</summary>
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
                return read(reader);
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
            var connection = connector.Open(DatabaseConnector.LongTimeoutSeconds);
            _isOutageReported = false;
            return connection;
        }
        catch (Exception exception)
        {
            // Nothing else may tell the operator: most queries wait without a record, and the main loop's connection can still work.
            if (!Interlocked.Exchange(ref _isOutageReported, true))
                LoggerDatabase.LogWarning($"Ratings and statistics wait for the database: {exception.Message}");
            throw new QueryNotSentException(exception);
        }
    }

    /// <summary>Waits for the queries under way: they may hold the rating changes of a match that has just ended.</summary>
    public void Dispose()
    {
        if (!SpinWait.SpinUntil(() => PendingCount == 0, TimeSpan.FromSeconds(DatabaseConnector.LongTimeoutSeconds)))
            LoggerDatabase.LogError($"{PendingCount} rating queries were not finished when the master stopped.");
    }
}
