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

    /// <summary>False for queries whose players wait for the answer: they are told at once that the database can't be reached.</summary>
    protected virtual bool IsTriedInPause => false;

    protected override IEnumerator Execute()
    {
        Result = default!;
        while (true)
        {
            var query = queries.Start(Statement, Parse, IsTriedInPause);
            while (!query.IsCompleted)
                yield return null;
            if (query.Exception?.InnerException is not QueryNotSentException || !IsRepeatedUntilSent())
            {
                Result = query.GetAwaiter().GetResult();
                yield break;
            }
            yield return new CoroutineSystemWaitForSeconds(RetrySeconds);
        }
    }

    /// <summary>Whether to try again after an attempt that did not reach the database. By default the task fails.</summary>
    protected virtual bool IsRepeatedUntilSent() => false;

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
