namespace EngineCore.TaskSystem;

public enum TaskPerformingMode
{
    NONE,
    Sequence,
    Parallel,
    Immediately,
}

public enum TaskManagerState
{
    NotWorking,
    Working,
}

/// <summary>Performs a list of tasks. At the first failure it stops them all and hands the failure to its owner.</summary>
public interface ITaskManager : IProgressTracker
{
    TaskManagerState CurrentState { get; }

    /// <summary>The tasks whose routines have been started.</summary>
    IEnumerable<BaseTask> RunningTasks { get; }

    /// <summary>The tasks that are not yet completed, in order.</summary>
    IReadOnlyList<BaseTask> AllTasks { get; }

    BaseTask? CurrentTask { get; }

    event EventHandler<TaskEventArgs>? OnTaskStarted;
    event EventHandler<TaskCompletedEventArgs>? OnTaskCompleted;

    /// <summary>Raised when the last task is done, and with the exception after a failure; not after <see cref="Stop"/>.</summary>
    event EventHandler<TaskSystemEventArgs>? OnAllTasksCompleted;

    void AddTask(BaseTask task);
    void AddTask(BaseTask task, int insertIndex);
    void AddTaskBefore(BaseTask task, BaseTask target);
    void AddTaskAfter(BaseTask task, BaseTask target);
    void AddTasks(IEnumerable<BaseTask> queue);
    bool RemoveTask(int taskIndex);
    bool RemoveTask(BaseTask task);
    void RemoveTasks(IEnumerable<BaseTask> tasks);

    /// <summary>Performs the tasks. If none were added since the last run, performs those of that run again.</summary>
    void Run();

    void Stop();
}

public class TaskManagerException(ITaskManager taskManager, string message, Exception? innerException = null)
    : Exception(message, innerException)
{
    public ITaskManager TaskManager { get; } = taskManager;
}
