namespace Client.Views;

/// <summary>Runs an action at a steady rate, at most once a frame. What a long frame leaves over is made up for in the next ones.</summary>
public sealed class Repeater(IProcessAggregator processes, float interval, Action beat)
{
    ICoroutineProcessor? _process;

    /// <summary>Seconds before the first beat.</summary>
    public float Delay { get; init; }

    /// <summary>Starts the action, from the beginning if it is already running, or stops it.</summary>
    public void SetRunning(bool isRunning)
    {
        if (_process is not null)
            processes.UnregisterIEnumerateProcessor(_process);
        _process = isRunning ? processes.RegisterIEnumerateProcessor(Run()) : null;
    }

    IEnumerator Run()
    {
        for (var timer = Delay; ; )
        {
            timer -= processes.DeltaTime;
            if (timer < 0)
            {
                timer += interval;
                beat();
            }
            yield return null;
        }
    }
}
