using Core.ErrorHandling;

namespace EngineCore.TaskSystem;

/// <summary>A long-running unit of work: entered, stepped as a routine and exited. It reports its start, progress and end.</summary>
public abstract class BaseTask : IProgressTracker
{
    public enum PerformingStatus
    {
        WAITING,
        RUNNING,
        COMPLETED,
        TERMINATED,
        STOPPED,
    }

    float _progress;
    bool _isTerminated;

    public event EventHandler<TaskSystemEventArgs>? OnStart;

    /// <summary>Raised at the end, with the exception if the task failed.</summary>
    public event EventHandler<TaskSystemEventArgs>? OnComplete;

    public event EventHandler<TaskProgressEventArgs>? OnProgress;

    public PerformingStatus Status { get; private set; }
    public TaskSystemEventArgs? EventArgsStart { get; private set; }
    public TaskSystemEventArgs? EventArgsComplete { get; private set; }
    public virtual string Name => GetType().Name;

    /// <summary>The progress from 0 to 1. It never decreases.</summary>
    public float Progress
    {
        get => _progress;
        protected set
        {
            value = Math.Clamp(value, 0, 1);
            if (!(value > _progress))
                return;
            _progress = value;
            OnProgress?.Invoke(this, new(value));
        }
    }

    /// <summary>Returns a new routine that runs the task from its start. Failures are reported through <see cref="OnComplete"/>.</summary>
    public IEnumerator Run()
    {
        _isTerminated = false;
        FireOnStart(TaskSystemEventArgs.Empty);
        // Set before Enter, so that a stop from inside Enter also runs Exit.
        Status = PerformingStatus.RUNNING;
        try
        {
            Enter();
        }
        catch (Exception exception)
        {
            Status = PerformingStatus.WAITING;
            FireOnComplete(new(exception));
            yield break;
        }

        var work = Execute();
        while (true)
        {
            if (_isTerminated)
            {
                Status = PerformingStatus.TERMINATED;
                FireOnComplete(TaskSystemEventArgs.Empty);
                yield break;
            }
            // Stop has already reported the end.
            if (Status == PerformingStatus.STOPPED)
                yield break;

            bool goesOn;
            try
            {
                goesOn = work.MoveNext();
            }
            catch (Exception exception)
            {
                Status = PerformingStatus.TERMINATED;
                FireOnComplete(new(exception));
                yield break;
            }
            if (!goesOn)
                break;
            yield return work.Current;
        }
        if (Status == PerformingStatus.STOPPED)
            yield break;

        Status = PerformingStatus.COMPLETED;
        var result = TaskSystemEventArgs.Empty;
        try
        {
            Exit();
        }
        catch (Exception exception)
        {
            result = new(exception);
        }
        FireOnComplete(result);
    }

    /// <summary>Ends the task now, with its exit.</summary>
    public void Stop()
    {
        if (Status is PerformingStatus.TERMINATED or PerformingStatus.STOPPED)
            return;
        Status = PerformingStatus.STOPPED;
        Exit();
        FireOnComplete(TaskSystemEventArgs.Empty);
    }

    /// <summary>Ends the task at its next step, without its exit.</summary>
    public void Terminate() => _isTerminated = true;

    public virtual void Init() => Status = PerformingStatus.WAITING;

    /// <summary>Resets the progress of a completed task.</summary>
    public void ResetProgress()
    {
        if (Status == PerformingStatus.COMPLETED)
            _progress = 0;
    }

    protected virtual void Enter() { }

    protected abstract IEnumerator Execute();

    protected virtual void Exit() => Progress = 1;

    protected void ForceSetTerminateStatus()
    {
        Status = PerformingStatus.TERMINATED;
        _isTerminated = true;
    }

    protected void FireOnStart(TaskSystemEventArgs args)
    {
        EventArgsStart = args;
        OnStart?.Invoke(this, args);
    }

    protected void FireOnComplete(TaskSystemEventArgs args)
    {
        EventArgsComplete = args;
        foreach (var handler in Delegate.EnumerateInvocationList(OnComplete))
        {
            try
            {
                handler(this, args);
            }
            catch (Exception exception)
            {
                new LogExceptionProcessor().Log(exception);
            }
        }
    }
}
