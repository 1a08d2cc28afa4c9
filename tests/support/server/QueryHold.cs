using MasterServer;

namespace Tests.Servers;

/// <summary>A query that takes as long as the test wants. With SQLite only one runs at a time, so all others wait for it.</summary>
public sealed class QueryHold : IDisposable
{
    readonly BackgroundQueries _queries;
    readonly ManualResetEventSlim _end = new();

    public QueryHold(BackgroundQueries queries)
    {
        _queries = queries;
        queries.Start(
            new("Select 1"),
            _ =>
            {
                _end.Wait();
                return 0;
            }
        );
    }

    public bool IsActive => !_end.IsSet;
    public int WaitingCount => _queries.PendingCount - 1;

    /// <summary>Returns when all have ended, so that the master gets their results in one step.</summary>
    public void Dispose()
    {
        _end.Set();
        SpinWait.SpinUntil(() => _queries.PendingCount == 0, TimeSpan.FromSeconds(60));
    }
}
