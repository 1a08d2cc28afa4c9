using System.Collections;
using System.Data.Common;
using EngineCore.TaskSystem;

namespace MasterServer;

/// <summary>Runs one query in the background and looks for its end once per tick. A query goes on when its task is stopped.</summary>
public abstract class DoAsyncDBTask<T>(BackgroundQueries queries, string parseFailure) : BaseTask
{
    /// <summary>Valid once the task has completed.</summary>
    public T Result { get; private set; } = default!;

    protected abstract SqlStatement Statement { get; }

    protected override IEnumerator Execute()
    {
        Result = default!;
        var query = queries.Start(Statement, Parse);
        while (!query.IsCompleted)
            yield return null;
        Result = query.GetAwaiter().GetResult();
    }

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
