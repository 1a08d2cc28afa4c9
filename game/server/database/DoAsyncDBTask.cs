using System.Data.Common;
using EngineCore.TaskSystem;

namespace MasterServer;

/// <summary>Runs one query in the background and looks for its end once per tick. A query goes on when its task is stopped.</summary>
public abstract class DoAsyncDBTask<T>(BackgroundQueries queries, string parseFailure) : BaseTask
{
    const double RetrySeconds = 3;

    /// <summary>Valid once the task has completed.</summary>
    public T Result { get; private set; } = default!;

    protected abstract SqlStatement Statement { get; }

    /// <summary>
    /// Whether the task fails when the database can't be reached, for a player who must be told at once. Other tasks wait for the database.
    /// </summary>
    public bool FailsInOutage { get; set; }

    /// <summary>False for reads, which can wait until a pause of the database is over.</summary>
    protected virtual bool IsTriedInPause => false;

    protected override IEnumerator Execute()
    {
        Result = default!;
        while (true)
        {
            var query = queries.Start(Statement, Parse, IsTriedInPause);
            while (!query.IsCompleted)
                yield return null;
            if (FailsInOutage || query.Exception?.InnerException is not QueryNotSentException)
            {
                Result = query.GetAwaiter().GetResult();
                yield break;
            }
            ReportWait();
            yield return new CoroutineSystemWaitForSeconds(RetrySeconds);
        }
    }

    /// <summary>Called after each attempt that did not reach the database.</summary>
    protected virtual void ReportWait() { }

    /// <summary>Called on a worker thread.</summary>
    protected abstract T Read(DbDataReader reader);

    T Parse(DbDataReader reader)
    {
        try
        {
            return Read(reader);
        }
        catch (Exception exception)
        {
            throw new ArgumentException(parseFailure, exception);
        }
    }
}
