/*
 * Carries the data of task events in layers: the base class holds an optional exception, and the
 * derived ones add a task, a progress value or a completion reason.
 */
namespace EngineCore.TaskSystem;

public class TaskSystemEventArgs(Exception? exception) : EventArgs
{
    /// <summary>
    /// One shared instance, in fact a TaskEventArgs without a task. Treat it as read-only, since a
    /// value set on it shows wherever Empty is used.
    /// </summary>
    public static new TaskSystemEventArgs Empty { get; } = new TaskEventArgs(null, null);

    public Exception? Exception { get; set; } = exception;
}

public class TaskEventArgs(BaseTask? task, Exception? exception = null) : TaskSystemEventArgs(exception)
{
    public BaseTask? Task { get; set; } = task;
}

public class TaskProgressEventArgs(float progress, Exception? exception = null) : TaskSystemEventArgs(exception)
{
    public float Progress = progress;
}

public enum TaskCompleteReason
{
    Finished,
    Canceled,
    Exception,
}

public class TaskCompletedEventArgs(TaskCompleteReason completeReason, BaseTask task, Exception? exception = null)
    : TaskEventArgs(task, exception)
{
    public TaskCompleteReason CompleteReason = completeReason;
}
