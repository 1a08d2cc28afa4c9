using System.Collections.Concurrent;
using System.Data;
using System.Data.Common;
using System.Diagnostics;
using Task = System.Threading.Tasks.Task;

namespace MasterServer;

/// <summary>
/// The connection whose statements the main loop waits for. If the database can hang, the connection opens and works on a thread of its
/// own, so that the loop can give up a statement: the driver would wait until it has cancelled it.
/// </summary>
sealed class MainConnection
{
    readonly BlockingCollection<Task>? _work;
    readonly Task<DbConnection> _opening;

    /// <summary>Begins to open the connection.</summary>
    public MainConnection(bool canHang, Func<DbConnection> open)
    {
        if (canHang)
        {
            _work = [];
            new Thread(Work) { IsBackground = true, Name = "Database" }.Start();
        }
        _opening = Start(open);
    }

    public bool IsOpening => !_opening.IsCompleted;

    public bool IsOpen => _opening is { IsCompletedSuccessfully: true, Result.State: ConnectionState.Open };

    /// <summary>Returns when the connection is open, however long that takes, or throws what went wrong.</summary>
    public void AwaitOpening() => _opening.GetAwaiter().GetResult();

    /// <summary>Returns the result of the work, which must not use this connection's other members.</summary>
    /// <param name="openingLimit">How much of the limit may pass before the connection is open.</param>
    /// <exception cref="TimeoutException">
    /// The connection still opens, and nothing was started; or the work has been given up, and the connection must be closed.
    /// </exception>
    public T Run<T>(Func<DbConnection, T> work, TimeSpan limit, TimeSpan openingLimit)
    {
        var start = Stopwatch.GetTimestamp();
        var connection = Await(_opening, openingLimit);
        return Await(Start(() => work(connection)), limit - Stopwatch.GetElapsedTime(start));
    }

    /// <summary>The task ends when the connection is closed, which happens after the work under way.</summary>
    public Task Close()
    {
        var closing = Start(() =>
        {
            if (_opening.IsCompletedSuccessfully)
                _opening.Result.Dispose();
            return true;
        });
        _work?.CompleteAdding();
        return closing;
    }

    static T Await<T>(Task<T> task, TimeSpan limit) =>
        Task.WaitAny([task], limit > TimeSpan.Zero ? limit : TimeSpan.Zero) == 0
            ? task.GetAwaiter().GetResult()
            : throw new TimeoutException("It does not answer.");

    Task<T> Start<T>(Func<T> work)
    {
        Task<T> task = new(work);
        if (_work is null)
            task.RunSynchronously();
        else
            _work.Add(task);
        return task;
    }

    void Work()
    {
        foreach (var task in _work!.GetConsumingEnumerable())
        {
            task.RunSynchronously();
            // Nobody looks at the failure of work that was given up, and the runtime would report it as unobserved.
            _ = task.Exception;
        }
    }
}
