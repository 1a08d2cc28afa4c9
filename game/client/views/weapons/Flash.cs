/*
 * Restart registers a routine that switches the target on, counts the seconds down by frame time
 * and switches it off; Stop ends it early.
 */
namespace Client.Views;

/// <summary>Shows something for a moment, and for one frame at least.</summary>
public sealed class Flash(IProcessAggregator processes, float seconds, Action<bool> show)
{
    ICoroutineProcessor? _process;

    public void Restart()
    {
        // Without this, the routine of an earlier shot would run on and its final show(false)
        // would cut the new flash short.
        Stop();
        _process = processes.RegisterIEnumerateProcessor(Run());
    }

    public void Stop()
    {
        show(false);
        if (_process is not null)
            processes.UnregisterIEnumerateProcessor(_process);
        _process = null;
    }

    IEnumerator Run()
    {
        show(true);
        // With 0.05 seconds and frames of 0.02, left goes 0.05, 0.03, 0.01, -0.01, so the fourth
        // step hides it.
        for (var left = seconds; left > 0; left -= processes.DeltaTime)
            yield return null;
        show(false);
    }
}
