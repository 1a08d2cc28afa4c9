using System.Collections.Concurrent;

namespace Engine;

/// <summary>Brings work of other threads, and what follows an await, back into the world's step.</summary>
sealed class MainThread(World world) : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> _queue = new();

    public override void Post(SendOrPostCallback work, object? state) => _queue.Enqueue((work, state));

    public override void Send(SendOrPostCallback work, object? state) =>
        throw new NotSupportedException("Synchronous calls to the main thread are not supported; post the work instead.");

    public override SynchronizationContext CreateCopy() => this;

    public void Run()
    {
        // What is posted meanwhile waits for the next step, so that a chain of posts can't hold this one up.
        for (var left = _queue.Count; left > 0 && _queue.TryDequeue(out var item); left--)
        {
            try
            {
                item.Work(item.State);
            }
            catch (Exception error)
            {
                world.Report(error, null);
            }
        }
    }
}
